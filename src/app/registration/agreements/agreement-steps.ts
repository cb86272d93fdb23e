/** A relationship between the company and the health system that might lead to a conflict of interest. */
export interface Disclosure {
  organization: string;
  person: string;
  natureOfRelationship: string;
  /** At the last check it was written only in part. */
  isIncomplete: boolean;
}

/** The answer to one of the questions, and what there is to disclose after a yes. */
export interface Agreement {
  answer?: boolean;
  disclosures: readonly Disclosure[];
}

/** The questions in their order, and what the server calls them. */
export const agreementSteps = [
  {
    name: 'Relationship',
    question: 'relationShipDetail1',
    key: 'cfiRelationship',
    list: 'relatList',
    typeCode: 'relat',
  },
  { name: 'Affiliations', question: 'relationShipDetail2', key: 'cfiBoardAffl', list: 'serveList', typeCode: 'serve' },
  {
    name: 'Compensation',
    question: 'relationShipDetail3',
    key: 'cfiCompensation',
    list: 'compList',
    typeCode: 'comps',
  },
] as const;

/** The parts of a disclosure, and what is said about a missing one. */
export const disclosureParts = [
  { key: 'organization', label: 'Organization', message: 'nameOfOrganization' },
  { key: 'person', label: 'Person', message: 'nameOfPerson' },
  { key: 'natureOfRelationship', label: 'Nature of Relationship', message: 'natureOfRelationship' },
] as const;

export type DisclosurePart = (typeof disclosureParts)[number]['key'];

export function newAgreements(): Agreement[] {
  const disclosure = { organization: '', person: '', natureOfRelationship: '', isIncomplete: false };
  return agreementSteps.map(() => ({ disclosures: [disclosure, disclosure, disclosure] }));
}

const isStarted = (disclosure: Disclosure) => disclosureParts.some(({ key }) => disclosure[key]);
const isWhole = (disclosure: Disclosure) => disclosureParts.every(({ key }) => disclosure[key]);

/** Whether there is something to disclose, and nothing of it only in part. */
export function isDisclosed(disclosures: readonly Disclosure[]): boolean {
  const started = disclosures.filter(isStarted);
  return !!started.length && started.every(isWhole);
}

export function markIncomplete(disclosure: Disclosure): Disclosure {
  return isStarted(disclosure) ? { ...disclosure, isIncomplete: !isWhole(disclosure) } : disclosure;
}

/** What the server is told. After a yes it gets all rows, also the empty ones. */
export function conflictSummary(agreements: readonly Agreement[], vendorRepOid: string): object {
  const summary: Record<string, unknown> = { vendorRepOid };
  agreementSteps.forEach(({ key, list, typeCode }, step) => {
    const { answer, disclosures } = agreements[step]!;
    summary[key] = String(answer);
    if (!answer) return;
    summary[list] = disclosures.map(({ organization, person, natureOfRelationship }, row) => ({
      ...{ actorOid: vendorRepOid, typeCode, seq: step * disclosures.length + row + 1 },
      ...{ organization, person, natureOfRelationship },
    }));
  });
  return summary;
}
