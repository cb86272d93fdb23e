/*
 * Checks what BadgeViewer shows for a stored visit: the PIN page, the badge's PDF, or a message
 * that explains why there is neither. The stubs for files, alerts and the PIN page add an entry to
 * `steps`, so comparing the whole list also proves that none of the others was shown. Two flags
 * decide whether location services are on and whether the phone counts as near.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { DocumentProvider } from '../../documents/document-provider';
import { CommonProvider } from '../../session/common-provider';
import { GeofenceProvider } from '../places/geofence-provider';
import { BadgingDao } from '../stored/badging-dao';
import { PlannedVisitRecord } from '../stored/tables';
import { todayCard } from '../today-card';
import { BadgeViewer } from './badge-viewer';

describe('BadgeViewer', () => {
  let steps: unknown[];
  let isHere: boolean;
  let isLocationOn: boolean;
  const step = (name: unknown) => Promise.resolve(void steps.push(name));

  beforeEach(() => {
    steps = [];
    isHere = true;
    isLocationOn = true;
    const files = {
      // The iPhone has moved the app's files since the badge was stored.
      badgePath: ({ badgeNumber }: PlannedVisitRecord) => Promise.resolve(`/moved/${badgeNumber}.pdf`),
      openFile: (path: string) => step(path),
    };
    const ui = {
      whileLoading: (work: () => unknown) => work(),
      showConfirmAlert: ({ message }: AlertOptions) => step(message),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: BadgingDao, useValue: { getPlanAVisitById: () => Promise.resolve([{}]) } },
        { provide: DocumentProvider, useValue: files },
        {
          provide: GeofenceProvider,
          useValue: {
            // Read at each call, so a test can set the flag after the setup.
            isAt: () => isHere,
            preciseLocationHint: ' Be precise.',
            whenLocated: () => Promise.resolve(),
            isLocationOn: () => Promise.resolve(isLocationOn),
          },
        },
        { provide: CommonProvider, useValue: { badgeDeniedAlert: step } },
        { provide: Modals, useValue: { open: () => step('PIN page') } },
        { provide: UiHelperService, useValue: ui },
      ],
    });
  });

  // By default, a badge that is not denied and has no checkpoint; `row` overrides single fields.
  const card = (row: Partial<PlannedVisitRecord>) =>
    todayCard({
      dateOfVisit: '2024-03-05',
      timeOfVisit: '14:07',
      generatedBadgeSrcPath: '/old/B1.pdf',
      badgeNumber: 'B1',
      locationName: 'North <b>Campus</b>',
      badgingType: 'badge',
      badgeStatus: 1,
      ...row,
    } as PlannedVisitRecord);

  // The denied row is also a PIN, which shows that the denial is checked before the PIN page
  // opens. '/moved/B1.pdf' rather than '/old/B1.pdf' shows that the path is looked up again on
  // opening.
  it.each<[string, Partial<PlannedVisitRecord>, string, boolean]>([
    ['a PIN', { badgingType: 'pin' }, 'PIN page', true],
    ['a badge behind a checkpoint', { checkpointStatus: 1 }, 'PIN page', true],
    ['a badge', {}, '/moved/B1.pdf', true],
    ['a denied visit', { badgingType: 'pin', badgeStatus: 0, badgeFailedMessage: 'Denied' }, 'Denied', false],
  ])('opens the right page or message for %s', async (_, row, shown, isShown) => {
    expect(await TestBed.inject(BadgeViewer).viewDynamicPin(card(row))).toBe(isShown);
    expect(steps).toEqual([shown]);
  });

  // The angle brackets in the facility's name arrive as character references, because `markup`
  // escapes inserted values. The hint is added after that, unchanged.
  const far =
    'Digital badges are accessible only while within proximity of the healthcare facility. You are still signed in as a visitor with North &#60;b&#62;Campus&#60;/b&#62;. Be precise.';
  const off = 'Please enable location service in your device to proceed further';
  // In the second row the phone would count as near, yet the location message wins, because
  // `isLocationOn` is checked before the fence.
  it.each([
    ['far from the facility', false, true, far],
    ['without location services', true, false, off],
  ])('explains why it does not show a badge %s', async (_, here, isOn, shown) => {
    isHere = here;
    isLocationOn = isOn;
    await TestBed.inject(BadgeViewer).viewDynamicPin(card({}));
    expect(steps).toEqual([shown]);
  });
});
