/*
 * Runs the help page with fake services that write down what the page asks of them, as lines such
 * as "call 800-ADDON". The function show builds the page for a profile and two prepared answers,
 * one for the packages and one for the add-on, and tap presses a row by its text. The tests then
 * compare the recorded steps with what a user of that kind should cause.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { subDays } from 'date-fns';
import { pageAt } from '../../../../testing/fakes';
import { environment } from '../../../../environments/environment';
import { HttpServiceConfig } from '../../../core/catalogue/http-service-config';
import { CallNumberService } from '../../../core/device/call-number.service';
import { ExternalBrowserService } from '../../../core/device/external-browser.service';
import { CallResult, HttpService } from '../../../core/http/http.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { UserProfile } from '../../../core/profile/user-profile';
import { wait } from '../../../core/time/wait';
import { Arrivals } from '../../../core/ui/arrivals';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { HelpComponent } from './help.component';

const general = environment.contactUsPhoneNumber;
/**
 * The page sends its two requests only for this actorType together with paidUser, so a profile
 * that lacks either expects none.
 */
const rep: Partial<UserProfile> = { userId: 'jordan@x.example', oid: 'REP1', actorType: 'VREP', paidUser: true };
const line = { name: 'Your Preferred Support Line', description: '800-PACKAGE' };
const current = { oid: 'P', code: 'PTM', name: 'Platinum', price: 149, currentPlan: true, features: [line] };
/**
 * The order matters: the page reads the phone number, the note and the email address by position.
 */
const supports = ['800-ADDON', 'On weekdays', 'addon@x.example'];
const answered = (value: unknown): CallResult<unknown> => ({ end: 'answered', value });
/**
 * For the packages, this end changes nothing on the page and shows no alert, unlike a refusal.
 */
const lost: CallResult<unknown> = { end: 'reported' };

describe('Customer Care', () => {
  let steps: string[];

  async function show(
    profile: Partial<UserProfile>,
    packages: CallResult<unknown> = lost,
    subscription: CallResult<unknown> = lost,
  ): Promise<HTMLElement> {
    steps = [];
    // Makes a fake method that records its name and its first argument: step('open') called with
    // '/chat' adds "open /chat".
    const step = (name: string) => (about: unknown) => void steps.push(`${name} ${about as string}`);
    // Tells the two requests apart by their path, and records it without the query.
    const call = ({ url, quiet }: HttpServiceConfig) => {
      steps.push(`${quiet ? 'quiet' : 'loud'} ${url.split('?')[0]}`);
      return Promise.resolve(url.includes('/packages/') ? packages : subscription);
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        pageAt('/help'),
        { provide: Arrivals, useValue: { url: signal('/help'), open: step('open') } },
        { provide: HttpService, useValue: { call } },
        { provide: CallNumberService, useValue: { callAnyNumber: step('call') } },
        { provide: ExternalBrowserService, useValue: { launchBrowser: step('browse') } },
        { provide: UiHelperService, useValue: { showAlert: step('alert') } },
      ],
    });
    // Comes before the page is created, so that the page finds the profile when it decides whether
    // to send requests.
    TestBed.inject(LoginProfileService).setLoginUserProfile(profile);
    const fixture = TestBed.createComponent(HelpComponent);
    await fixture.whenStable();
    // Waits for the answers.
    await wait(0);
    // Renders what the answers have changed, before a test reads the page.
    TestBed.tick();
    return fixture.nativeElement as HTMLElement;
  }

  const rows = (page: HTMLElement) => [...page.querySelectorAll('ion-item')];
  // Throws if no row contains the text, so a missing row fails the test at once.
  const tap = (page: HTMLElement, text: string) =>
    rows(page)
      .find(({ textContent }) => textContent.includes(text))!
      .click();

  // An unpaid add-on's number replaces the package's, but only if a package is known. A paid
  // add-on's number is shown even without a package, and without contacts it falls back to the
  // package's line.
  it.each<[string, CallResult<unknown>, CallResult<unknown>, string]>([
    ['nothing', lost, lost, general],
    ['a package with a line of its own', answered([current]), lost, '800-PACKAGE'],
    ['a package without one', answered([{ ...current, features: null }]), lost, general],
    ['an unpaid add-on beside the package', answered([current]), answered({ supports }), '800-ADDON'],
    ['an unpaid add-on alone', lost, answered({ supports }), general],
    ['a paid add-on', answered([current]), answered({ paid: true, supports }), '800-ADDON'],
    ['a paid add-on alone', lost, answered({ paid: true, supports }), '800-ADDON'],
    ['a paid add-on without contacts', answered([current]), answered({ paid: true, supports: null }), '800-PACKAGE'],
  ])('shows one number, and dials it, for a representative with %s', async (_, packages, subscription, number) => {
    const page = await show(rep, packages, subscription);
    const names = [...page.querySelectorAll('h2')].map(({ textContent }) => textContent);
    // Keeps all the headings that look like a phone number, so a second number on the page would
    // fail the comparison below.
    const numbers = names.filter((name) => name.startsWith('800'));
    tap(page, number);
    expect([numbers, steps.at(-1)]).toEqual([[number], `call ${number}`]);
  });

  it.each<[string, Partial<UserProfile>, string[]]>([
    ['hospital staff', { actorType: 'BUYR', paidUser: true }, []],
    ['a representative who has not paid', { actorType: 'VREP' }, []],
    ['a representative who has paid', rep, ['quiet /users/REP1/packages/eligible', 'quiet /subscriptions/addon']],
  ])('loads packages and add-ons quietly, and only for paying representatives: %s', async (_, profile, requests) => {
    await show({ userId: 'x', ...profile });
    expect(steps).toEqual(requests);
  });

  // New York is five hours behind UTC on 5 March 2024, so 14:00Z is 9:00 there, and 01:00Z is
  // 20:00 of the evening before. The first minute of the opening hours counts, and the closing
  // hour no longer does. 9 March is a Saturday, and 11 March is a Monday.
  it.each([
    ['2024-03-05T13:59Z', false],
    ['2024-03-05T14:00Z', true],
    ['2024-03-06T00:59Z', true],
    ['2024-03-06T01:00Z', false],
    ['2024-03-09T17:00Z', false],
    ['2024-03-11T16:00Z', true],
  ])('opens the chat at %s, on a page that was opened the day before: %s', async (now, isOpen) => {
    // Replaces only the date, because the page and show still need real timers to finish.
    vi.useFakeTimers({ now: subDays(now, 1), toFake: ['Date'] });
    const page = await show({ userId: 'x' });
    // Moves the clock after the page is built, so a page that kept its time of creation would
    // fail: in the last case it is built on a Sunday and tapped on a Monday.
    vi.setSystemTime(now);
    tap(page, 'Chat With Us');
    expect(steps).toEqual([isOpen ? 'open /chat' : (expect.stringContaining(`by calling ${general}.`) as string)]);
  });

  it("fills the user's details into the form for a support case", async () => {
    tap(await show({ userId: 'ann+b@x.example', firstName: 'Ann', lastName: 'O & B' }), 'Submit Support Case');
    // The ampersand in the last name must be encoded, or it would start a new parameter, and so
    // must the plus sign, which could be read as a space.
    const user = '&cfn=Ann&cln=O%20%26%20B&cem=ann%2Bb%40x.example&cmp=Talmor';
    expect(steps).toEqual([`browse ${environment.nvdSupportUrl}${user}`]);
  });
});
