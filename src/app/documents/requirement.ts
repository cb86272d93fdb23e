/** What is stored for a requirement, or is to take the place of that when it expires. */
export interface StoredDocument {
  /** Null or missing until one is uploaded. */
  documentOid?: string | null;
  docMongoKey?: string;
  docStatus?: string;
  /** As a server writes it; `writtenDay` reads it. */
  docUpdatedDate?: string | number | null;
  docExpirationDate?: string | number | null;
  /** Why it was rejected. */
  docNote?: string;
}

/** What a status icon is drawn for: a requirement, a policy or a background check. */
export interface WithDocStatus {
  /** A key of `requirementStyles`. */
  docStatus?: string;
  inGracePeriod?: boolean;
  /** Null and the empty text mean none. */
  renewalDocSummary?: StoredDocument | '' | null;
}

/** What a representative has to prove, as the server lists it. Screens hand it on by reference. */
export interface DocumentRequirement extends WithDocStatus, StoredDocument {
  /** Whose it is. */
  userOid?: string;
  docDefOid?: string;
  docDefName?: string;
  templateOid?: string;
  templateName?: string;
  /** "CBC" is the criminal background check. */
  templateType?: string;
  /** "OPVC" is a company's document: all its representatives share it. */
  templateDocCategoryCode?: string;
  /** One document serves every account that wants it. */
  templateAutoAssignable?: boolean;
  /** The hospital hands it in itself. */
  providerTemplate?: boolean;
  /** What lists call it. */
  docWhat?: string;
  /** The stored document's name. */
  docName?: string;
  /** The health system that wants it. */
  customerName?: string;
  /** "true" or "false". */
  requiredDoc?: string;

  /** A course would prove it. */
  trainingTemplate?: boolean;
  backgroundCheckDoc?: boolean;
  /** The course or background check as something that can be bought. */
  featureOid?: string;
  /** What can be done about it now: "LAUNCH_NOW" or "PURCHASE_NOW" for a course, else the text of a button. */
  featureAction?: string;
  courseName?: string;
  daysRemaining?: number;
  expiryDays?: number;
}

/** The document that is stored for a requirement, or its renewal. */
export const storedDocument = (requirement: DocumentRequirement, isRenewal = false): StoredDocument =>
  isRenewal ? requirement.renewalDocSummary || {} : requirement;

/** Whether a course would still help. */
export const wantsCourse = ({ trainingTemplate, docStatus }: DocumentRequirement): boolean =>
  trainingTemplate === true && docStatus !== 'Verified';

export const isCompanyDocument = ({ templateDocCategoryCode }: DocumentRequirement): boolean =>
  templateDocCategoryCode === 'OPVC';

/** One picture of the representative's face, and no PDF. */
export const isBadgePhoto = ({ templateOid }: Pick<DocumentRequirement, 'templateOid'>): boolean =>
  templateOid === 'BADGE_PHOTO-Rep';
