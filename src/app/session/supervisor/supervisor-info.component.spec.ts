/*
 * Opens the form in a real Ionic modal and works it like a user, through its inputs and buttons.
 * The supervisor service is faked: `open` sets what the read returns, and a save stays pending
 * until `end` answers it. Each test has to get its modal closed, since a check after each one
 * looks for leftovers.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Modals } from '../../core/ui/overlays/modals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { SupervisorInfo } from './supervisor-info';
import { SupervisorOrigin, SupervisorService } from './supervisor.service';

type Read = CallResult<Partial<SupervisorInfo>>;

const record = {
  oid: '7',
  firstName: 'Dana',
  lastName: 'Okafor',
  email: 'dana@brightline.example',
  workPhone: '800-555-0120',
};
const onFile = { end: 'answered', value: record } as const;
const entries = ['Dana', 'Okafor', 'dana@brightline.example', '800-555-0120'];
const refused = (detail?: string) => ({
  end: 'refused' as const,
  failure: new HttpFailure(400, '', '', '', { status: 400, detail }),
});
const notFound = refused('Supervisor info not found for the user');
const saved = { end: 'answered', value: {} } as const;
const failedText = 'Failed to save supervisor details. Please try again.';
const savedText = 'Supervisor details saved successfully. Continue to proceed.';

describe("the form for the supervisor's details", () => {
  let toasts: unknown[];
  let get: (userOid: string) => Promise<Read>;
  let sent: SupervisorInfo[];
  let answer: (how: CallResult<unknown>) => void;

  // Loads the component once in advance, so that the dynamic import in `open` finds it in the
  // module cache.
  beforeAll(async () => void (await import('./supervisor-info.component')));
  beforeEach(() => {
    toasts = [];
    sent = [];
    const supervisors: Partial<SupervisorService> = {
      // Looks up `get` at the time of the call, because `open` assigns it only after the providers
      // are set up.
      getSupervisorInfo: (userOid) => get(userOid),
      saveSupervisorInfo: (info) => {
        sent.push(info);
        // Hands the resolver to `answer`, which lets a test act while the request is under way,
        // for example tap a second time.
        return new Promise((resolve) => (answer = resolve));
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        { provide: SupervisorService, useValue: supervisors },
        { provide: AnalyticsService, useValue: { trackPageView: () => undefined, trackRequestEvent: () => undefined } },
        {
          provide: UiHelperService,
          useValue: { showToast: ({ message }: { message: string }) => toasts.push(message) },
        },
      ],
    });
    // Without a `userId` the form would close itself at once. The `oid` is the one that `open`
    // expects in the read.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1' });
  });
  afterEach(() => expect(document.querySelectorAll('ion-modal')).toHaveLength(0));

  const modal = () => document.querySelector('ion-modal')!;
  const boxes = () => [...modal().querySelectorAll('input')];
  const values = () => boxes().map((box) => box.value);
  const result = () => modal().querySelector('[aria-live=polite] .result')?.textContent.trim();
  const messages = () => [...modal().querySelectorAll('.error-text')].map((line) => line.textContent).filter(Boolean);
  const buttons = () => [...modal().querySelectorAll('ion-button')];
  /** The buttons that can be tapped. */
  const offered = () => buttons().flatMap((button) => (button.disabled ? [] : [button.textContent.trim()]));
  const tap = (name: string) =>
    buttons()
      .find((button) => button.textContent.trim() === name)!
      .click();
  /** Changes on the screen take a few frames, however busy the machine is. */
  const settled = async () => {
    // Waits five animation frames in turn, instead of a fixed time.
    for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame);
  };

  async function open(isFrom: SupervisorOrigin, read: Read | Promise<Read>) {
    // Rejects any other id, so a form that asks for the wrong user gets no record.
    get = (userOid) => (userOid === 'REP1' ? Promise.resolve(read) : Promise.reject(new Error(userOid)));
    const page = () => import('./supervisor-info.component').then((m) => m.SupervisorInfoComponent);
    const closed = TestBed.inject(Modals).openBlockingModal(page, { isFrom }).closed;
    // Waits for the modal and its four inputs, but not for the read, which may still be pending.
    await vi.waitFor(() => expect(document.querySelectorAll('ion-modal.show-modal input')).toHaveLength(4));
    await settled();
    return { closed };
  }
  async function enter(...texts: string[]) {
    boxes().forEach((box, index) => {
      // Leaves out the boxes without a text: `enter('Mary')` changes the first name alone, while
      // an empty string clears a box.
      if (texts[index] === undefined) return;
      // Like a browser, cuts off what is typed or pasted beyond the field's limit.
      box.value = texts[index].slice(0, box.maxLength);
      // Setting `value` from a script fires no event, so the form would not notice the new text.
      box.dispatchEvent(new Event('input', { bubbles: true }));
    });
    await settled();
  }
  async function end(how: CallResult<unknown>) {
    answer(how);
    await settled();
  }

  it('stays open for a paid user until the details are saved', async () => {
    const { closed } = await open('paidFlow', notFound);
    // A missing record is expected during sign-in, so no message appears. Nothing can be tapped
    // either: the form is empty, and Continue needs a save.
    expect([values(), result(), offered()]).toEqual([['', '', '', ''], undefined, []]);
    // An iPhone types a curved apostrophe, and copied texts bring invisible marks, other spaces and other hyphens.
    await enter(' Mary  Ann ', 'O’Neil', ' mary@a.example\u200b', '\u202a+44\u00a0(0)\u00a020 7946\u20110958\u202c');
    expect(offered()).toEqual(['Save']);
    tap('Save');
    tap('Save');
    // The two taps lead to one request. The phone number has 22 characters as entered, but 20
    // without its two invisible marks, which is just within the limit.
    expect(sent).toEqual([
      { firstName: 'Mary Ann', lastName: "O'Neil", email: 'mary@a.example', workPhone: '+44 (0) 20 7946-0958' },
    ]);
    await end(saved);
    // The saved texts now count as the stored ones, so Save is disabled until the next change.
    expect([result(), offered()]).toEqual([savedText, ['Continue']]);

    await enter('Mary');
    tap('Save');
    await end(refused('Not that one'));
    // The refusal replaces the earlier success, which takes Continue away again.
    expect([result(), offered()]).toEqual(['Not that one', ['Save']]);
    tap('Save');
    await end(saved);
    tap('Continue');
    await closed;
    expect(toasts).toEqual([]);
  });

  it.each<[SupervisorOrigin, string, string[]]>([
    ['unPaidFlow', 'Continue', []],
    ['profile', 'Save', ['Supervisor Information Saved Successfully']],
  ])('closes after a save in "%s"', async (isFrom, name, toast) => {
    const { closed } = await open(isFrom, onFile);
    expect(values()).toEqual(entries);
    expect(offered()).not.toContain(name);
    await enter('Mary');
    await enter('Dana');
    // Going from 'Dana' to 'Mary' and back counts as no change, because the form compares with the
    // stored values and doesn't remember edits.
    expect(offered()).not.toContain(name);
    await enter('Mary');
    tap(name);
    // The `oid` of the stored record goes back with the changed one.
    expect(sent).toEqual([{ ...record, firstName: 'Mary' }]);
    await end(saved);
    await closed;
    expect(toasts).toEqual(toast);
  });

  it('is not sent by "return" on the keyboard, as the user may not have changed the other fields yet', async () => {
    const { closed } = await open('profile', onFile);
    await enter('Mary');
    // Has to be cancelable, or `defaultPrevented` would stay false whatever the form does.
    const enterKey = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
    boxes()[0]!.dispatchEvent(enterKey);
    expect(enterKey.defaultPrevented).toBe(true);
    tap('Cancel');
    await closed;
  });

  it.each<[string, CallResult<unknown>]>([
    ['a refusal without a message', refused()],
    ['no signal', { end: 'offline' }],
    ['a failure that was reported', { end: 'reported' }],
  ])('keeps what was entered, and can be sent again, after %s', async (_, how) => {
    const { closed } = await open('unPaidFlow', notFound);
    await enter(...entries);
    tap('Continue');
    await end(how);
    // The button is offered again without a new edit, since a failed save leaves the stored values
    // as they were.
    expect([values(), result(), offered()]).toEqual([entries, failedText, ['Continue']]);
    tap('Continue');
    expect(sent).toHaveLength(2);
    await end(saved);
    await closed;
  });

  it('shows what is wrong, even with stored values', async () => {
    // The full stop in 'Dr. Dana' breaks the name rule. The missing email and phone are not
    // reported yet, because only filled-in values are marked as edited.
    const { closed } = await open('profile', { end: 'answered', value: { firstName: 'Dr. Dana', lastName: 'Okafor' } });
    const wrongName = expect.stringMatching(/^Supervisor first name must be letters/) as string;
    expect(messages()).toEqual([wrongName]);
    await enter('Dr. Dana', '', 'dana@', '800 CALL');
    expect(messages()).toEqual([
      wrongName,
      'Supervisor Last Name is required.',
      'Enter Valid Supervisor Email.',
      'Enter Valid Supervisor Phone Number.',
    ]);
    expect(offered()).toEqual(['Cancel']);
    tap('Cancel');
    await closed;
  });

  // The profile page shows even the message about a missing record. During sign-in other refusals
  // are shown, and a missing signal during the read leaves no message.
  it.each<[SupervisorOrigin, CallResult<never>, string | undefined]>([
    ['profile', notFound, 'Supervisor info not found for the user'],
    ['unPaidFlow', refused('Not now'), 'Not now'],
    ['unPaidFlow', { end: 'offline' }, undefined],
  ])('explains in "%s" why there is no record: %j', async (isFrom, read, text) => {
    const { closed } = await open(isFrom, read);
    expect(result()).toBe(text);
    // Emptying the profile closes the form in any flow, so the test needs no button for it.
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    await closed;
  });

  it('keeps what was entered before a late answer', async () => {
    // The promise below assigns this synchronously when it is created, which the compiler can't
    // see, hence the `!`.
    let arrive!: (read: typeof onFile) => void;
    const { closed } = await open('unPaidFlow', new Promise((resolve) => (arrive = resolve)));
    await enter('Mary');
    arrive(onFile);
    await settled();
    // 'Mary' stays and the other three boxes are filled. Continue is offered because 'Mary'
    // differs from the stored 'Dana' and the form is now complete.
    expect([values(), offered()]).toEqual([['Mary', ...entries.slice(1)], ['Continue']]);
    TestBed.inject(LoginProfileService).setLoginUserProfile({});
    await closed;
  });
});
