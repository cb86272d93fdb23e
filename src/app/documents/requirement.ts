/** The document stored for a requirement, or the renewal that will replace it. */
export interface StoredDocument {
  /** Null or missing until one is uploaded. */
  documentOid?: string | null;
  docMongoKey?: string;
  docStatus?: string;
  /** A date as the server sends it. Read it with `writtenDay`. */
  docUpdatedDate?: string | number | null;
  docExpirationDate?: string | number | null;
  /** Why the document was rejected. */
  docNote?: string;
}

/** A record with a status icon: a requirement, a policy or a background check. */
export interface WithDocStatus {
  /** A key of `requirementStyles`. */
  docStatus?: string;
  inGracePeriod?: boolean;
  /** Null or an empty text if there is no renewal. */
  renewalDocSummary?: StoredDocument | '' | null;
}

/**
 * A representative's requirement, as the server lists it. Pages pass the same object on and see each other's changes.
 */
export interface DocumentRequirement extends WithDocStatus, StoredDocument {
  /** The representative. */
  userOid?: string;
  docDefOid?: string;
  docDefName?: string;
  templateOid?: string;
  templateName?: string;
  /** "CBC" is the criminal background check. */
  templateType?: string;
  /** "OPVC" is a company's document: all its representatives share it. */
  templateDocCategoryCode?: string;
  /** One document meets the requirement for every account. */
  templateAutoAssignable?: boolean;
  /** The hospital uploads the document itself. */
  providerTemplate?: boolean;
  /** The name shown in lists. */
  docWhat?: string;
  /** The stored document's name. */
  docName?: string;
  /** The health system that requires it. */
  customerName?: string;
  /** "true" or "false". */
  requiredDoc?: string;

  /** A training course would meet the requirement. */
  trainingTemplate?: boolean;
  backgroundCheckDoc?: boolean;
  /** The id under which the course or background check can be bought. */
  featureOid?: string;
  /** "LAUNCH_NOW" or "PURCHASE_NOW" for a course. For a background check, the text of its button. */
  featureAction?: string;
  courseName?: string;
  daysRemaining?: number;
  expiryDays?: number;
}

/** The document that is stored for a requirement, or its renewal. */
export const storedDocument = (requirement: DocumentRequirement, isRenewal = false): StoredDocument =>
  isRenewal ? requirement.renewalDocSummary || {} : requirement;

/** Whether a training course would still help to meet the requirement. */
export const wantsCourse = ({ trainingTemplate, docStatus }: DocumentRequirement): boolean =>
  trainingTemplate === true && docStatus !== 'Verified';

export const isCompanyDocument = ({ templateDocCategoryCode }: DocumentRequirement): boolean =>
  templateDocCategoryCode === 'OPVC';

/** A badge photo is uploaded as a single picture, not as a PDF. */
export const isBadgePhoto = ({ templateOid }: Pick<DocumentRequirement, 'templateOid'>): boolean =>
  templateOid === 'BADGE_PHOTO-Rep';
