/*
 * Renders the page of watched fences over real tables and edits a radius through its form, as a
 * user would. The rows are seeded before the page is created, because it lists what it finds in
 * storage. Saving must change the matching rows in both tables and then send an event, and the
 * tests capture the stored radii at that moment.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { SqlService } from '../../badging/stored/sql.service';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { GeoCacheComponent } from './geo-cache.component';

describe('the page of the watched fences', () => {
  let sql: SqlService;
  let page: HTMLElement;
  /** The radii in both tables at each "user:geoLocationUpdate" event. */
  let told: unknown[];

  // Resolves with two lists, the radii of geo_caching first and those of geo_location second.
  const radii = async () => {
    const rows = await Promise.all([sql.getTableData('geo_caching'), sql.getTableData('geo_location')]);
    return rows.map((table) => table.map(({ radius }) => radius));
  };
  const pencil = (place: string) =>
    [...page.querySelectorAll('ion-item')]
      .find((item) => item.textContent.includes(place))
      ?.querySelector('ion-button');
  // The page has input fields only while a fence is being edited, so an empty list means that the
  // form is closed.
  const boxes = () => [...page.querySelectorAll('input')];

  beforeEach(async () => {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        provideRouter([]),
        { provide: GeofenceProvider, useValue: { userCurrentLocation: {}, isAt: () => true } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001' });
    sql = TestBed.inject(SqlService);
    const place = { userOid: 'REP1001', locationOid: 'L1', locationName: 'North Campus' };
    const fence = { ...place, lat: 40, long: -74, radius: 100 };
    await sql.insert('geo_caching', fence);
    // The number is added as milliseconds, which is enough to give Visit 1 the earlier time stamp.
    for (const hour of [1, 2]) {
      const appointmentTimeStamp = Date.now() + hour;
      const visit = { ...place, locationName: `Visit ${hour}`, appointmentTimeStamp, pinExpired: '' };
      const userPlanVisitOid = await sql.insert('user_plan_visit', visit);
      await sql.insert('geo_location', { ...fence, userPlanVisitOid });
    }
    told = [];
    // Starts reading the tables when the event arrives, so an event sent before the rows were
    // saved would show the old radii.
    TestBed.inject(EventsService).subscribe('user:geoLocationUpdate', () => told.push(radii()));

    const fixture = TestBed.createComponent(GeoCacheComponent);
    page = fixture.nativeElement as HTMLElement;
    fixture.autoDetectChanges();
    // The list is filled asynchronously, so this waits for the last visit to get its button.
    await vi.waitFor(() => expect(pencil('Visit 2')).toBeDefined());
  });

  // Waits for the three boxes, latitude, longitude and radius, to be filled before it overwrites
  // the third.
  async function enterRadius(place: string, text: string) {
    pencil(place)!.click();
    await vi.waitFor(() => expect(boxes().map((box) => box.value)).toEqual(['40', '-74', '100']));
    const radius = boxes()[2]!;
    radius.value = text;
    // Setting the value from code fires no event, so the form learns of the new text only through
    // this one.
    radius.dispatchEvent(new Event('input', { bubbles: true }));
    page.querySelector('form')!.requestSubmit();
  }

  // Editing the place or Visit 1 changes the same pair of rows, whereas Visit 2 changes its own
  // row alone.
  it.each([
    ['North Campus', [[250], [250, 100]]],
    ['Visit 1', [[250], [250, 100]]],
    ['Visit 2', [[100], [100, 250]]],
  ])('changes %s and the linked row of the same place, then has the fences reloaded', async (place, changed) => {
    await enterRadius(place, '250');
    await vi.waitFor(() => expect(told).toHaveLength(1));
    expect(await told[0]).toEqual(changed);
    await vi.waitFor(() => expect(boxes()).toEqual([]));
  });

  it('asks for a number, and saves nothing without one', async () => {
    await enterRadius('North Campus', '');
    await vi.waitFor(() => expect(page.querySelector('.error-text')?.textContent).toBe('Enter a number.'));
    // Neither table may change, and without a change no event may ask for the fences to be
    // reloaded.
    expect(await radii()).toEqual([[100], [100, 100]]);
    expect(told).toEqual([]);
  });
});
