import { schema, validate } from '@angular/forms/signals';

/** A relationship between the company and the health system that might lead to a conflict of interest. */
export interface Disclosure {
  organization: string;
  person: string;
  natureOfRelationship: string;
}

/** The answer to one of the questions, and what there is to disclose after a yes. */
export interface Agreement {
  answer?: boolean;
  disclosures: Disclosure[];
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

/** The fields of a disclosure, each with the message that is shown if it is missing. */
export const disclosureParts = [
  { key: 'organization', label: 'Organization', message: 'nameOfOrganization' },
  { key: 'person', label: 'Person', message: 'nameOfPerson' },
  { key: 'natureOfRelationship', label: 'Nature of Relationship', message: 'natureOfRelationship' },
] as const;

export function newAgreements(): Agreement[] {
  // Each row needs an object of its own, because the form tells its rows apart by identity.
  const disclosure = () => ({ organization: '', person: '', natureOfRelationship: '' });
  return agreementSteps.map(() => ({ disclosures: [disclosure(), disclosure(), disclosure()] }));
}

const isStarted = (disclosure: Disclosure) => disclosureParts.some(({ key }) => disclosure[key]);
const isWhole = (disclosure: Disclosure) => disclosureParts.every(({ key }) => disclosure[key]);

/** Whether there is at least one disclosure, and none is incomplete. */
export function isDisclosed(disclosures: readonly Disclosure[]): boolean {
  const started = disclosures.filter(isStarted);
  return !!started.length && started.every(isWhole);
}

/** Once one field of a disclosure is filled in, the others are required. */
export const disclosureRules = schema<Disclosure>((disclosure) => {
  for (const { key } of disclosureParts) {
    validate(disclosure[key], ({ value, valueOf }) =>
      value() || !isStarted(valueOf(disclosure)) ? undefined : { kind: 'missing' },
    );
  }
});

/** The request that saves the agreements. After a yes, it contains all rows, even the empty ones. */
export function conflictSummary(agreements: readonly Agreement[], vendorRepOid: string): object {
  const summary: Record<string, unknown> = { vendorRepOid };
  agreementSteps.forEach(({ key, list, typeCode }, step) => {
    const { answer, disclosures } = agreements[step]!;
    summary[key] = String(answer);
    if (!answer) return;
    summary[list] = disclosures.map(({ organization, person, natureOfRelationship }, row) => {
      const seq = step * disclosures.length + row + 1;
      return { actorOid: vendorRepOid, typeCode, seq, organization, person, natureOfRelationship };
    });
  });
  return summary;
}
