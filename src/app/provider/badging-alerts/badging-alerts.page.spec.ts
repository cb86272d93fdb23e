/*
 * Runs the alerts page with its real `AlertSubscriptions`, login profile and `CommonProvider`,
 * while the server, the storage and the dialogs are faked. `answers` decides what the server
 * replies, and `steps` gathers posted requests and shown messages in one list, so that a test can
 * check their order too. A test changes `answers` before it calls `open`, because the page loads
 * its switches as soon as it is entered. After that it taps switches by their labels and compares
 * the ones that are on with `steps` and with the record left in `CommonProvider`.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Questions } from '../../core/ui/overlays/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CommonProvider } from '../../session/common-provider';
import { Checkpoint } from '../checkpoint/checkpoint';
import { LocationPicker } from '../location-picker/location-picker';
import { BadgingAlertsPage } from './badging-alerts.page';

/**
 * Has both `defaultLocationOid` and `locationId`. Without either of them the page would ask for a
 * location instead of loading.
 */
const sam: Partial<UserProfile> = {
  userId: 's@n.example',
  buyerOid: 'BUY1',
  customerOid: 'CUS1',
  defaultLocationOid: 'LOC1',
  locationId: 'North Campus',
};
/**
 * The code is part of the message, so a test can tell which refusal was shown: '7' gives "Refused
 * for 7".
 */
const refused = (errorCode: string) =>
  ({ end: 'refused', failure: { errorCode, longMessage: `Refused for ${errorCode}`, shortMessage: '' } }) as const;
/**
 * The one choice that the server has stored at the start. A change to BREJT therefore carries SUB1
 * from the first tap, while BPPWW has no id until it has been saved once.
 */
const subscribed = { subscription: true, eventName: 'BREJT', id: 'SUB1' };

describe('the alerts', () => {
  /** The answers, by the last part of the address. */
  let answers: Record<string, CallResult<unknown>>;
  // Bodies of POST requests and texts of messages, in the order in which they happened.
  let steps: unknown[];
  let isConfirmed: boolean;

  beforeEach(() => {
    steps = [];
    isConfirmed = true;
    answers = {
      getBuyerSubscription: { end: 'answered', value: { enableAlert: true, BuyerSubscriptionList: [subscribed] } },
      active: { end: 'answered', value: { declarationEnabled: true } },
    };
    // The last part of the address picks the answer. An address without an entry in `answers` gets
    // a list with the id SUB2, so saving succeeds unless a test says otherwise.
    const call = ({ url, reqType }: HttpServiceConfig, request: object) => {
      if (reqType === 'post') steps.push(request);
      return Promise.resolve(answers[url.split('/').at(-1)!] ?? { end: 'answered', value: [{ id: 'SUB2' }] });
    };
    const say = (message: string) => void steps.push(message);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/alerts'),
        { provide: Arrivals, useValue: { url: signal('/alerts') } },
        { provide: HttpService, useValue: { call } },
        { provide: StorageService, useValue: { setItem: (_: string, profile: object) => Promise.resolve(profile) } },
        { provide: Checkpoint, useValue: { refreshStatus: () => Promise.resolve(undefined) } },
        { provide: LocationPicker, useValue: { askForDefault: () => Promise.resolve(say('Where do you work?')) } },
        { provide: Questions, useValue: { ask: () => Promise.resolve(isConfirmed) } },
        { provide: UiHelperService, useValue: { showAlert: say, showDone: say } },
      ],
    });
  });

  // The profile must be set before the component exists, as the page reads it on entry to choose
  // between loading and asking for a location.
  async function open(profile = sam) {
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    const fixture = TestBed.createComponent(BadgingAlertsPage);
    fixture.autoDetectChanges();
    const element = fixture.nativeElement as HTMLElement;
    // The timeout lets promise callbacks that are already waiting run first; `whenStable` then
    // waits for the rendering that they cause.
    const settled = () => new Promise((resolve) => setTimeout(resolve)).then(() => fixture.whenStable());
    // Either switches or the empty state end the wait, so a failed load doesn't run into a
    // timeout. The extra `settled` gives the page time to show the events that depend on the
    // location, which it finds out without holding up the switches.
    await vi.waitFor(() => expect(element.querySelector('ion-toggle, app-empty-state')).not.toBeNull());
    await settled();
    const toggles = () => [...element.querySelectorAll('ion-toggle')];
    const tap = async (name: string) => {
      toggles()
        .find(({ textContent }) => textContent.trim() === name)!
        .click();
      await settled();
    };
    // `flatMap` drops the empty arrays of switches that are off, which leaves only the labels of
    // those that are on.
    const on = () => toggles().flatMap(({ checked, textContent }) => (checked ? textContent.trim() : []));
    return { element, tap, on, names: () => toggles().map(({ textContent }) => textContent.trim()) };
  }
  const recorded = () => TestBed.inject(CommonProvider).getProviderEnableAlert();

  it("show the events of the user's location, switched as the server has stored them", async () => {
    const { names, on } = await open();
    // "Declaration Failures" is there because the `active` answer enables it. The faked checkpoint
    // status is undefined, so the checkpoint event stays hidden.
    expect(names()).toEqual(['Enable Alerts', 'Printed with Warning', 'Rejected', 'Declaration Failures']);
    expect(on()).toEqual(['Enable Alerts', 'Rejected']);
    expect(recorded()).toMatchObject({ enableAlerts: true, rejected: true, printedWithWarning: false });
  });

  it('save each event separately, with the id that the server gave it', async () => {
    const { tap } = await open();
    await tap('Printed with Warning');
    // Turns the same event off again. This request must carry SUB2, the id from the reply to the
    // first one.
    await tap('Printed with Warning');
    await tap('Rejected');
    const saved = (eventName: string, subscription: boolean, id?: string) => ({
      BuyerSubscription: [
        {
          subscription,
          eventName,
          email: 's@n.example',
          parentOid: 'BUY1',
          customerOid: 'CUS1',
          mailFrequency: 'realTime',
          ...(id && { id }),
        },
      ],
      parentOid: 'BUY1',
    });
    expect(steps).toEqual([
      saved('BPPWW', true),
      'Event Saved',
      saved('BPPWW', false, 'SUB2'),
      'Event Saved',
      saved('BREJT', false, 'SUB1'),
      'Event Saved',
    ]);
    expect(recorded()).toMatchObject({ enableAlerts: true, rejected: false });
  });

  it.each<[string, CallResult<unknown>, unknown[]]>([
    ['refused', refused('7'), ['Refused for 7']],
    ['lost', { end: 'reported' }, []],
  ])('turn a switch back if its change was %s', async (_, answer, said) => {
    // Covers both kinds of saving, since the main switch and the event switches post to different
    // addresses.
    answers['saveBuyerSubscription'] = answers['enableAlertForBuyer'] = answer;
    const { tap, on } = await open();
    await tap('Rejected');
    await tap('Printed with Warning');
    // "Rejected" was on and goes back to on; "Printed with Warning" was off and goes back to off.
    // A refusal is explained once for each tap, hence `said` twice, while a lost answer adds no
    // message here.
    expect([on(), steps.filter((step) => typeof step === 'string')]).toEqual([
      ['Enable Alerts', 'Rejected'],
      [...said, ...said],
    ]);
    // The main switch returns to on as well, yet the record says off.
    await tap('Enable Alerts');
    expect(on()).toEqual(['Enable Alerts', 'Rejected']);
    // The user can still leave the page.
    expect(recorded()?.enableAlerts).toBe(false);
  });

  it('send no change that the user does not confirm', async () => {
    // Only turning an event on asks for confirmation, so the test taps one that is off.
    isConfirmed = false;
    const { tap, on } = await open();
    await tap('Printed with Warning');
    expect([on(), steps]).toEqual([['Enable Alerts', 'Rejected'], []]);
  });

  it('need a default location', async () => {
    answers['saveBuyerSubscription'] = refused('5007');
    const { tap, on } = await open();
    await tap('Rejected');
    // For this refusal the switch ends up off, unlike after other failures to turn something off,
    // and the picker opens.
    expect([on(), steps.at(-1)]).toEqual([['Enable Alerts'], 'Where do you work?']);
    expect(TestBed.inject(LoginProfileService).getLoginUserProfile()).toMatchObject({ defaultLocationOid: '' });

    // Forgets the earlier request, so that only the two taps on the main switch are compared.
    steps = [];
    await tap('Enable Alerts');
    await tap('Enable Alerts');
    // Turning the alerts off is sent although there is no location. Turning them on again stops
    // before any request and opens the picker, so `steps` has one request and one message.
    expect([on(), steps]).toEqual([[], [{ buyerOid: 'BUY1', enableAlert: false }, 'Where do you work?']]);
  });

  it('show no switches if they fail to load', async () => {
    answers['getBuyerSubscription'] = { end: 'offline' };
    const { element, names } = await open();
    expect([names(), element.querySelector('app-empty-state p')!.textContent]).toEqual([
      [],
      'Please reload to see the Alerts',
    ]);
  });
});
