/*
 * Checks which requests and modals the page sets off for what it is handed on arrival, with
 * `fakes` standing in for the server and the navigation. The tests of arrivals go through
 * `stepsAfter`, which enters the page once per arrival and returns the records that each entry
 * caused. The last test drives the page by itself, because it has to act while a modal is still
 * open.
 */
import { WritableSignal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, fakes } from '../../../testing/fakes';
import { pageQuery } from '../appointment-calls';
import { AppointmentsPage } from './appointments.page';

/**
 * The faked today is 30 January 2025, so the default range ends three days later, on 2 February.
 */
const soon = { startDate: '01/30/2025', endDate: '02/02/2025', isAllAppointment: 'false' };
const rest = { ...pageQuery(0), sort: 'startTime', dir: 'desc' };

describe('The list of appointments', () => {
  /** The records of each request and modal, grouped by arrival. */
  async function stepsAfter(...arrivals: (object | undefined)[]): Promise<unknown[][]> {
    // Only `Date` is faked: the range depends on today, while real timers let the page's own
    // waiting go on.
    vi.useFakeTimers({ now: new Date(2025, 0, 30, 12), toFake: ['Date'] });
    const fake = fakes('/appointments', arrivals[0]);
    fake.answers = [answered({ totalRecords: 1, AppointmentSummaryList: [{ oid: 'APT1' }] })];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), ...fake.providers] });
    const fixture = TestBed.createComponent(AppointmentsPage);
    fixture.autoDetectChanges();
    const steps: unknown[][] = [];
    for (const arrival of arrivals) {
      // The first arrival was already given to `fakes`, and creating the page enters with it, so
      // `enter` is only for the later ones.
      if (steps.length) fake.enter(arrival);
      await fixture.whenStable();
      // Each step is an address and its records; only the records differ.
      steps.push(fake.steps.splice(0).map((step) => (step as [string, object])[1]));
    }
    return steps;
  }

  it('starts with the next few days, and keeps its rows when the user comes back', async () => {
    const filter = { searchAppointment: { startDate: '', subject: 'Trial' } };
    const fromMenu = undefined;
    // The empty third group means that the rows were kept. The fourth arrival brings nothing, so
    // the filter on "Trial" gives way to the default range.
    expect(await stepsAfter(fromMenu, filter, { isRefresh: true }, fromMenu)).toEqual([
      [{ ...soon, ...rest }],
      [{ subject: 'Trial', ...rest }],
      [],
      [{ ...soon, ...rest }],
    ]);
  });

  it('loads its rows if the user comes back to a page that has none yet', async () => {
    expect(await stepsAfter({ isRefresh: true })).toEqual([[{ ...soon, ...rest }]]);
  });

  it("reopens the representative's details after one of their documents", async () => {
    const record = { selectedRepDetails: { repOid: 'VR1' }, sourceType: 'policy' };
    expect(await stepsAfter(record)).toEqual([
      [
        { ...record, routerNavigation: '/appointments' },
        { ...soon, ...rest },
      ],
    ]);
  });

  it.each([
    [false, 2],
    [true, 1],
  ])('reloads when the invitees may have changed, unless the user was signed out: %s', async (isOut, loads) => {
    const fake = fakes('/appointments');
    fake.answers = [answered({ totalRecords: 1, AppointmentSummaryList: [{ oid: 'APT1' }] })];
    let close: () => void = () => undefined;
    fake.results = [new Promise<void>((resolve) => (close = resolve))];
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), ...fake.providers] });
    const fixture = TestBed.createComponent(AppointmentsPage);
    const page = fixture.nativeElement as HTMLElement;
    // Until the button is there, the click throws on null and `waitFor` tries again.
    await vi.waitFor(() => page.querySelector<HTMLElement>('.all')!.click());
    const [, inputs] = fake.steps.at(-1) as [string, { isOutdated: WritableSignal<boolean> }];
    inputs.isOutdated.set(true);
    // The address has to change before the modal closes, because the page checks it as soon as the
    // modal is done: 2 loads become 1.
    if (isOut) fake.url.set('/login');
    close();
    await fixture.whenStable();
    expect(fake.steps.filter((step) => String(step).includes('getAppointmentReport'))).toHaveLength(loads);
  });
});
