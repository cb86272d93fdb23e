import { Component } from '@angular/core';
import { HospitalStaff } from '../handing-in/hospital-staff';
import { PAGE_ACTOR } from '../handing-in/page-actor';
import { DocumentImageSelectionComponent, pictureParts } from '../image-selection/document-image-selection.component';

/** Where hospital staff gather the pictures of a representative's document. */
@Component({
  selector: 'app-document-rep-image-selection',
  imports: pictureParts,
  providers: [{ provide: PAGE_ACTOR, useClass: HospitalStaff }],
  templateUrl: '../image-selection/document-image-selection.component.html',
})
export class DocumentRepImageSelectionComponent extends DocumentImageSelectionComponent {}
