/*
 * Opens the real picker in a real modal and works it through the page's elements, with the server
 * and the storage replaced. Each test queues the lists that the server will return and ends the
 * save requests by hand, which lets it check the states in between. The results are then read from
 * the modal's promise, from the object passed in and from the user's profile.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { CallEnd, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { StorageService } from '../../core/storage/storage.service';
import { Modals } from '../../core/ui/overlays/modals';
import { BadgingLocation, defaultLocation } from './badging-location';

const north = { oid: 'LOC1', id: 'North Campus', name: 'North' };
const surgery = { oid: 'LOC2', id: 'Surgery Center', name: 'Surgery' };
const harbor = { oid: 'LOC3', id: 'Harbor Clinic', name: 'Harbor' };
/**
 * Matches the extra row that the picker builds itself for a filter, with an empty oid.
 */
const all = { oid: '', id: 'All Locations', name: 'All Locations' };
/**
 * The profile fields that correspond to the north location.
 */
const known = { defaultLocationOid: 'LOC1', locationId: 'North Campus', locationName: 'North' };

describe('the location picker', () => {
  // Answers for loading the locations, used up one per load. A test that loads again needs a
  // second entry.
  let lists: unknown[];
  /** The requests to save a location. The test ends each of them. */
  let saves: { request: object; end: (how: CallEnd) => void }[];
  let stored: unknown;

  // Loading the component beforehand keeps the first import out of the time that a test waits for
  // the modal.
  beforeAll(async () => void (await import('./badging-history-filter.component')));
  beforeEach(async () => {
    lists = [[north, surgery, harbor]];
    saves = [];
    const answerTo = () => Promise.resolve(lists.shift());
    // The promise stays pending until a test calls end, so the picker remains in its saving state
    // for as long as needed.
    const invokeService = (_: object, request: object) => new Promise((end) => saves.push({ request, end }));
    // Records what was last written, so that it can be compared with the profile in memory.
    const setItem = (_: string, profile: unknown) => Promise.resolve((stored = profile));
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        { provide: HttpService, useValue: { answerTo, invokeService } },
        { provide: StorageService, useValue: { setItem } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: () => undefined } },
      ],
    });
    await profiles().setUserProfileStorage({ userId: 'sam', ...known });
  });
  // A modal left open would be found first by the helpers of the next test, so each test has to
  // close its own.
  afterEach(() => expect(document.querySelectorAll('ion-modal')).toHaveLength(0));

  const profiles = () => TestBed.inject(LoginProfileService);
  const modal = () => document.querySelector('ion-modal')!;
  const rows = () => [...modal().querySelectorAll<HTMLButtonElement>('[role=radio]')];
  const texts = () => rows().map((row) => row.textContent.trim());
  const marked = () => modal().querySelector('[aria-checked=true]')?.textContent.trim();
  const pick = ({ id }: BadgingLocation) => rows()[texts().indexOf(id)]!.click();
  // A button without text is treated as the close button.
  const tap = (name: string) =>
    [...modal().querySelectorAll('ion-button')]
      .find((button) => (button.textContent.trim() || 'Close') === name)!
      .click();
  // Waits a few frames so that signals and the modal have been rendered before the page is read.
  const settled = async () => {
    for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame);
  };

  async function open(inputs: { selectedBadgingLocation: BadgingLocation; isFor?: 'filter' }) {
    const page = () => import('./badging-history-filter.component').then((m) => m.BadgingHistoryFilterComponent);
    const closed = TestBed.inject(Modals).open(page, { customerOid: 'CUS1', buyerOid: 'BUY1', ...inputs });
    await vi.waitFor(() => expect(document.querySelector('ion-modal.show-modal')).toBeTruthy());
    await settled();
    return { closed };
  }

  it('keeps the former default until another one is saved', async () => {
    // A copy, because the picker writes the choice into the object it is given and the constant
    // must stay intact.
    const selectedBadgingLocation = { ...north };
    const { closed } = await open({ selectedBadgingLocation });
    expect(texts()).toEqual(['North Campus', 'Surgery Center', 'Harbor Clinic']);
    pick(surgery);
    // This pick and the next come while the first save is pending, so they are ignored and only
    // the request for LOC2 goes out.
    pick(surgery);
    pick(harbor);
    await settled();
    expect(saves.map(({ request }) => request)).toEqual([{ locationOid: 'LOC2', buyerOid: 'BUY1' }]);
    expect(modal().querySelector('[aria-busy=true]')!.textContent.trim()).toBe('Surgery Center');
    // Any end other than 'answered' counts as not saved. The mark, the caller's object and the
    // stored profile stay the same and the modal remains open.
    saves[0]!.end('reported');
    await settled();
    expect([marked(), selectedBadgingLocation, stored]).toEqual(['North Campus', north, { userId: 'sam', ...known }]);

    pick(harbor);
    // The request exists as soon as the row is clicked, since the picker reaches the service
    // before its first wait. No pause is needed in between.
    saves[1]!.end('answered');
    expect(await closed).toEqual(harbor);
    expect(selectedBadgingLocation).toEqual(harbor);
    expect(defaultLocation(profiles().getLoginUserProfile())).toEqual(harbor);
    expect(stored).toEqual(profiles().getLoginUserProfile());
  });

  it('keeps a location that the server accepts after the picker has closed', async () => {
    const { closed } = await open({ selectedBadgingLocation: { ...north } });
    pick(surgery);
    tap('Close');
    expect(await closed).toBeUndefined();
    // The modal has already resolved with undefined, yet the accepted save still has to reach the
    // profile.
    saves[0]!.end('answered');
    await vi.waitFor(() => expect(defaultLocation(profiles().getLoginUserProfile())).toEqual(surgery));
  });

  it('returns the choice without saving it when used for a filter', async () => {
    // The empty oid equals that of the extra row, which is why 'All Locations' is marked at first.
    const selectedBadgingLocation = { oid: '', id: '', name: '' };
    let { closed } = await open({ isFor: 'filter', selectedBadgingLocation });
    expect([texts()[0], marked()]).toEqual(['All Locations', 'All Locations']);
    pick(surgery);
    expect([await closed, selectedBadgingLocation]).toEqual([surgery, surgery]);

    // The first opening used up the only list, so the second one needs its own. The object now
    // holds the surgery location from the first choice, which is then marked.
    lists = [[surgery]];
    ({ closed } = await open({ isFor: 'filter', selectedBadgingLocation }));
    expect(marked()).toBe('Surgery Center');
    pick(all);
    expect(await closed).toEqual(all);
    expect(saves).toEqual([]);
  });

  it('can reload a list that failed, and says if there are no locations', async () => {
    // An undefined answer stands for a failed load and brings up the reload button. The second
    // answer is not a list and is shown as having no records.
    lists = [undefined, { Status: 'Ok' }];
    const { closed } = await open({ selectedBadgingLocation: { ...north } });
    tap('Reload');
    await settled();
    expect(modal().querySelector('[role=status]')!.textContent.trim()).toBe('No Records Found.');
    tap('Close');
    await closed;
  });
});
