/*
 * Kicks off the app's start-up once, while the root component is being created, and lets the
 * outlet render without waiting for it.
 */
import { Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { StartUp } from './start/start-up';

/** The root component, whose outlet shows every page. */
@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: '<ion-app><ion-router-outlet /></ion-app>',
})
export class AppComponent {
  constructor() {
    void inject(StartUp).begin();
  }
}
