import { DocumentRequirement } from './requirement';

export interface RequirementsReply {
  requirements?: DocumentRequirement[] | null;
  /** On all pages. */
  totalRecords?: number;
  /** What is known of the representative's background. */
  BCDetails?: object[] | null;
}

const common = ['userOid', 'docDefOid', 'templateOid', 'documentOid'];
const ofAccount = [
  ...['documentTemplateOid', 'documentDefinitionOid', 'docCategoryCode', 'documentOid', 'userOid'],
  ...['templateAutoAssignable', 'requiredDoc', 'docVerificationStatusCode', 'docTypeCode'],
];
const background = ['customerEnabledSOR', 'userSORStatus', 'cbcEnabled', 'typeCode', 'cbcStatus'];
const details = [
  ...['defOid', 'templateOid', 'templateName', 'templateStatus', 'docTypeCode', 'docCategoryCode'],
  ...['autoAssignable', 'docOid', 'docVerificationCode'],
];
const check = [
  ...['featureAction', 'featureOid', 'trainingTemplate', 'backgroundCheckDoc', 'documentOid', 'docDefName'],
  ...['docWhat', 'docDefOid', 'templateOid', 'templateDocCategoryCode', 'templateName'],
];

const pick = (record: object, names: readonly string[]): object =>
  Object.fromEntries(Object.entries(record).filter(([name]) => names.includes(name)));

/** What analytics hears of a page of requirements, each one apart. */
export function requirementEvents({ requirements, BCDetails }: RequirementsReply, isCommon: boolean): object[] {
  const events = (requirements ?? []).map((requirement) => pick(requirement, isCommon ? common : ofAccount));
  const latest = BCDetails?.at(-1);
  if (!isCommon && latest) events.push({ ...events.at(-1), ...pick(latest, background) });
  return events;
}

/** What analytics hears of a requirement for a background check, or of its details. */
export const backgroundCheckParameters = (record: object): object => pick(record, check);

/** What analytics hears of a requirement's details. */
export const detailsParameters = (record: object): object => pick(record, details);
