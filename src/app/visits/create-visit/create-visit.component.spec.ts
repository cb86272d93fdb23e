/*
 * Drives the real form and its draft, with the facilities and the planning replaced by stubs. The
 * helper enter opens the page with or without an account, and fill builds on it to produce a valid
 * form that a test then spoils or submits. A submission stays pending until the test calls end,
 * which leaves room to change the place or the visit first. What the page does next is read from
 * app.steps, the log of the pages it opened.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Fakes, fakes } from '../../../testing/fakes';
import { Facilities, LocationSummary } from '../../badging/places/facilities';
import { Pickers } from '../../kit/pickers';
import { CreateVisitComponent } from './create-visit.component';
import { CreateVisitArrival, VisitDraft } from './visit-draft';
import { PlanEnd, VisitPlanning } from './visit-planning';

describe('the page to plan a visit', () => {
  let app: Fakes;
  // Settles the planning that is under way. It is assigned only when submitVisitForm is called, so
  // a test has to submit before it uses this.
  let end: (how: PlanEnd) => void;
  const submitVisitForm = vi.fn<VisitPlanning['submitVisitForm']>();

  beforeEach(() => {
    app = fakes('/create-visit');
    // The mock is shared by the tests, so its count of calls is cleared before each one. Otherwise
    // toHaveBeenCalledOnce would also count earlier submissions.
    submitVisitForm.mockReset().mockImplementation(() => new Promise((resolve) => (end = resolve)));
    const facilities = {
      getCustomerLocationsIds: () => Promise.resolve([{ oid: 'LOC1', id: 'North Campus' } as LocationSummary]),
      getCustomerDepartmentsIds: () => Promise.resolve([{ oid: 'DEP1', departmentId: 'Cardiology', id: 'Heart' }]),
      findRepByEmail: () => Promise.resolve(undefined),
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        app.providers,
        { provide: Facilities, useValue: facilities },
        { provide: VisitPlanning, useValue: { submitVisitForm } },
      ],
    });
  });

  const selectedAccount = { customerOid: 'CUS1', customerCompanyName: 'Northfield', vcOid: 'VC1', vendorRepOid: 'VR1' };

  async function enter(pageFrom?: CreateVisitArrival['pageFrom'], returnUrl?: string) {
    // Without pageFrom the arrival is undefined, which is how a test opens the page with no
    // account.
    app.enter(pageFrom && { selectedAccount, pageFrom, returnUrl });
    const fixture = TestBed.createComponent(CreateVisitComponent);
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    return { fixture, page, draft: fixture.debugElement.injector.get(VisitDraft) };
  }

  async function fill(changes: object = {}, pageFrom: CreateVisitArrival['pageFrom'] = 'pin') {
    const entered = await enter(pageFrom);
    const { draft, fixture, page } = entered;
    // The locations have been loaded by now because enter waits until the page is stable.
    await draft.choose(draft.accountLocationsList()![0]!);
    // The changes come last and override the valid entries, so a case names only what it alters.
    draft.enter({ visitingContact: 'Dr. Lee', purpose: 'Training', department: 'DEP1', ...changes });
    await fixture.whenStable();
    return { ...entered, submit: page.querySelector<HTMLIonButtonElement>('ion-footer ion-button')! };
  }

  // The lengths sit on both sides of each limit: 101 characters pass and 102 fail for the contact,
  // 2000 pass and 2001 fail for the purpose.
  it.each([
    ['a complete form', {}, true],
    ['no department', { department: '' }, false],
    ['a long name', { visitingContact: 'n'.repeat(101) }, true],
    ['too long a name', { visitingContact: 'n'.repeat(102) }, false],
    ['a long purpose', { purpose: 'p'.repeat(2000) }, true],
    ['too long a purpose', { purpose: 'p'.repeat(2001) }, false],
    ['a purpose of blanks', { purpose: '  \n' }, false],
    ['a line break', { purpose: 'Training\nin OR 3' }, false],
    ['a line break after a leading blank', { purpose: ' Training\nin OR 3' }, true],
  ])('enables the button only for valid entries: %s', async (_, changes, isTaken) => {
    expect((await fill(changes)).submit.disabled).toBe(!isTaken);
  });

  it.each([
    [' ', 'Enter the purpose of your visit.'],
    ['Training\nin OR 3', 'Write it without line breaks.'],
  ])('says what is wrong with the purpose "%s"', async (purpose, said) => {
    const { page, fixture } = await fill({ purpose });
    // Submits the form directly, since the button is disabled for these entries. This is what
    // reaches the handler for invalid forms, which makes the message appear.
    page.querySelector('form')!.requestSubmit();
    await fixture.whenStable();
    expect(page.querySelector('ion-textarea')!.getAttribute('error-text')).toBe(said);
  });

  it('takes the time that the user picks', async () => {
    const { page, draft, fixture } = await fill();
    // Replaces the picker's dialog with an immediate choice, so the test covers only the way from
    // the tapped row to the draft.
    vi.spyOn(TestBed.inject(Pickers), 'pickTime').mockResolvedValue('15:30');
    page.querySelector<HTMLElement>('.time ion-item')!.click();
    await fixture.whenStable();
    expect(draft.entries().timeOfVisit).toBe('15:30');
  });

  it.each<[CreateVisitArrival['pageFrom'], string, object]>([
    ['pin', '/supplier-menu/accounts', { refreshPage: true }],
    ['viewPlannedVisit', '/supplier-menu/accounts', { refreshPage: true }],
    ['notification', '/supplier-menu/planned-visit', {}],
  ])('submits only once, then opens the next page, from "%s"', async (pageFrom, target, records) => {
    const { page } = await fill({}, pageFrom);
    const form = page.querySelector('form')!;
    form.requestSubmit();
    // Comes while the first submission is still waiting for end, so it must not start a second
    // one.
    form.requestSubmit();
    expect(submitVisitForm).toHaveBeenCalledOnce();
    // The declarations have opened over this page.
    app.url.set('/statements');
    end('refresh');
    await vi.waitFor(() => expect(app.steps).toEqual([[`back ${target}`, records]]));
  });

  // The two cases stop for different reasons: 'stay' keeps the form open although the user is
  // still on it, and 'refresh' is ignored because the sign-in page is showing.
  it.each<[PlanEnd, string]>([
    ['stay', '/create-visit'],
    ['refresh', '/login'],
  ])('opens no page after "%s" on %s', async (how, place) => {
    const { page, fixture } = await fill();
    page.querySelector('form')!.requestSubmit();
    app.url.set(place);
    end(how);
    await fixture.whenStable();
    expect(app.steps).toEqual([]);
  });

  it('keeps the form open if a notification has opened another visit in it meanwhile', async () => {
    const { page, fixture } = await fill();
    page.querySelector('form')!.requestSubmit();
    // The path stays the same but the arrival is a new object. The page compares arrivals by
    // identity, so the end of the first plan must not close the form of the second visit.
    app.enter({ selectedAccount, pageFrom: 'notification' });
    await fixture.whenStable();
    end('refresh');
    await fixture.whenStable();
    expect(app.steps).toEqual([]);
  });

  // The second case passes no returnUrl and so falls back to the list of accounts.
  it.each([
    ['pin', '/supplier-menu/badging', '/supplier-menu/badging'],
    ['notificationUserPreference', undefined, '/supplier-menu/accounts'],
  ] as const)('goes back from "%s" to where the user came from: %s', async (pageFrom, returnUrl, target) => {
    const { page } = await enter(pageFrom, returnUrl);
    page.querySelector<HTMLElement>('app-back-toolbar ion-button')!.click();
    expect(app.steps).toEqual([`back ${target}`]);
  });

  it('opens the accounts if no account was passed to it', async () => {
    await enter();
    expect(app.steps).toEqual(['back /supplier-menu/accounts']);
  });
});
