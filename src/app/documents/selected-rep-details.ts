/** A representative as the staff of one hospital see them. Pages pass the same object on. */
export interface SelectedRepDetails {
  /** The hospital's account. */
  customerOid: string;
  userOid: string;
  /** The address that the representative signs in with. */
  userId: string;
  repOid: string;
  /** The representative's company. */
  vendorOid: string;
  legalName: string;
  firstName: string;
  lastName: string;
  workPhone?: string | null;
  /** "FAIL" if requirements are not met. */
  reqStatusForReport?: string;
}

/**
 * Passed back to the previous page when the user leaves a representative's documents, so that it reopens the details.
 */
export interface RepDetailsReturn {
  selectedRepDetails: SelectedRepDetails;
  /** The list that the user was on. Defaults to the documents. */
  sourceType?: 'document' | 'policy';
}
