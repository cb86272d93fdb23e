/*
 * Opens real message modals through `Messages`, taps their controls in the DOM, and checks the
 * text, the result and the page that follows. The fakes for navigation, storage and the browser
 * write to `steps`, so the order of storing and opening is checked as well. `AfterPaymentService`
 * and the profile are real, which makes these tests cover the choice of the next page too. Each
 * test has to close its modal, since the check after each test fails if one is left in the
 * document.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { environment } from '../../../environments/environment';
import { ExternalBrowserService } from '../../core/device/external-browser.service';
import { MessageCode, messageModal, MessageParameters, Messages } from '../../core/messages/messages';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { UserProfile } from '../../core/profile/user-profile';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { Device } from '../../platform/device';
import { CourseLaunchService } from '../purchase/course-launch.service';
import { PricingService } from '../purchase/pricing.service';
import { TrainingCourse } from '../purchase/training-course';

const course = { name: 'HIPAA Training', featureOid: '1', expiryDays: 30 } as TrainingCourse;
/**
 * The `&` and the tags show whether a message treats these values as plain text or as HTML.
 */
const check = { customerName: 'Lake & Sons', content: 'All <b>met</b>', repOid: '41' };

describe('the message modal', () => {
  let steps: string[];
  // The outcomes of the coming course launches. Each launch takes the first one off the list.
  let launches: string[];

  // Loads the modal's code once, before any test waits for a modal to appear. `void` drops the
  // result, because Vitest would run a function returned from here as a cleanup, and a component
  // class is a function.
  beforeAll(async () => void (await messageModal()));
  beforeEach(() => {
    steps = [];
    launches = [];
    // Joins direction, address and records into one line. Without records the third part is left
    // out, as in 'root /supplier-menu/accounts'.
    const open = (url: string, records?: object, how = 'forward') =>
      steps.push([how, url, ...(records ? [JSON.stringify(records)] : [])].join(' '));
    // Logs the profile without `userId`, so that the expected lines name only what a test is
    // about, but returns it whole as the stored value.
    const setItem = (_: string, { userId, ...changed }: Partial<UserProfile>) => {
      steps.push(`stored ${JSON.stringify(changed)}`);
      return Promise.resolve({ userId, ...changed });
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        { provide: Arrivals, useValue: { open } },
        { provide: StorageService, useValue: { setItem } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: (url: string) => steps.push(url) } },
        { provide: CourseLaunchService, useValue: { launch: () => Promise.resolve(launches.shift()) } },
      ],
    });
  });
  // Without a `userId`, `goOn` returns at once and no page would open.
  beforeEach(() => TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann' }));
  afterEach(() => expect(document.querySelectorAll('ion-modal')).toHaveLength(0));

  const modal = () => document.querySelector('ion-modal:not(.overlay-hidden)')!;
  // Collapses line breaks and indentation from the templates, so that an expected text may span
  // several elements.
  const text = () => modal().textContent.replace(/\s+/g, ' ');
  // Clicks the first control whose text is one of `names`. A control without text, such as one
  // with just an icon, counts as 'Close'. If none matches, the test fails here.
  const tap = (...names: string[]) => {
    const controls = [...modal().querySelectorAll<HTMLElement>('button, ion-button')];
    const name = (control: HTMLElement) => control.textContent.trim() || 'Close';
    controls.find((control) => names.includes(name(control)))!.click();
  };

  async function open(code: MessageCode, parameters?: MessageParameters) {
    const closed = TestBed.inject(Messages).openMessage(code, parameters);
    // Before Ionic has shown the modal there may be nothing to tap or read.
    await vi.waitFor(() => expect(document.querySelector('ion-modal.show-modal')).toBeTruthy());
    // Wrapped in an object on purpose: an async function that returned the promise itself would
    // settle only when the modal closes, and the test could never tap anything.
    return { closed };
  }

  // The same message can end in different ways: for 5142 the link returns the code and the
  // `repOid` of the parameters, while 'Ok' returns nothing.
  it.each<[MessageCode, string, MessageParameters | undefined, unknown]>([
    ['SSOP_002', 'Close', undefined, undefined],
    ['SSOP_004', 'Forgot Password', undefined, { goto: 'fp' }],
    ['5142', 'Click here', { message: check }, { errorCode: '5142', repOid: '41' }],
    ['5142', 'Ok', { message: check }, undefined],
    ['BLOCKED_REP', 'Ok', { blockedMessage: 'No' }, { goto: 'logout' }],
    ['SYSTEM_MESSAGES', 'Continue', undefined, { goto: 'smessage', hideSysMessage: false }],
  ])('%s closes after a tap on "%s"', async (code, name, parameters, result) => {
    const { closed } = await open(code, parameters);
    tap(name);
    expect(await closed).toEqual(result);
  });

  it('returns that a notice should not be shown again', async () => {
    const { closed } = await open('SYSTEM_MESSAGES');
    modal().querySelector('ion-toggle')!.click();
    tap('Continue');
    expect(await closed).toEqual({ goto: 'smessage', hideSysMessage: true });
  });

  it('opens a link in a notice outside the app, and stays open', async () => {
    const message = '<p><a href="https://x.example/news"><b>News</b></a></p>';
    const { closed } = await open('SYSTEM_MESSAGES', { sysMessage: { userTypeCode: 'MVREP', title: '', message } });
    // The click lands on the `b` inside the link, so the modal has to find the link around the
    // element that was tapped.
    modal().querySelector('b')!.click();
    expect(steps).toEqual(['https://x.example/news']);
    // This tap also proves that the modal stayed open, as it needs a visible control.
    tap('Continue');
    await closed;
  });

  it.each([
    ['ios', environment.iosAppStoreLink],
    ['android', environment.androidAppStoreLink],
  ])('leads to the store of the phone for an update: %s', async (os, store) => {
    Object.assign(TestBed.inject(Device), { os });
    const { closed } = await open('FORCE_UPDATE');
    tap('Tap to update');
    // The test dismisses this modal itself, so that `closed` resolves and nothing is left in the
    // document.
    await document.querySelector('ion-modal')!.dismiss();
    await closed;
    expect(steps).toEqual([store]);
  });

  // The denial and the compliance text keep their tags as visible characters, while
  // `documentError` is rendered as HTML. Without a `documentError` a standard sentence appears,
  // and a notice whose message is the text 'null' shows just its title.
  it.each<[MessageCode, MessageParameters, string]>([
    ['BADGE_DENIED_MESSGAE', { badgeDeniedMessage: 'Photo < 1 year & <b>clear</b>' }, 'Photo < 1 year & <b>clear</b>'],
    ['COMPLIANCE_STATUS_SUCCESS_MESSAGE', { message: check }, 'Message: All <b>met</b> *This is'],
    ['5132', { message: check }, 'fee for Lake & Sons Credentialing Program.'],
    ['CM_7039', { message: { ...check, documentError: '<i onclick="alert()">Flu shot</i>' } }, 'Flu shot'],
    ['CM_7039', { message: check }, 'Some of your required documents have not been verified yet.'],
    ['SYSTEM_MESSAGES', { sysMessage: { userTypeCode: '', title: 'News', message: 'null' } }, 'NewsDo not show'],
  ])('%s shows %j', async (code, parameters, part) => {
    const { closed } = await open(code, parameters);
    expect(text()).toContain(part);
    // The `onclick` in `documentError` must not reach the DOM, though its text does.
    expect(modal().querySelector('[onclick]')).toBeNull();
    tap('Ok', 'Continue');
    await closed;
  });

  it.each<[MessageCode, string, MessageParameters]>([
    ['BLOCKED_REP', 'warning', { blockedMessage: 'No' }],
    ['BADGE_DENIED_MESSGAE', 'warning', { badgeDeniedMessage: 'No' }],
    ['5096', 'warning', { message: check }],
    ['5142', 'warning', { message: check }],
    ['COMPLIANCE_STATUS_SUCCESS_MESSAGE', 'checkmark', { message: check }],
  ])('%s has the icon "%s"', async (code, sign, parameters) => {
    const { closed } = await open(code, parameters);
    // Read before the tap, because closing removes the modal. The set allows a repeated icon but
    // neither a different one nor none.
    const signs = [...modal().querySelectorAll<HTMLIonIconElement>('.message ion-icon')].map(({ name }) => name);
    tap('Ok');
    await closed;
    expect(new Set(signs)).toEqual(new Set([sign]));
  });

  // For an unpaid user the payment is stored before the page opens. A paid user leaves the
  // `switch` without a return and gets the accounts page with `refreshPage`, as does a code
  // without a case of its own.
  it.each<[MessageCode, Partial<UserProfile>, string[]]>([
    ['NEW_PRICING_PAYMENT_SUCCESS', {}, ['stored {"paidUser":true}', 'root /supplier-menu/accounts']],
    ['NEW_PRICING_PAYMENT_SUCCESS', { paidUser: true }, ['root /supplier-menu/accounts {"refreshPage":true}']],
    ['REGISTRATION_COMPLETED', {}, ['root /supplier-menu/accounts {"refreshPage":true}']],
    ['MANAGE_PACKAGE_PAYMENT_SUCCESS', {}, ['forward /package-management']],
    [
      'MYCREDENTIALINGSERVICE_PAYMENT_SUCCESS',
      {},
      ['forward /supplier-menu/my-credentialing-service {"isFromFab":true}'],
    ],
    [
      'RRP_INCREMENTAL_PAYMENT_SUCCESS',
      { nonTraditionalUser: true },
      [
        'stored {"nonTraditionalUser":false}',
        'forward /registration-user-relationship ' +
          '{"isFromBillingInfoPage":true,"currentSectionIndex":3,"isIncrementalPaymentCompleted":true}',
      ],
    ],
  ])('%s opens the next page only once for %j', async (code, profile, expected) => {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', ...profile });
    const { closed } = await open(code, { title: 'Payment Received', message: 'Thank you' });
    tap('Ok', 'Continue');
    // The second tap comes before the modal has gone, like a double tap. It must add nothing to
    // `steps`.
    tap('Ok', 'Continue');
    expect(await closed).toEqual({ goto: 'account' });
    expect(steps).toEqual(expected);
  });

  it('opens no page after the session has ended', async () => {
    const { closed } = await open('NEW_PRICING_PAYMENT_SUCCESS');
    // The session ends while the message is open. The modal still closes, but `goOn` finds no
    // `userId`.
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    tap('Ok');
    await closed;
    expect(steps).toEqual([]);
  });

  describe('after a course was bought', () => {
    // Has to run before `open`, as the modal takes the course from `PricingService`.
    const bought = (more: Partial<TrainingCourse>) => {
      TestBed.inject(PricingService).selectedCourse = { ...course, ...more };
    };
    const list = ['forward /supplier-menu/courses-list {"isFromFab":true}'];

    it.each([
      [1, 'you will have 1 day to'],
      [30, 'you will have 30 days to'],
    ])('shows how many days the user has to take it: %i', async (expiryDays, part) => {
      bought({ expiryDays });
      const { closed } = await open('COURSE_PAYMENT_SUCCESS', { title: 'Paid', message: 'Paid' });
      // With a course, its name comes first in the modal and not the 'Paid' passed as the title.
      expect(text()).toMatch(/^HIPAA Training/);
      expect(text()).toContain(part);
      tap('Launch Course Later');
      await closed;
      expect(steps).toEqual(list);
      expect(TestBed.inject(PricingService).selectedCourse).toBeNull();
    });

    it('lets the user try again if the course did not open, and goes on if it did', async () => {
      bought({});
      launches = ['failed', 'opened'];
      const { closed } = await open('COURSE_PAYMENT_SUCCESS');
      tap('Launch Course Now');
      // The list shrinks to one entry once the first launch has taken 'failed'. Only then can the
      // test check that no page was opened and tap again.
      await vi.waitFor(() => expect(launches).toEqual(['opened']));
      expect(steps).toEqual([]);
      tap('Launch Course Now');
      expect(await closed).toEqual({ goto: 'account' });
      expect(steps).toEqual(list);
    });

    // `popFrom` is the third part of `isFrom`: 'a-b-Common' gives 'Common', and an empty text has
    // no third part, so 'Account' is used. Without a `selectedAccount` the general list of
    // documents opens.
    it.each([
      [{}, 'forward /supplier-menu/documents {"isFromFab":true,"refreshPage":true}'],
      [{ isFrom: 'a-b-Common', selectedAccount: {} }, 'forward /account-specific-documents {"popFrom":"Common",'],
      [{ isFrom: '', selectedAccount: {} }, 'forward /account-specific-documents {"popFrom":"Account",'],
    ])('returns to the documents from which it was bought: %j', async (more, expected) => {
      bought(more);
      // Declining closes the modal and goes on to the next page, unlike 'failed', which keeps it
      // open.
      launches = ['declined'];
      const { closed } = await open('DOCUMENT_COURSE_PAYMENT_SUCCESS');
      tap('Launch Course Now');
      await closed;
      expect(steps).toEqual([expect.stringContaining(expected)]);
    });
  });
});
