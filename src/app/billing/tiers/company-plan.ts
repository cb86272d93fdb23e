/** The plan that a company holds for all its representatives, and how much of it is taken. */
export interface CompanyTierDetail {
  /** "CC…" is paid by card, "PP…" prepaid. */
  tierCode: string;
  tierName: string;
  allowedUserCount: number;
  curUserCount: number;
  allowedIDNCount: number;
  curIDNCount: number;
  /** A prepaid plan for any number of representatives. */
  unlimitedReps?: boolean;
}

export const isPrepaid = ({ tierCode }: CompanyTierDetail): boolean => tierCode.startsWith('PP');

/** For any number of health systems. */
export const isUnlimited = ({ tierCode }: CompanyTierDetail): boolean => ['CCN', 'PPN'].includes(tierCode);

/** There is a smaller plan that the company may ask for. */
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
  // What has not happened yet, or was not said, may be absent, null or empty.
  createdOn?: string | number | null;
  reviewedOn?: string | number | null;
  processedOn?: string | number | null;
  notes?: string | null;
  /** Why it was rejected. */
  errorMessage?: string | null;
  supplier?: { oid?: string; fein?: string; legalName?: string } | null;
}

/** Meanwhile the company can't ask for another plan. */
export const isUnderWay = (request: TierChangeRequest | undefined): boolean =>
  !!request && ['PENDING', 'APPROVED', 'FAILED'].includes(request.status);
