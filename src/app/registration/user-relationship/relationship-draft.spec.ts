/*
 * Runs RelationshipDraft against faked servers and checks what its signals hold after loading.
 * Each test queues the answers in app.answers, in the order in which the draft sends its requests:
 * first the details, then the places. The draft comes from a fresh injector each time, so no
 * account or answer carries over. Requests and alerts both show up in app.steps, which is how the
 * tests see how far a load has come.
 */
import { TestBed } from '@angular/core/testing';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { CallResult } from '../../core/http/http.service';
import { repRiskProfile } from './relationship';
import { RelationshipDraft } from './relationship-draft';

const account = { customerOid: 'C1', customerCompanyName: '<b>North</b>field', vendorRepOid: 'VR1' };
const details = answered({ RepRiskSummary: { repLocationOids: 'L1', repOnSite: true } });
/**
 * Serves as the answer about places; its longMessage is what the user should get to see.
 */
const refusal: CallResult<unknown> = {
  end: 'refused',
  failure: { errorCode: '5100', longMessage: 'No departments', shortMessage: '' },
};

describe('RelationshipDraft', () => {
  let app: Fakes;
  let draft: RelationshipDraft;

  beforeEach(() => {
    app = fakes();
    TestBed.configureTestingModule({ providers: [app.providers, RelationshipDraft] });
    draft = TestBed.inject(RelationshipDraft);
  });

  // A row with a single answer describes a load that ends before places are requested: without a
  // summary there is nothing to attach them to. Only a refusal of the places still counts as
  // loaded; any other failure there does not.
  it.each<[string, CallResult<unknown>[], string]>([
    ['is loaded with both answers', [details, answered({ DepartmentSummaryList: [] })], 'loaded'],
    [
      'is loaded with null in place of the lists',
      [answered({ RepRiskSummary: {}, nonTraditionalDepartments: null }), answered({ DepartmentSummaryList: null })],
      'loaded',
    ],
    ['is loaded if the list of places is refused', [details, refusal], 'loaded'],
    ['fails without an answer about places', [details, { end: 'reported' }], 'failed'],
    ['fails without any answer', [{ end: 'offline' }], 'failed'],
    ['fails if the answer has no summary', [answered()], 'failed'],
  ])('%s', async (_, answers, status) => {
    app.answers = answers;
    await draft.open(account);
    expect(draft.status()).toBe(status);
  });

  it('keeps the stored places if the list of places is refused, and says why', async () => {
    app.answers = [details, refusal];
    await draft.open(account);
    expect(repRiskProfile(draft.relationship(), 'VR1')).toMatchObject({ repSelectedLocationOids: 'L1' });
    expect(app.steps.at(-1)).toBe('No departments');
  });

  // The rows differ in where the first load hangs: on its first request, or on its second after
  // the details have arrived. Both waits need their own check for a changed account.
  it.each([
    ['questions', []],
    ['places', [details]],
  ])('starts empty for another health system, and ignores late %s of the last one', async (_, earlier) => {
    let answer!: (result: CallResult<unknown>) => void;
    const late = new Promise<CallResult<unknown>>((resolve) => (answer = resolve));
    app.answers = [...earlier, late, answered({ RepRiskSummary: {} }), answered()];
    const first = draft.open(account);
    // The first load must have sent the request that hangs before the second begins, or the second
    // would take the late answer from the queue.
    await vi.waitFor(() => expect(app.steps).toHaveLength(earlier.length + 1));
    await draft.open({ ...account, vendorRepOid: 'VR2' });
    answer(details);
    await first;
    expect(draft.account()).toMatchObject({ customerCompanyName: 'Northfield', vendorRepOid: 'VR2' });
    // The late details say repOnSite is true, so an undefined answer shows that they were not
    // applied.
    expect(draft.relationship().onSite.answer).toBeUndefined();
  });
});
