/** A compliance-training course, as the user can take it now. */
export interface TrainingCourse {
  id: string;
  /** The course as something that can be bought. */
  featureOid: string;
  name: string;
  description: string;
  /** The service packages that include it. */
  packages: string[];
  action: 'LAUNCH_NOW' | 'DOWNLOAD_CERTIFICATE' | 'PURCHASE_NOW';
  /** Empty, zero or less while no period is running. */
  daysRemaining: number | null;
  /** Days to finish it once it is launched. */
  expiryDays: number;
  previousCertDownloadable?: boolean;
  expiredReason: string;
  /** Bought from a document: parts joined by "-", the third names the documents' segment. */
  isFrom?: string;
  /** The account whose documents were open then. */
  selectedAccount?: object;
}
