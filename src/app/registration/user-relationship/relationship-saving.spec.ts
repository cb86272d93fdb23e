/*
 * Saves an empty relationship for varying accounts and compares the requests sent and the page
 * opened with the expected order. Both are recorded in app.steps, so one list shows where a save
 * stopped. The fakes start at the registration page's address, and changing app.url stands for the
 * user leaving.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { relationshipOf } from './relationship';
import { RelationshipSaving } from './relationship-saving';

const account = { customerOid: 'C1', customerCompanyName: 'Northfield', vendorRepOid: 'VR1', vcOid: 'VC1' };
/**
 * In the order in which they must be sent; the last one is the audit.
 */
const names = ['saveRepRiskProfile', 'updateVrpRrp', 'updateRepRiskProfile', 'saveUserRegistrationStatus'];

describe('RelationshipSaving', () => {
  let app: Fakes;
  beforeEach(() => {
    app = fakes('/registration-user-relationship');
    TestBed.configureTestingModule({ providers: app.providers });
  });

  const save = (changes: object = {}) =>
    TestBed.inject(RelationshipSaving).save({ ...account, ...changes }, relationshipOf({}, []));
  // Keeps the last segment of each address, so that '/supplier-menu/accounts' becomes 'accounts'
  // and pages can be compared in the same list as requests.
  const steps = () => app.steps.map((step) => (step as string[])[0]!.split('/').at(-1));

  // An expected list without a page at its end means that the save stopped there. In the last row
  // the fourth answer would let the audit succeed, so its absence shows that it was not sent.
  it.each<[string, object, CallResult<unknown>[], string[]]>([
    ['the accounts', {}, [answered()], [...names, 'accounts']],
    ['the agreements', {}, [answered({ eulaSigned: 'false' }), answered()], [...names, 'registration-agreements']],
    ['the accounts at once', { repRegistration: 'COMPLETED' }, [answered()], [...names.slice(0, 3), 'accounts']],
    ['no page after a failure', {}, [answered(), { end: 'reported' }], names.slice(0, 2)],
    ['no page if the last update fails', {}, [answered(), answered(), { end: 'lost' }, answered()], names.slice(0, 3)],
  ])('opens %s', async (_, changes, answers, expected) => {
    app.answers = answers;
    await save(changes);
    expect(steps()).toEqual(expected);
  });

  // Only an explicit false leaves phaseCompleted out; undefined counts as answered before.
  it.each([
    [false, false],
    [true, true],
    [undefined, true],
  ])('audits the step as completed unless the questions were still open: %s', async (rrpqsAnswered, isComplete) => {
    await save({ rrpqsAnswered });
    // The audit is the fourth request, after the three that save the profile.
    const [, audit] = app.steps[3] as [string, { UserRegistrationStatus: object }];
    expect(audit.UserRegistrationStatus).toMatchObject({ pageCode: 'REPUR', repOid: 'VR1' });
    expect('phaseCompleted' in audit.UserRegistrationStatus).toBe(isComplete);
  });

  it('sends all requests if the user has left meanwhile, but opens no page', async () => {
    let answer!: (result: CallResult<unknown>) => void;
    // The first request stays open until the test answers it, so the user leaves while three
    // requests are still to be sent.
    app.answers = [new Promise((resolve) => (answer = resolve)), answered()];
    const saved = save();
    app.url.set('/create-visit');
    answer(answered());
    await saved;
    expect(steps()).toEqual(names);
  });
});
