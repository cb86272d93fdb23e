/*
 * Checks the pure functions that turn the servers' answers into a relationship, question it and
 * turn it back into a request. Most tests start from one shared relationship, built from a
 * summary, a covered department and a list of places, and override single fields with a spread.
 * Sharing it is possible because the functions return new objects instead of changing their
 * arguments.
 */
import {
  isCovered,
  openQuestions,
  Relationship,
  relationshipOf,
  RepRiskSummary,
  repRiskProfile,
  sectionsOf,
  tickLocation,
  turnGroup,
} from './relationship';

/**
 * Mixes the forms that stored answers take: false as a boolean, 'true' as text, and none at all
 * for D2. The empty first question is dropped, and P9 is missing from the list of places below.
 */
const summary: RepRiskSummary = {
  rrpRiskQuestion1: '',
  rrpRiskQuestion2: 'Patients?',
  q_2: false,
  customerDynamicQues: [
    { questionOid: 'D1', question: 'Tools?', answer: 'true' },
    { questionOid: 'D2', question: 'Samples?' },
  ],
  repOnSite: true,
  repLocationOids: 'L2',
  repDepartmentOids: 'P1,P9',
};
const children = [
  { locationOid: 'L1', locationId: 'Clinic' },
  { locationOid: 'L2', locationId: 'Lab' },
];
/**
 * The group has an oid of its own, L0. It is not among the stored ids, so the group starts
 * unchosen although its location L2 is chosen.
 */
const places = {
  CustomerLocations: [{ parentId: 'All', parentLocation: 'L0', childLocationList: children }],
  DepartmentSummaryList: [
    { oid: 'P1', id: 'Cardiology' },
    { oid: 'P2', id: 'Radiology' },
  ],
};
const told = relationshipOf(summary, [{ departmentId: 'Cardiology' }], places);

describe('how a representative relates to a health system', () => {
  // Departments come back as 'P1' only, since P9 is not listed and so cannot be chosen. The answer
  // to a shared question is sent as text, the answers to the health system's own questions as
  // booleans.
  it('is sent back to the server as it was loaded', () => {
    expect(repRiskProfile(told, 'VR1')).toEqual({
      RepRiskParameter: { onSite: true, repQuestionString2: 'Patients?', q2: 'false' },
      VendorRepCustomerDrq: [
        { answer: true, customerDynamicRrpQuestionOid: 'D1', vendorRepOid: 'VR1' },
        { answer: undefined, customerDynamicRrpQuestionOid: 'D2', vendorRepOid: 'VR1' },
      ],
      vendorRepOid: 'VR1',
      repSelectedLocationOids: 'L2',
      repSelectedDepartmentOids: 'P1',
    });
  });

  // Without a list the stored text is passed through unchanged, so here P9 survives. There is
  // nothing to tick, so neither section of places appears.
  it('keeps the stored places if the list of places is missing', () => {
    const unlisted = relationshipOf(summary, []);
    expect(repRiskProfile(unlisted, 'VR1')).toMatchObject({
      repSelectedLocationOids: 'L2',
      repSelectedDepartmentOids: 'P1,P9',
    });
    expect(sectionsOf(unlisted)).toEqual(['questions', 'ownQuestions']);
  });

  // The health system's own questions keep their section even when there are none, because it also
  // holds the question about visits in person.
  it.each<[string, RepRiskSummary, object, string[]]>([
    ['everything that is asked', summary, places, ['questions', 'ownQuestions', 'locations', 'departments']],
    ["the health system's own questions in any case", {}, {}, ['ownQuestions']],
    ['departments without locations', {}, { ...places, CustomerLocations: [] }, ['ownQuestions', 'departments']],
  ])('has sections for %s', (_, summary, places, sections) => {
    expect(sectionsOf(relationshipOf(summary, [], places))).toEqual(sections);
  });

  // In the second row the only open question has an empty text, so it is returned just because no
  // question with a text is open. A stored false is an answer, which leaves nothing open in the
  // third row.
  it.each<[string, Partial<Relationship>, 'questions' | 'ownQuestions' | 'locations', (string | number)[]]>([
    ['skipped questions', {}, 'ownQuestions', ['D2']],
    [
      'visits in person once the other questions are answered',
      { ownQuestions: [], onSite: { id: 'onSite', text: '' } },
      'ownQuestions',
      ['onSite'],
    ],
    ['nothing that is answered with no', {}, 'questions', []],
    ['no locations', {}, 'locations', []],
  ])('still asks for %s', (_, changes, section, open) => {
    expect(openQuestions({ ...told, ...changes }, section)).toEqual(open);
  });

  it('selects a group with the last of its locations, and all locations with their group', () => {
    // Writes a group as digits, first the group itself, then its locations: '001' means that only
    // the second location, L2, is chosen.
    const chosen = ({ isChosen, locations }: Relationship['locations'][number]) =>
      [isChosen, ...locations.map((location) => location.isChosen)].map(Number).join('');
    const [group] = told.locations;
    const whole = tickLocation(group!, group!.locations[0]!, true);
    // The location has to come from whole, not from group: ticking matches by identity, and a tick
    // copies the location it changes.
    const part = tickLocation(whole, whole.locations[1]!, false);
    const seen = [group!, whole, part, turnGroup(part, true), turnGroup(whole, false)].map(chosen);
    expect(seen).toEqual(['001', '111', '010', '111', '000']);
  });

  // An empty list of covered departments means that all are covered, hence true in the last row.
  // In the second row Radiology is chosen but not covered.
  it.each([
    [['Cardiology'], ['Cardiology'], true],
    [['Cardiology'], ['Cardiology', 'Radiology'], false],
    [[], ['Cardiology'], true],
  ])('with a membership for the departments %j, %j are covered: %s', (coveredDepartments, chosen, covered) => {
    const departments = told.departments.map((place) => ({ ...place, isChosen: chosen.includes(place.name) }));
    expect(isCovered({ ...told, departments, coveredDepartments })).toBe(covered);
  });
});
