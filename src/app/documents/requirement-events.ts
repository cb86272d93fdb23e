import { DocumentRequirement } from './requirement';

export interface RequirementsReply {
  requirements?: DocumentRequirement[] | null;
  /** The number of requirements on all pages. */
  totalRecords?: number;
  /** The representative's background checks. */
  BCDetails?: object[] | null;
}

const common = ['userOid', 'docDefOid', 'templateOid', 'documentOid'];
const ofAccount = [
  'documentTemplateOid',
  'documentDefinitionOid',
  'docCategoryCode',
  'documentOid',
  'userOid',
  'templateAutoAssignable',
  'requiredDoc',
  'docVerificationStatusCode',
  'docTypeCode',
];
const background = ['customerEnabledSOR', 'userSORStatus', 'cbcEnabled', 'typeCode', 'cbcStatus'];
const details = [
  'defOid',
  'templateOid',
  'templateName',
  'templateStatus',
  'docTypeCode',
  'docCategoryCode',
  'autoAssignable',
  'docOid',
  'docVerificationCode',
];
const check = [
  'featureAction',
  'featureOid',
  'trainingTemplate',
  'backgroundCheckDoc',
  'documentOid',
  'docDefName',
  'docWhat',
  'docDefOid',
  'templateOid',
  'templateDocCategoryCode',
  'templateName',
];

const pick = (record: object, names: readonly string[]): object =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.includes(name)));

/** The analytics events for a page of requirements, one for each requirement. */
export function requirementEvents({ requirements, BCDetails }: RequirementsReply, isCommon: boolean): object[] {
  const events = (requirements ?? []).map((requirement) => pick(requirement, isCommon ? common : ofAccount));
  const latest = BCDetails?.at(-1);
  if (!isCommon && latest) events.push({ ...events.at(-1), ...pick(latest, background) });
  return events;
}

/** The analytics parameters for a background check's requirement, or for its details. */
export const backgroundCheckParameters = (record: object): object => pick(record, check);

/** The analytics parameters for a requirement's details. */
export const detailsParameters = (record: object): object => pick(record, details);
