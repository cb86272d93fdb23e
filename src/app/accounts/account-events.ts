import { RepAccount } from '../session/registration/rep-account';

/** The members of an account that are sent to analytics. An event has room for no more. */
const members = [
  'actorStatusCode',
  'blockedStatus',
  'complianceStatus',
  'custEnableApptRequest',
  'customerCompanyName',
  'customerOid',
  'customerRemotePrintBadge',
  'customerVerticalCode',
  'docAlertStatus',
  'docVerificationPending',
  'expressRegistered',
  'locationCount',
  'oid',
  'overAllStatusForReport',
  'registrationCompleted',
  'repEnableApptRequest',
  'repRegistration',
  'vcEnableApptRequest',
  'vcOid',
  'vcStatus',
  'vcStatusCode',
  'vcrelationOid',
  'vendorOid',
  'vendorRepOid',
  'vendorRepReqStatus',
];

export function accountParameters(account: RepAccount): object {
  return Object.fromEntries(Object.entries(account).filter(([name]) => members.includes(name)));
}

export interface RiskProfileReply {
  Status?: string;
  /** Oids, separated by commas. */
  affectedRrpDefOids?: string;
}

/** Reports the number of changed requirements, and the first 21 of them. */
export function riskProfileParameters({ Status, affectedRrpDefOids }: RiskProfileReply): object {
  if (!affectedRrpDefOids) return { Status };
  const oids = affectedRrpDefOids.split(',');
  const first = oids.slice(0, 21).map((oid, index) => [`affectedRrpDefOid_${index}`, oid]);
  return { Status, affectedRrpDefOidsCount: oids.length, ...(Object.fromEntries(first) as object) };
}
