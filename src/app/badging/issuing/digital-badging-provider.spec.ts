/*
 * Checks which interval a visit falls into, and what the user reads and can answer in each alert.
 * The alerts are real Ionic elements in the page, while the location status and the geofence hint
 * are replaced. Where a method returns a promise, it is called first, then the helper reads and
 * closes the alert, and only then is the promise awaited. Awaiting it earlier would block, since
 * it settles when the alert is answered.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { BackgroundPosition } from '../../platform/background-position';
import { GeofenceProvider } from '../places/geofence-provider';
import { DigitalBadgingProvider } from './digital-badging-provider';

describe('DigitalBadgingProvider', () => {
  const status = vi.fn();
  let badging: DigitalBadgingProvider;

  beforeEach(() => {
    // The HTML setting makes Ionic render messages as markup, so a location name that isn't
    // escaped would change the text that is read back.
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, innerHTMLTemplatesEnabled: true }),
        { provide: BackgroundPosition, useValue: { status } },
        { provide: GeofenceProvider, useValue: { preciseLocationHint: ' Be precise.' } },
      ],
    });
    badging = TestBed.inject(DigitalBadgingProvider);
  });

  /** Reads the alert, closes it by one of its buttons, and returns what it said. */
  async function answerAlert(button: string) {
    const alert = await vi.waitFor(() => {
      // Ionic keeps this class on an alert until it is presented, so the alert is not read too
      // early.
      const shown = document.querySelector('ion-alert:not(.overlay-hidden)');
      expect(shown).not.toBeNull();
      return shown as HTMLIonAlertElement;
    });
    const texts = (selector: string) => [...alert.querySelectorAll(selector)].map((part) => part.textContent);
    // Empty parts are dropped, so an alert without a header yields just its message and its
    // buttons.
    const said = [...texts('h2, h3, .alert-message').filter(Boolean), texts('button').join('/')];
    const { backdropDismiss } = alert;
    // The label must match exactly. With a wrong one nothing is clicked, and the wait below fails.
    [...alert.querySelectorAll('button')].find(({ textContent }) => textContent === button)?.click();
    // An alert left in the page would be found by the next call.
    await vi.waitFor(() => expect(document.querySelector('ion-alert')).toBeNull());
    return { said, backdropDismiss };
  }

  // Each limit belongs to the nearer interval: 21:00 on the next day is 36 * 60 = 2160 minutes
  // away and still within 36 hours, while 21:01 is 2161 minutes away and beyond.
  it.each([
    ['2024-07-01', '09:01', 'withinHalfAnHour'],
    ['2024-07-01', '09:30', 'withinHalfAnHour'],
    ['2024-07-01', '09:31', 'within36Hours'],
    ['2024-07-02', '21:00', 'within36Hours'],
    ['2024-07-02', '21:01', 'beyond36Hours'],
  ])('at 9:00 classifies a visit on %s at %s as %s', (dateOfVisit, timeOfVisit, window) => {
    // New York is four hours behind UTC in July, so it is 9:00:59 there. The seconds must not
    // count: 9:01 is one second away but a full minute ahead, and 9:31 is 31 minutes ahead, not
    // 30.
    vi.useFakeTimers({ now: Date.parse('2024-07-01T13:00:59Z') });
    expect(badging.selectInterval({ dateOfVisit, timeOfVisit, timezone: 'America/New_York' })).toBe(window);
  });

  it.each(['09:00', '08:59', ''])('at 9:00 refuses a visit at "%s"', async (timeOfVisit) => {
    // Only the date is faked, because the alert needs working timers to appear and close.
    vi.useFakeTimers({ now: Date.parse('2024-07-01T13:00:59Z'), toFake: ['Date'] });
    const visit = { dateOfVisit: '2024-07-01', timeOfVisit, timezone: 'America/New_York' };
    expect(badging.selectInterval(visit)).toBeUndefined();
    const { said } = await answerAlert('Ok');
    expect(said).toEqual(['Visit Time Invalid', 'Scheduled visit time cannot be in the past.', 'Ok']);
  });

  it.each([
    ['Yes', 'badge'],
    ['No', 'pin'],
  ])('asks about a digital badge, and returns "%s" as: %s', async (button, kind) => {
    const answer = badging.showBelowHalfAnHourModal();
    expect(await answerAlert(button)).toEqual({
      said: ['Digital Badge', 'Would you like to generate a digital badge?', 'No/Yes'],
      backdropDismiss: false,
    });
    expect(await answer).toBe(kind);
  });

  it.each([
    ['Yes', true],
    ['No', false],
  ])('asks about a reminder, and returns "%s" as: %s', async (button, isWanted) => {
    const answer = badging.showAAbove36HourModal();
    expect(await answerAlert(button)).toEqual({
      said: ['Your planned visit has been saved. Would you like a reminder 24 hours prior to the visit?', 'No/Yes'],
      backdropDismiss: false,
    });
    expect(await answer).toBe(isWanted);
  });

  // The tags and the ampersand must be readable as text, which shows that the name was escaped.
  // The hint brings its own leading space, as it is appended without one.
  const digital = [
    'Digital Badge',
    "The digital badge will be available when you arrive at St. Mary's <b>A&E</b>. Have your phone on you with location services enabled. Be precise.",
    'Ok',
  ];
  const printed = [
    'Printed Badge',
    'The Pin is available within 30 minutes of your planned visit. Have your phone on you with location services enabled.',
    'Ok',
  ];
  const unlocated = [
    'Alert',
    'Your planned visit has been saved. Have your phone on you with location service enabled to complete the badging process.',
    'Ok',
  ];
  // The doubled apostrophe must come out as a single one in the message.
  const location = "St. Mary''s <b>A&E</b>";

  // The text 'false' counts as no digital badge, although it is a truthy string. A status that
  // can't be read is treated like location services that are off.
  it.each([
    ['on', true, () => Promise.resolve({ locationServicesEnabled: true }), digital],
    ['on', 'false', () => Promise.resolve({ locationServicesEnabled: true }), printed],
    ['off', true, () => Promise.resolve({ locationServicesEnabled: false }), unlocated],
    ['unknown', true, () => Promise.reject(new Error('No status')), unlocated],
  ])('explains the badge with location services %s, digital badging %s', async (_, digitalBadging, answer, message) => {
    // The table holds functions, so that the rejected promise is created only when the provider
    // asks and can handle it.
    status.mockImplementation(answer);
    const read = badging.showAboveHalfAnHourModalFromVisit(digitalBadging, location);
    expect(await answerAlert('Ok')).toEqual({ said: message, backdropDismiss: false });
    await read;
  });

  it.each([
    ['true', digital],
    [false, printed],
  ])('can ignore location services, with digital badging %s', async (digitalBadging, message) => {
    // A failing status would lead to the message about the saved visit if this method asked for
    // it.
    status.mockRejectedValue(new Error('No status'));
    const read = badging.showAboveHalfAnHourModal(digitalBadging, location);
    expect((await answerAlert('Ok')).said).toEqual(message);
    await read;
  });
});
