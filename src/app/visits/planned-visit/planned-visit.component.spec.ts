import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { BadgingDao, LocatedVisit } from '../../badging/stored/badging-dao';
import { SqlService } from '../../badging/stored/sql.service';
import { StoredVisits } from '../../badging/stored/stored-visits';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { PlannedVisitComponent } from './planned-visit.component';
import { VisitActions } from './visit-actions';

describe('the page of planned visits', () => {
  let handed: object | undefined;
  const confirmNotificationExpired = vi.fn<VisitActions['confirmNotificationExpired']>();

  beforeEach(() => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 14, 7) });
    handed = undefined;
    confirmNotificationExpired.mockReset().mockResolvedValue();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/planned-visit'),
        { provide: Arrivals, useValue: { url: signal('/planned-visit'), take: () => handed } },
        { provide: VisitActions, useValue: { confirmNotificationExpired } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
  });

  function open(): HTMLElement {
    const fixture = TestBed.createComponent(PlannedVisitComponent);
    fixture.autoDetectChanges();
    return fixture.nativeElement as HTMLElement;
  }

  const settled = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    TestBed.tick();
  };

  it('says that there are no visits only once it has read them, and keeps the list if a later read fails', async () => {
    let answer: (visits: LocatedVisit[]) => void = () => undefined;
    const read = vi.spyOn(TestBed.inject(BadgingDao), 'getPlannedVisit');
    read.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const page = open();
    expect(page.textContent).not.toContain('You do not have any');
    answer([]);
    await settled();
    expect(page.textContent).toContain('You do not have any planned visit');

    const visit = { _id: 1, customerName: 'Northfield', dateOfVisit: '2024-03-05', timeOfVisit: '09:05' };
    read.mockResolvedValueOnce([visit as LocatedVisit]);
    TestBed.inject(EventsService).publish('user:geoLocationUpdate');
    await settled();
    expect(page.textContent).toContain('Northfield');
    const log = vi.spyOn(console, 'error').mockReturnValue();
    read.mockRejectedValueOnce(new Error('Locked'));
    TestBed.inject(EventsService).publish('user:geoLocationUpdate');
    await settled();
    expect(log).toHaveBeenCalledOnce();
    expect(page.textContent).toContain('Northfield');
  });

  it('shows a PIN that ran out while the app was closed as expired, and marks it once', async () => {
    const sql = TestBed.inject(SqlService);
    const userPlanVisitOid = await sql.insert('user_plan_visit', {
      userOid: 'REP1001',
      dateOfVisit: '2024-03-06',
      timeOfVisit: '09:05',
      appointmentTimeStamp: Date.now(),
      badgingType: 'pin',
      generatedPin: '482913',
      badgeStatus: 2,
      pinExpired: '',
      badgeDir: '',
      badgeGeneratedOn: '2024/03/05 13:00:00',
    });
    await sql.insert('geo_location', { userPlanVisitOid });
    const read = vi.spyOn(TestBed.inject(BadgingDao), 'getPlannedVisit');
    const mark = vi.spyOn(TestBed.inject(StoredVisits), 'expirePin');
    const page = open();
    await vi.waitFor(() => expect(page.querySelector('[aria-label="Expired Pin"]')).toBeTruthy());
    // The mark makes the page read the visits again.
    await vi.waitFor(() => expect(read).toHaveBeenCalledTimes(2));
    expect(await read.mock.results[1]!.value).toEqual([expect.objectContaining({ pinExpired: 'true' })]);
    expect(mark).toHaveBeenCalledOnce();
  });

  it('asks about the visit of a notification about an expired PIN', () => {
    const notificationExpired = { id: 7 };
    handed = { notificationExpired };
    open();
    expect(confirmNotificationExpired).toHaveBeenCalledExactlyOnceWith(7, notificationExpired);
  });
});
