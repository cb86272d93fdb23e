import { DocumentRequirement } from './requirement';

/** What a representative has to prove, as the server lists it for hospital staff. Policies have most of it too. */
export interface RepRequirement extends DocumentRequirement {
  documentDefinitionOid?: string;
  documentTemplateOid?: string;
  /** What the document is called; the template's name without it. */
  name?: string;
  /** "ACK" is to be acknowledged, not handed in. */
  docTypeCode?: string;
  /** The lower, the more is to be done. */
  sortKey?: number;

  /** "NSOR" is the search of the registry of sex offenders. */
  backgroundCheckType?: string;
  /** "CBC" is the criminal background check. */
  typeCode?: string;
  /** Where that check stands: a `BackgroundCheckStatus`. */
  cbcStatus?: string;
  /** Its name, and why and how it is to be done; the requirement's own without them. */
  credDefname?: string;
  why?: string;
  how?: string;
  docWhy?: string;
  docHow?: string;
}

/** Requirements and policies keep it under different names. */
export const templateOidOf = ({ documentTemplateOid, templateOid }: RepRequirement): string =>
  documentTemplateOid || templateOid || '';
