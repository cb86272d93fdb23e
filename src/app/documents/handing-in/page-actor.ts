import { InjectionToken } from '@angular/core';
import { DocumentMetaDataSummary } from '../document-details';
import { DocumentRequirement } from '../requirement';
import { DocumentActor } from './document-actor';

/** What the pages for pictures and for the form are opened with. Each actor hands on more. */
export interface HandInRecords {
  selectedDocument: DocumentRequirement;
  documentDetails: DocumentMetaDataSummary;
}

/** An actor with the two pages of their own. */
export interface PageActor extends DocumentActor {
  /** What analytics calls them. */
  readonly screens: { pictures: string; form: string };
  /** The address of the form. */
  readonly formPage: string;
  /** Where the user goes who has not come from another page. */
  readonly home: string;

  /** Takes what a page was opened with. The parameters tell analytics about the page. */
  open(arrival: HandInRecords, parameters: { component: string }): void;
}

export const PAGE_ACTOR = new InjectionToken<PageActor>('PageActor');
