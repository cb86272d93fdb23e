/** A compliance-training course, with what the user can do about it now. */
export interface TrainingCourse {
  id: string;
  /** The id under which the course can be bought. */
  featureOid: string;
  name: string;
  description: string;
  /** The service packages that include it. */
  packages: string[];
  action: 'LAUNCH_NOW' | 'DOWNLOAD_CERTIFICATE' | 'PURCHASE_NOW';
  /** Null, zero or less while the time to finish the course isn't running. */
  daysRemaining: number | null;
  /** The days to finish the course after its launch. */
  expiryDays: number;
  previousCertDownloadable?: boolean;
  expiredReason: string;
  /** Where it was bought, such as "manage-accounts-Optional": the third part is the documents' segment. */
  isFrom?: string;
  /** The account whose documents were open then. */
  selectedAccount?: object;
}
