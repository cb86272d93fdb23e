/*
 * Checks when the page asks for the permission, when for the list, and when for nothing at all. It
 * runs against fakes that record the requests and give prepared answers; each test compares the
 * requests made after an arrival or a click.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { answered, Fakes, fakes } from '../../../testing/fakes';
import { ManageAppointmentsPage } from './manage-appointments.page';

const ok = answered({ Status: 'Ok' });
const permission = 'getAppointmentReqPermissionSummary';

describe("The list of representatives' requests", () => {
  let fake: Fakes;

  function open(...answers: Fakes['answers']) {
    fake = fakes('/requests');
    fake.answers = answers;
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false }), ...fake.providers] });
    const fixture = TestBed.createComponent(ManageAppointmentsPage);
    fixture.autoDetectChanges();
    /** The requests since the last call: the list by its status filter, others by name. */
    const asked = async () => {
      // Waits for a further timer after the page is stable, so that promise callbacks still
      // pending can run before the record is read.
      await fixture.whenStable();
      await new Promise((resolve) => setTimeout(resolve));
      // Removes what it reads, so that the next call reports only new requests.
      return (fake.steps.splice(0) as [string, { requestStatus?: string }][]).map(
        ([request, { requestStatus }]) => requestStatus ?? request.split('/').at(-1),
      );
    };
    return { asked, element: fixture.nativeElement as HTMLElement };
  }

  it('is reloaded on each visit until the user sets a filter', async () => {
    const { asked } = open(ok);
    expect(await asked()).toEqual([permission, 'PEND']);
    fake.enter({ isRefresh: true });
    expect(await asked()).toEqual([permission, 'PEND']);
    // The permission from the visit before still holds, so only the list is requested.
    fake.enter({ searchAppointmentRequests: { requestStatus: 'DCLN' } });
    expect(await asked()).toEqual(['DCLN']);
    // With a filter set, a visit that brings no new criteria leaves the list alone.
    fake.enter();
    expect(await asked()).toEqual([]);
  });

  it('is not loaded without permission', async () => {
    const { asked, element } = open(answered({ Status: 'Denied' }));
    expect(await asked()).toEqual([permission]);
    expect(element.querySelector('app-no-rows')!.textContent).toBe('');
  });

  it('can be reloaded after a failure without a signal', async () => {
    const { asked, element } = open({ end: 'offline' }, ok);
    expect(await asked()).toEqual([permission]);
    // The permission was never granted, so the button has to bring about both requests.
    element.querySelector<HTMLElement>('app-not-loaded ion-button')!.click();
    expect(await asked()).toEqual([permission, 'PEND']);
  });
});
