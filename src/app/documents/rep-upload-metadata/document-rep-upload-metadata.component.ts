import { Component } from '@angular/core';
import { HospitalStaff } from '../handing-in/hospital-staff';
import { PAGE_ACTOR } from '../handing-in/page-actor';
import { DocumentUploadMetadataComponent, formParts } from '../upload-metadata/document-upload-metadata.component';

/** Where hospital staff fill in what they know about a representative's document. */
@Component({
  selector: 'app-document-rep-upload-metadata',
  imports: formParts,
  providers: [{ provide: PAGE_ACTOR, useClass: HospitalStaff }],
  templateUrl: '../upload-metadata/document-upload-metadata.component.html',
})
export class DocumentRepUploadMetadataComponent extends DocumentUploadMetadataComponent {}
