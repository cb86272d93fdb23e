import { DocumentRequirement } from './requirement';

/**
 * A representative's requirement, as the server lists it for hospital staff. Policies have most of these members too.
 */
export interface RepRequirement extends DocumentRequirement {
  documentDefinitionOid?: string;
  documentTemplateOid?: string;
  /** The document's name. If it is missing, `templateName` is shown. */
  name?: string;
  /** "ACK" is a policy to acknowledge, not a document to upload. */
  docTypeCode?: string;
  /** Requirements with more left to do have a lower number. */
  sortKey?: number;

  /** "NSOR" is the search of the sex-offender registry. */
  backgroundCheckType?: string;
  /** "CBC" is the criminal background check. */
  typeCode?: string;
  /** The status of the criminal background check: a `BackgroundCheckStatus`. */
  cbcStatus?: string | null;
  /** For background checks: the name, why and how. Defaults to `docWhat`, `docWhy` and `docHow`. */
  credDefname?: string;
  why?: string;
  how?: string;
  docWhy?: string;
  docHow?: string;
}

/** Requirements and policies have the template's id under different names. */
export const templateOidOf = ({ documentTemplateOid, templateOid }: RepRequirement): string =>
  documentTemplateOid || templateOid || '';
