import { InjectionToken } from '@angular/core';
import { DocumentMetaDataSummary } from '../document-details';
import { DocumentRequirement } from '../requirement';
import { DocumentActor } from './document-actor';

/** Passed to the pages for pictures and for the form. Each actor needs more than this. */
export interface HandInRecords {
  selectedDocument: DocumentRequirement;
  documentDetails: DocumentMetaDataSummary;
}

/** An actor with its own pages for pictures and for the form. */
export interface PageActor extends DocumentActor {
  /** The names of the two pages in analytics. */
  readonly screens: { pictures: string; form: string };
  /** The address of the form. */
  readonly formPage: string;
  /** Where the user is sent if one of the pages is opened without a document. */
  readonly home: string;

  /** Takes the records that a page was opened with. `parameters` describe the page for analytics. */
  open(arrival: HandInRecords, parameters: { component: string }): void;
}

export const PAGE_ACTOR = new InjectionToken<PageActor>('PageActor');
