import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';

@Component({ selector: 'app-samples', imports: [IonContent], template: `<ion-content />` })
export class SamplesPage {}
