import { NsorScreening } from '../../documents/background-checks/cbc-provider';

/** A background check that the representative needs, as the server describes it. */
export interface BackgroundCheckDetail extends NsorScreening {
  name?: string;
  typeCode: 'NSOR' | 'CBC';
  cbcStatus?: string | null;
  /** Whether the representative has registered for the check. */
  nsorPurchased?: boolean;
  tempWhy?: string;
  tempHow?: string;
  /** The health systems that require the check: "CUS1#:#First Hospital,CUS2#:#Second Hospital". */
  customerOidNames?: string;
}

export interface BackgroundCheckAccount {
  customerOid: string;
  customerCompanyName?: string;
}

/** Picks the sex-offender screenings from an answer. Those without a status have not been made yet. */
export function nsorScreenings(details: readonly BackgroundCheckDetail[]): BackgroundCheckDetail[] {
  return details
    .filter(({ typeCode }) => typeCode !== 'CBC')
    .map((detail) => (detail.nsorStatus === null ? { ...detail, nsorStatus: 'incomplete' } : detail));
}

export function accountsOf({ customerOidNames }: BackgroundCheckDetail): BackgroundCheckAccount[] {
  if (!customerOidNames) return [];
  return customerOidNames.split(',').map((entry) => {
    const [customerOid = '', customerCompanyName] = entry.split('#:#');
    return { customerOid, customerCompanyName };
  });
}
