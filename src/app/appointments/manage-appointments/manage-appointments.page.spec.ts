import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { Arrivals } from '../../core/ui/arrivals';
import { AppointmentRequests } from '../appointment-requests';
import { ManageAppointmentsPage } from './manage-appointments.page';
import { RequestDecisions } from './request-decisions';

const pending = { searchString: '', requestStatus: 'PEND' };

describe('The requests of representatives', () => {
  const url = signal('', { equal: () => false });
  let handed: object | undefined;
  const getPermissionStatus = vi.fn<AppointmentRequests['getPermissionStatus']>();
  const getRequests = vi.fn<AppointmentRequests['getRequests']>();

  beforeEach(() => {
    url.set('/');
    getPermissionStatus.mockReset().mockResolvedValue('Ok');
    getRequests.mockReset().mockResolvedValue({ rows: [], total: 0 });
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [{ path: 'requests' }] }] } } },
        { provide: Arrivals, useValue: { url, take: () => handed } },
        { provide: AppointmentRequests, useValue: { getPermissionStatus, getRequests } },
        { provide: RequestDecisions, useValue: {} },
      ],
    });
  });

  function open() {
    const fixture = TestBed.createComponent(ManageAppointmentsPage);
    fixture.autoDetectChanges();
    const settled = async () => {
      await fixture.whenStable();
      await new Promise((resolve) => setTimeout(resolve));
    };
    const enter = async (records?: object) => {
      handed = records;
      url.set('/requests');
      await settled();
      const asked = [getPermissionStatus.mock.calls.length, getRequests.mock.calls.map(([criteria]) => criteria)];
      getPermissionStatus.mockClear();
      getRequests.mockClear();
      return asked;
    };
    return { enter, settled, element: fixture.nativeElement as HTMLElement };
  }

  it('begin anew with each visit, until there is a filter', async () => {
    const { enter } = open();
    expect(await enter()).toEqual([1, [pending]]);
    expect(await enter({ isRefresh: true })).toEqual([1, [pending]]);
    expect(await enter({ searchAppointmentRequests: { requestStatus: 'DCLN', subject: '' } })).toEqual([
      0,
      [{ requestStatus: 'DCLN' }],
    ]);
    expect(await enter()).toEqual([0, []]);
  });

  it('are not asked for without permission', async () => {
    getPermissionStatus.mockResolvedValue('Denied');
    const { enter, element } = open();
    expect(await enter()).toEqual([1, []]);
    expect(element.querySelector('app-no-answer')!.textContent).toBe('');
  });

  it('can be asked for again in a dead spot', async () => {
    getPermissionStatus.mockResolvedValueOnce(undefined);
    const { enter, settled, element } = open();
    expect(await enter()).toEqual([1, []]);
    element.querySelector<HTMLElement>('app-not-loaded ion-button')!.click();
    await settled();
    expect(getRequests.mock.calls).toEqual([[pending, 0]]);
  });
});
