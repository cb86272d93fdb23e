import { NsorScreening } from '../../documents/background-checks/cbc-provider';

/** A background check that is asked of the representative, as its server tells it. */
export interface BackgroundCheckDetail extends NsorScreening {
  name?: string;
  typeCode: 'NSOR' | 'CBC';
  cbcStatus?: string | null;
  /** The representative has registered for it. */
  nsorPurchased?: boolean;
  tempWhy?: string;
  tempHow?: string;
  /** Who asks for it: "CUS1#:#First Hospital,CUS2#:#Second Hospital". */
  customerOidNames?: string;
}

export interface BackgroundCheckAccount {
  customerOid: string;
  customerCompanyName?: string;
}

/** The screenings of the sex-offender registry in an answer. One without a status has not been made. */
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
