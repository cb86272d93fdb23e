/** A representative as the staff of one hospital see them. Screens hand it on by reference. */
export interface SelectedRepDetails {
  /** The hospital's account. */
  customerOid: string;
  userOid: string;
  /** The address that the representative signs in with. */
  userId: string;
  repOid: string;
  /** Their company. */
  vendorOid: string;
  legalName: string;
  firstName: string;
  lastName: string;
  workPhone?: string | null;
  /** "FAIL" when requirements are not met. */
  reqStatusForReport?: string;
}

/** What the page below gets when the user comes back from a representative's documents: it opens the details again. */
export interface RepDetailsReturn {
  selectedRepDetails: SelectedRepDetails;
  /** Which of the lists the user was on; the documents without it. */
  sourceType?: 'document' | 'policy';
}
