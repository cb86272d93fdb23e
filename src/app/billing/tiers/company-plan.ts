/** The plan that a company has for all its representatives, and how much of it is used. */
export interface CompanyTierDetail {
  /** "CC…" is a plan paid by card, "PP…" a prepaid one. */
  tierCode: string;
  tierName: string;
  allowedUserCount: number;
  curUserCount: number;
  allowedIDNCount: number;
  curIDNCount: number;
  /** Whether a prepaid plan allows any number of representatives. */
  unlimitedReps?: boolean;
}

export const isPrepaid = ({ tierCode }: CompanyTierDetail): boolean => tierCode.startsWith('PP');

/** Whether the plan allows any number of health systems. */
export const isUnlimited = ({ tierCode }: CompanyTierDetail): boolean => ['CCN', 'PPN'].includes(tierCode);

/** Whether there is a smaller plan that the company may request. */
export const isReducible = ({ tierCode }: CompanyTierDetail): boolean => /^CC(?!L$)/.test(tierCode);

/** A company's request for another plan, which the service's staff review. */
export interface TierChangeRequest {
  id: string;
  status: 'PENDING' | 'APPROVED' | 'FAILED' | 'REJECTED' | 'COMPLETED';
  currentTierCode: string;
  requestedTierCode: string;
  /** How many health systems the company gives up. */
  eliminatedIdnCount: number;
  createdBy: string;
  // The following members may be absent, null or empty if they have no value yet.
  createdOn?: string | number | null;
  reviewedOn?: string | number | null;
  processedOn?: string | number | null;
  notes?: string | null;
  /** Why it was rejected. */
  errorMessage?: string | null;
  supplier?: { oid?: string; fein?: string; legalName?: string } | null;
}

/** Whether a request is under way. Until it is done, the company can't request another plan. */
export const isUnderWay = (request: TierChangeRequest | undefined): boolean =>
  !!request && ['PENDING', 'APPROVED', 'FAILED'].includes(request.status);
