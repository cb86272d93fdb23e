import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/questions';
import { RepDetails } from '../../provider/rep-details/rep-details';
import { AppointmentSummary } from '../appointment-summary';
import { Appointments } from '../appointments';
import { AppointmentsPage } from './appointments.page';

const appointment = { oid: 'APT1', startTime: '2025-01-30 09:00:00', endTime: '2025-01-30 10:00:00' };
const soon = { startDate: '01/30/2025', endDate: '02/02/2025', isAllAppointment: 'false' };

describe("The appointments' list", () => {
  const url = signal('', { equal: () => false });
  let handed: object | undefined;
  const getReport = vi.fn<Appointments['getReport']>();
  const open = vi.fn<RepDetails['open']>();

  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2025, 0, 30, 12), toFake: ['Date'] });
    handed = undefined;
    url.set('/');
    open.mockReset().mockResolvedValue(undefined);
    getReport.mockReset().mockResolvedValue({ rows: [appointment as AppointmentSummary], total: 1 });
    const route = { snapshot: { pathFromRoot: [{ url: [{ path: 'appointments' }] }] } };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: route },
        { provide: Arrivals, useValue: { url, take: () => handed } },
        { provide: Appointments, useValue: { getReport } },
        { provide: Questions, useValue: {} },
        { provide: RepDetails, useValue: { open } },
      ],
    });
  });

  /** What the server is asked for after each of these arrivals. */
  async function askedAfter(...arrivals: (object | undefined)[]): Promise<(object | undefined)[]> {
    const fixture = TestBed.createComponent(AppointmentsPage);
    fixture.autoDetectChanges();
    const asked: (object | undefined)[] = [];
    for (const arrival of arrivals) {
      handed = arrival;
      getReport.mockClear();
      url.set('/appointments');
      await fixture.whenStable();
      asked.push(getReport.mock.calls[0]?.[0]);
    }
    return asked;
  }

  it('begins with the next days, and stays as it is for whoever comes back', async () => {
    const filter = { startDate: '', subject: 'Trial' };
    const asked = await askedAfter(
      undefined,
      { searchAppointment: filter },
      { isRefresh: true },
      // From the menu.
      undefined,
    );
    expect(asked).toEqual([soon, { subject: 'Trial' }, undefined, soon]);
  });

  it('has something to show, also when it is new to whoever comes back', async () => {
    expect(await askedAfter({ isRefresh: true })).toEqual([soon]);
  });

  it('opens the representative again whose document was looked at', async () => {
    const selectedRepDetails = { repOid: 'VR1' };
    expect(await askedAfter({ selectedRepDetails, sourceType: 'policy' })).toEqual([soon]);
    expect(open.mock.calls).toEqual([
      [selectedRepDetails, { sourceType: 'policy', routerNavigation: '/appointments' }],
    ]);
  });
});
