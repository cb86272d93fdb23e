import { listOf } from '../../core/http/answers';

type Numbered<Name extends string, T> = Partial<Record<`${Name}${1 | 2 | 3 | 4 | 5}`, T | null>>;
/** An answer as the servers store it. */
type StoredAnswer = boolean | string | null;

/** What a health system asks its representatives, and what this one has answered so far. */
export type RepRiskSummary = Numbered<'rrpRiskQuestion', string> &
  Numbered<'q_', StoredAnswer> & {
    customerDynamicQues?: { questionOid: string; question: string; answer?: StoredAnswer }[];
    repOnSite?: StoredAnswer;
    /** The ids of the places, joined by commas. */
    repLocationOids?: string | null;
    repDepartmentOids?: string | null;
  };

/** Where a representative can go at a health system. */
export interface CustomerLocationsAndDepartments {
  CustomerLocations?: CustomerLocationGroup[];
  DepartmentSummaryList?: { oid: string; id: string }[];
}
interface CustomerLocationGroup {
  parentId: string;
  parentLocation: string;
  childLocationList?: { locationId: string; locationOid: string }[];
}

export interface Question {
  /** 1 to 5 for the shared questions that health systems choose from, else the id of the health system's own. */
  id: number | string;
  /** Empty for the question about visits in person, which every health system asks. */
  text: string;
  /** Undefined until the representative has answered. */
  answer?: boolean;
}

/** A place that the representative can choose to visit. */
export interface Place {
  oid: string;
  name: string;
  isChosen: boolean;
}

/** Locations that can be chosen one by one or all at once. */
export interface LocationGroup extends Place {
  locations: readonly Place[];
}

/** How a representative relates to a health system. */
export interface Relationship {
  questions: readonly Question[];
  ownQuestions: readonly Question[];
  /** Whether the representative visits in person, which every health system asks. */
  onSite: Question;
  locations: readonly LocationGroup[];
  departments: readonly Place[];
  /** The names of the departments that a discounted membership covers; empty if it covers all. */
  coveredDepartments: readonly string[];
  /** The stored places, which are kept if the list of places is missing. */
  unlisted?: { locationOids: string; departmentOids: string };
}

/** A part of the relationship, asked for on a screen of its own. */
export type Section = 'questions' | 'ownQuestions' | 'locations' | 'departments';

/** `places` is undefined if the server refuses to list them. */
export function relationshipOf(
  summary: RepRiskSummary,
  covered: readonly { departmentId: string }[],
  places?: CustomerLocationsAndDepartments,
): Relationship {
  const { repLocationOids, repDepartmentOids } = summary;
  const questions = ([1, 2, 3, 4, 5] as const).map((id) => ({
    id,
    text: summary[`rrpRiskQuestion${id}`] ?? '',
    answer: answerOf(summary[`q_${id}`]),
  }));
  const placeOf = (stored: string | null | undefined) => {
    const chosen = new Set(stored?.split(','));
    return (oid: string, name: string): Place => ({ oid, name, isChosen: chosen.has(oid) });
  };
  const location = placeOf(repLocationOids);
  const department = placeOf(repDepartmentOids);
  return {
    questions: questions.filter(({ text }) => text),
    ownQuestions: listOf<{ questionOid: string; question: string; answer?: StoredAnswer }>(
      summary.customerDynamicQues,
    ).map(({ questionOid, question, answer }) => ({ id: questionOid, text: question, answer: answerOf(answer) })),
    onSite: { id: 'onSite', text: '', answer: answerOf(summary.repOnSite) },
    locations: listOf<CustomerLocationGroup>(places?.CustomerLocations).map((group) => ({
      ...location(group.parentLocation, group.parentId),
      locations: (group.childLocationList ?? []).map(({ locationOid, locationId }) =>
        location(locationOid, locationId),
      ),
    })),
    departments: listOf<{ oid: string; id: string }>(places?.DepartmentSummaryList).map(({ oid, id }) =>
      department(oid, id),
    ),
    coveredDepartments: covered.map(({ departmentId }) => departmentId),
    unlisted: places ? undefined : { locationOids: repLocationOids ?? '', departmentOids: repDepartmentOids ?? '' },
  };
}

/** The sections to show, in their order. */
export function sectionsOf({ questions, locations, departments }: Relationship): Section[] {
  return [
    ...(questions.length ? ['questions' as const] : []),
    'ownQuestions',
    ...(locations.length ? ['locations' as const] : []),
    ...(departments.length ? ['departments' as const] : []),
  ];
}

export function questionsOf(relationship: Relationship, section?: Section): readonly Question[] {
  if (section === 'questions') return relationship.questions;
  return section === 'ownQuestions' ? [...relationship.ownQuestions, relationship.onSite] : [];
}

/** The ids of a section's open questions. Visits in person count only once the other questions are answered. */
export function openQuestions(relationship: Relationship, section: Section): Question['id'][] {
  const open = questionsOf(relationship, section).filter(({ answer }) => answer === undefined);
  const own = open.filter(({ text }) => text);
  return (own.length ? own : open).map(({ id }) => id);
}

/** Whether a discounted membership covers all departments that are chosen. */
export function isCovered({ departments, coveredDepartments }: Relationship): boolean {
  const chosen = departments.filter(({ isChosen }) => isChosen);
  return !coveredDepartments.length || chosen.every(({ name }) => coveredDepartments.includes(name));
}

/** Ticks or unticks a location. Its group is chosen while all its locations are. */
export function tickLocation(group: LocationGroup, ticked: Place, isChosen: boolean): LocationGroup {
  const locations = group.locations.map((location) => (location === ticked ? { ...location, isChosen } : location));
  return { ...group, locations, isChosen: locations.every((location) => location.isChosen) };
}

export function turnGroup(group: LocationGroup, isChosen: boolean): LocationGroup {
  return { ...group, isChosen, locations: group.locations.map((location) => ({ ...location, isChosen })) };
}

/** The request that saves the relationship. */
export function repRiskProfile(relationship: Relationship, vendorRepOid: string): object {
  const { questions, ownQuestions, onSite, locations, departments, unlisted } = relationship;
  const oids = (places: readonly Place[]) =>
    places
      .filter(({ isChosen }) => isChosen)
      .map(({ oid }) => oid)
      .join();
  const asked = questions.map(({ id, text, answer }) => ({
    [`repQuestionString${id}`]: text,
    [`q${id}`]: String(answer),
  }));
  return {
    RepRiskParameter: Object.assign({ onSite: onSite.answer === true }, ...asked) as object,
    VendorRepCustomerDrq: ownQuestions.map(({ id, answer }) => ({
      answer,
      customerDynamicRrpQuestionOid: id,
      vendorRepOid,
    })),
    vendorRepOid,
    repSelectedLocationOids: unlisted?.locationOids ?? oids(locations.flatMap((group) => [group, ...group.locations])),
    repSelectedDepartmentOids: unlisted?.departmentOids ?? oids(departments),
  };
}

function answerOf(stored: StoredAnswer | undefined): boolean | undefined {
  const answer = String(stored);
  return answer === 'true' ? true : answer === 'false' ? false : undefined;
}
