/*
 * Runs the HTTP service, its controller and the token interceptor together against a scripted
 * server, and checks how calls end, what the user sees and which requests go out. The function
 * `serve` stands behind the interceptor and hands a request to `answer`, which a test replaces to
 * play the servers. The stubs write into `sent`, `shown`, `stored` and `events`, which start empty
 * for each test. Tests of the renewal first set the token's remaining seconds with `hold`, then
 * read the order of the requests from `sent`.
 */
import {
  HttpErrorResponse,
  HttpInterceptorFn,
  HttpRequest,
  HttpResponse,
  provideHttpClient,
  withInterceptors,
} from '@angular/common/http';
import { ErrorHandler, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { AlertOptions } from '@ionic/angular';
import { firstValueFrom, from, lastValueFrom, mergeMap, of, Subject, throwError, timeout } from 'rxjs';
import { AnalyticsService } from '../analytics/analytics.service';
import { HttpServiceConfig } from '../catalogue/http-service-config';
import { ServiceCatalogue } from '../catalogue/service-catalogue';
import { Messages } from '../messages/messages';
import { LoginProfileService } from '../profile/login-profile.service';
import { StorageService } from '../storage/storage.service';
import { Arrivals } from '../ui/arrivals';
import { LoginStateLoadingService } from '../ui/login-state-loading.service';
import { UiHelperService } from '../ui/ui-helper.service';
import { AuthInterceptor } from './auth.interceptor';
import { CallFailure, failureDetail } from './failures';
import { HttpController } from './http-controller';
import { HttpService } from './http.service';

/**
 * Without a `serviceType` this entry belongs to the legacy family. Its `apiParentNodeName` matches
 * the envelope that `ok` and `error` build.
 */
const legacy = { url: 'ask', reqType: 'get', loadingMessage: 'Asking', apiParentNodeName: 'CorvinResponse' } as const;
const profile = { ...legacy, serviceType: 'profile' } as const;
/**
 * This entry and the next ones come from the real catalogue, so a change to their settings there
 * can fail tests here.
 */
const badge = ServiceCatalogue.SUPPLIER_DASH_BADGING_SERVICES_CONFIG.GET_COMPLIANCE_DIGITAL_PRINT_BADGE;
const { GET_MY_POLICY_DOC_FILE: emergencyPolicy, SIGN_OUT_FROM_LOCATION: signOut } =
  ServiceCatalogue.SUPPLIER_APP_SERVICES_CONFIG;
const { SAVE_APPOINTMENT: appointment } = ServiceCatalogue.APPOINTMENT_SERVICES_CONFIG;
const terms = ServiceCatalogue.APP_TERMS_AND_AGREEMENT.GET_USER_TERMS_AND_AGREEMENT_DETAILS;

const unavailable = 'Service Temporarily Unavailable.\nPlease Try again later.';
const explicitDeny = 'User is not authorized to access this resource with an explicit deny';

/** The legacy envelope of an error. */
const error = (errorCode: string) => ({
  CorvinResponse: {
    Status: 'Error',
    ResponseError: [{ errorCode, longMessage: `About ${errorCode}`, shortMessage: '' }],
  },
});
const ok = (payload: object) => ({ CorvinResponse: { Status: 'Ok', ...payload } });
/**
 * The default reason "Unknown Error" is one that `HttpFailure.from` drops, so the user gets the
 * general message unless a test gives a reason of its own. Objects become JSON text, because the
 * failure's body is read as text.
 */
const failure = (status: number, body: unknown = '', statusText = 'Unknown Error') =>
  new HttpErrorResponse({ status, statusText, error: typeof body === 'string' ? body : JSON.stringify(body) });

/** A token that expires in so many seconds. */
const token = (name: string, seconds: number) =>
  `x.${btoa(JSON.stringify({ sub: name, exp: Math.floor(Date.now() / 1000) + seconds }))}.${name}`;

describe('HttpService', () => {
  let http: HttpService;
  let controller: HttpController;
  let profiles: LoginProfileService;
  let stored: Record<string, unknown>;
  // The stub reads this variable at the time of the call, so a test can go offline halfway.
  let online: boolean;
  /** The requests, as the ends of their addresses and tokens; `answer` gives the servers' replies. */
  let sent: string[];
  // `serve` looks this up for every request, so a test may replace it while a call is still
  // waiting. It may return a value, a promise, or a failure to be thrown.
  let answer: (address: string, request: HttpRequest<unknown>) => unknown;
  /** What the user saw, in order. */
  let shown: string[];
  // The options of the latest confirm alert, for tests that check more than its text.
  let alert: AlertOptions;
  // Plays the user who closes the message that `openMessage` has opened last.
  let closeMessage: () => void;
  // Keeps the latest parameters under an event's name; a second event of the same name replaces
  // the first.
  let events: Record<string, object>;

  beforeEach(() => {
    online = true;
    stored = {};
    sent = [];
    // Both names mean the same array during this test. The next test gives `shown` a new one, so a
    // login page that opens late still lands in this old list and can't disturb the next test.
    const ownList: string[] = [];
    shown = ownList;
    events = {};
    answer = () => ok({});
    const serve: HttpInterceptorFn = (request) => {
      // The last segment is enough to tell requests apart. A base address is joined to the path
      // without a separator, which is why a profile request appears as "v1ask".
      const address = request.url.split('/').at(-1)!;
      // The last part of a test token is its name, so a request with the token "old" is noted as
      // "ask old". Without the header, trimming leaves just "ask".
      sent.push(`${address} ${request.headers.get('Authorization')?.split('.').at(-1) ?? ''}`.trim());
      // A timeout yields `failure(0)` as a value, which then takes the same way as a scripted
      // failure and is thrown below. A failure with status 0 loses its URL, as no server has
      // answered, so the code under test must use the address that it asked for. Other answers are
      // passed on as text, still to be parsed.
      return from(Promise.resolve(answer(address, request))).pipe(
        timeout({ each: request.timeout, with: () => of(failure(0)) }),
        mergeMap((said) =>
          said instanceof HttpErrorResponse
            ? throwError(() => new HttpErrorResponse({ ...said, url: said.status ? request.url : undefined }))
            : of(new HttpResponse({ body: typeof said === 'string' ? said : JSON.stringify(said) })),
        ),
      );
    };
    const ui: Partial<UiHelperService> = {
      isNetworkConnected: () => online,
      getUniqueDeviceId: () => 'phone-1',
      // The message is noted before the work starts, and the result of the work is handed back to
      // the caller.
      whileLoading: (work, message) => (shown.push(`loader: ${message}`), work()),
      showAlert: (message = '') => shown.push(message),
      showConfirmAlert: (options) => shown.push((alert = options).message as string),
      // Ending the session here matters: answers that arrive afterwards belong to a session that
      // is over.
      autoLogout: ({ errorCode }) => {
        shown.push(`logout for ${errorCode}`);
        profiles.endSession();
      },
    };
    const storage: Partial<StorageService> = {
      // The keys stay in the order of saving, which the first renewal test compares.
      setItems: (items) => items.forEach(({ key, value }) => (stored[key] = value)),
      removeItems: (keys) => keys.forEach((key) => delete stored[key]),
    };
    const analytics: Partial<AnalyticsService> = {
      // Must exist, because the setter of `headerTokenDetails` calls it, also through `hold`
      // below.
      keepOut: () => undefined,
      truncateParamValue: (value) => value,
      trackRequestEvent: (name, parameters) => (events[name] = parameters!),
    };
    const arrivals = {
      // The login page opens a second after a sign-out, when the next test may be running.
      open: (url: string, records: object) => Promise.resolve(ownList.push(`${url} ${JSON.stringify(records)}`)),
    };
    // The promise stays open until a test calls `closeMessage`, so a call that waits for the user
    // can be observed before and after the message is closed.
    const openMessage = (code: string, parameters: object) => {
      shown.push(`${code} ${JSON.stringify(parameters)}`);
      return new Promise<void>((resolve) => (closeMessage = resolve));
    };
    // The interceptors run in the order of the list, so `serve` sees the headers that
    // `AuthInterceptor` has added. It doesn't call a next handler, so nothing reaches the network.
    // `Messages` keeps its real methods, such as `openBadgeDenied`, through its prototype; just
    // `openMessage` is replaced, and no constructor runs.
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(
          withInterceptors([(request, next) => inject(AuthInterceptor).intercept(request, next), serve]),
        ),
        { provide: UiHelperService, useValue: ui },
        { provide: StorageService, useValue: storage },
        { provide: AnalyticsService, useValue: analytics },
        { provide: Arrivals, useValue: arrivals },
        { provide: Messages, useValue: Object.assign(Object.create(Messages.prototype) as Messages, { openMessage }) },
        { provide: LoginStateLoadingService, useValue: { hideLoginStateLoading: () => shown.push('no cover') } },
      ],
    });
    http = TestBed.inject(HttpService);
    controller = TestBed.inject(HttpController);
    profiles = TestBed.inject(LoginProfileService);
    // An hour is long enough that no request renews the token by itself. Tests that need a renewal
    // call `hold` again or let a server refuse the token.
    hold(token('old', 3600));
  });

  function hold(access_token: string): void {
    // The setter also notes the current number of sign-outs, so these tokens are gone once the
    // session ends.
    controller.headerTokenDetails = { access_token, subject: 'ann@a.example', refresh_token: 'refresh-1' };
  }

  describe('reports the end of a request', () => {
    // The `status` inside the body counts too: one row sends this object as a successful answer
    // and still expects a refusal. The expected text is `detail`, not `message`.
    const problem = { status: 400, detail: 'No such visit', message: 'm' };
    const lost = failure(0, new ProgressEvent('error'));

    // The columns: the server's answer; with an error callback, how the call ends and the message that the callback
    // gets; without one, what is shown.
    it.each<[string, HttpServiceConfig, unknown, string, unknown, string[]]>([
      ['with a legacy error', legacy, error('77'), 'refused', 'About 77', ['About 77']],
      [
        'with an error that has no item',
        legacy,
        ok({ Status: 'Error', ResponseError: [] }),
        'reported',
        ,
        [unavailable],
      ],
      ['when the session is over', legacy, error('5000'), 'refused', 'About 5000', ['logout for 5000']],
      ['that a legacy server refuses', legacy, failure(400, problem), 'reported', , [unavailable]],
      ['to save an appointment that is refused', appointment, failure(400, problem), 'reported', , [unavailable]],
      ['by the app itself that is refused', { ...legacy, quiet: true }, failure(400, problem), 'reported', , []],
      ['that a newer server refuses', profile, failure(400, problem), 'refused', 'No such visit', ['No such visit']],
      ['that is refused with a plain text', profile, failure(400, 'No!'), 'refused', 'No!', ['No!']],
      ['that is refused with a page', profile, failure(400, '\n <html><h1>Bad'), 'refused', '', ['']],
      ['that is refused quietly', { ...profile, quiet: true }, failure(400, 'No!'), 'refused', 'No!', []],
      ['that compliance refuses', { ...badge, url: 'other' }, failure(400, problem), 'refused', 'No such visit', []],
      [
        'that is refused without a detail',
        { ...badge, url: 'x' },
        failure(400, {}, 'Bad'),
        'refused',
        'Bad. Please try again later.',
        [],
      ],
      [
        'that the identity service refuses',
        { ...legacy, serviceType: 'sso' },
        failure(400, { error_description: '{"code":"SSOP_001"}' }),
        'refused',
        'SSOP_001',
        [],
      ],
      [
        'that is answered with a refusal in the body',
        { ...profile, serviceType: 'messageCenter' },
        problem,
        'refused',
        'No such visit',
        ['No such visit'],
      ],
      [
        'that fails with a reason',
        profile,
        failure(500, 'x', 'Bad Gateway'),
        'reported',
        ,
        ['Bad Gateway. Please try again later.'],
      ],
      ['that fails without a reason', legacy, failure(503), 'reported', , [unavailable]],
      ['that fails on an iPhone', legacy, failure(500, '', 'HTTP/2.0 500'), 'reported', , [unavailable]],
      ['with malformed details', legacy, failure(401, { error: true, detail: ['?'] }), 'reported', , [unavailable]],
      ['that gets lost', legacy, lost, 'reported', , [unavailable]],
      [
        'to save an appointment that may be saved already',
        appointment,
        lost,
        'lost',
        ,
        [expect.stringContaining('may have been saved') as string],
      ],
      ['for the terms', terms, failure(500), 'refused', '', []],
      ['answered by a Wi-Fi page', legacy, '<html>Sign in to the Wi-Fi<br></html>', 'reported', , [unavailable]],
    ])('%s', async (_, entry, said, end, told, seen) => {
      answer = () => said;
      let failure: CallFailure | undefined;
      // The callback's argument is kept to be checked below. With the code 5000, this call passes
      // "About 5000" to the callback, while the second one, which has no callback, leads to
      // "logout for 5000".
      const withCallback = await http.invokeService(entry, '', undefined, (reason) => (failure = reason));
      expect(withCallback).toBe(end);
      // Stays `undefined` if the callback wasn't called, which is what the gaps in the table stand
      // for. An empty text is different: the callback was called, but the server sent nothing fit
      // for the user.
      expect(failure && failureDetail(failure)).toBe(told);

      // Empties the array in place, because the stub of `Arrivals` holds the same array; a new one
      // would miss its entries.
      shown.length = 0;
      await http.invokeService(entry, '');
      expect(shown).toEqual(seen);
    });
  });

  // The last column is the limit in milliseconds: half a minute for plain reads, five minutes for
  // files, and two minutes for a change unless it can be sent twice.
  it.each<[string, HttpServiceConfig, number]>([
    ['a GET', { ...legacy, isloading: true }, 30_000],
    ['a GET that the app sends by itself', { ...legacy, quiet: true }, 30_000],
    ['a download', { ...legacy, returnType: 'blob' }, 300_000],
    ["a policy's file", ServiceCatalogue.DOCUMENTS_SERVICES_CONFIG.GET_POLICY_ATTACHMENT_FILE, 300_000],
    ["an emergency policy's file", emergencyPolicy, 300_000],
    ['a change', { ...profile, reqType: 'post' }, 120_000],
    ['a change that can be sent twice', signOut, 30_000],
  ])('limits the time of %s', async (_, entry, patience) => {
    // The clock stands still, so the time that the test itself takes can't affect the exact
    // comparison. Timers stay real, so promises and waits go on as usual.
    vi.useFakeTimers({ toFake: ['Date'] });
    let timeout: number | undefined;
    // Notes the limit on the request as it arrives at the server, after the interceptor has
    // handled it.
    answer = (_, request) => ((timeout = request.timeout), ok({}));
    await http.invokeService(entry, {});
    expect(timeout).toBe(patience);
  });

  it('sends nothing while offline', async () => {
    online = false;
    expect(await http.call(profile, '')).toEqual({ end: 'offline' });
    // Compares both lists at once, so a failure shows whether a request went out or the message
    // was wrong.
    expect([sent, shown]).toEqual([[], ['You are offline. Try again later.']]);
  });

  it('passes each answer to its own caller, in any order', async () => {
    // A `Subject` doesn't repeat a value to those who subscribe later. The answer must therefore
    // be sent after the request has gone out, which awaiting the second call ensures here.
    const late = new Subject<unknown>();
    answer = (address) => (address === 'first' ? firstValueFrom(late) : ok({ list: ['second'] }));
    const order: unknown[] = [];
    const first = http.invokeService({ ...legacy, url: 'first' }, '', (value) => order.push(value));
    await http.invokeService({ ...legacy, responseProperty: 'list' }, '', (value) => order.push(value));
    late.next(ok({ list: ['first'] }));
    expect(await first).toBe('answered');
    // The second call names a `responseProperty` and gets just that list; the first gets
    // everything inside the envelope.
    expect(order).toEqual([['second'], { Status: 'Ok', list: ['first'] }]);
  });

  it('reports a callback that throws, and goes on', async () => {
    // The mock keeps the expected error from being reported as a real one, and records it for the
    // check below.
    const handleError = vi.spyOn(TestBed.inject(ErrorHandler), 'handleError').mockReturnValue();
    const fault = new Error('in a page');
    const end = await http.invokeService(legacy, '', () => {
      throw fault;
    });
    // The server did answer, so the end of the call doesn't depend on what the callback does with
    // it.
    expect(end).toBe('answered');
    expect(handleError).toHaveBeenCalledWith(fault);
    expect(shown).toEqual([]);
  });

  it.each([
    ['a PIN', ServiceCatalogue.PROVIDER_APP_SERVICES_CONFIG.GET_REP_DETAILS_BY_OTP, /badging\/details\/NA$/],
    ['a card', { ...profile, url: '/users/REP1/cards' }, /REP1\/cards\/NA$/],
  ])('keeps %s in an address out of the analytics events', async (_, entry, pathname) => {
    answer = () => failure(500);
    // With "url_params" the text becomes the last segment of the address, as a PIN or a card
    // number does.
    await http.call({ ...entry, reqWrapper: 'url_params' }, '482913');
    // The server must get the real value; it is replaced just in what is reported.
    expect(sent).toEqual(['482913 old']);
    expect(events).toHaveProperty('authParseError.urlpathname', expect.stringMatching(pathname));
    expect(events).toHaveProperty('http_ctrl_parse_err');
    // Searches all parameters, because the address also appears in the message that Angular writes
    // for a failed response.
    expect(JSON.stringify(events)).not.toContain('482913');
  });

  describe('when a badge is refused', () => {
    it('shows the reason, then calls back and opens the accounts', async () => {
      // The prefix "Prevent-" is for the app: `openBadgeDenied` leaves it out of the message and
      // of the text for the caller.
      answer = () => failure(400, { detail: 'Prevent-Your vaccination has expired.' });
      const ended = http.call(badge, {});
      const message = 'BADGE_DENIED_MESSGAE {"badgeDeniedMessage":"Your vaccination has expired."}';
      // At this point the message is open and the call is still waiting for the user to close it.
      await vi.waitFor(() => expect(shown.at(-1)).toBe(message));
      // From here on the list holds just what happens after the message is closed.
      shown.length = 0;
      closeMessage();
      expect(await ended).toEqual({ end: 'refused', failure: 'Your vaccination has expired.' });
      expect(shown).toEqual(['/supplier-menu/accounts {"refreshPage":true}']);
    });

    it('sends the user to the checkpoint without calling back', async () => {
      // The controller compares the beginning of this sentence, so a change of wording on the
      // server would lead to the other message and to the accounts.
      const detail = "You must proceed to the provider's designated checkpoint now.";
      answer = () => failure(400, { detail });
      expect(await http.call(badge, {})).toEqual({ end: 'reported' });
      expect(alert).toMatchObject({ header: 'Digital Badge', message: detail, backdropDismiss: false });
    });

    it("leaves the refusal of a checkpoint's check to the caller", async () => {
      answer = () => failure(400, { detail: 'Prevent-No.' });
      // This category alone makes the difference: the address is the same, but the text goes to
      // the caller whole, with its prefix, and no message opens.
      const entry = { ...badge, gaEvent: { category: 'Verify_Checkpoint_Status', action: 'ViewPIN' } };
      expect(await http.call(entry, {})).toEqual({ end: 'refused', failure: 'Prevent-No.' });
    });
  });

  describe('renewing the access token', () => {
    // The tokens contain their time of expiry in seconds. With a clock that stands still,
    // `token('new', 3600)` gives the same text in the answer and in the later comparison.
    beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));

    /** The identity service sends a new token. The other servers answer with `first` until they get it. */
    function renewing(first: unknown): void {
      answer = (address, request) => {
        if (address === 'token') return { access_token: token('new', 3600), refresh_token: 'refresh-2' };
        return request.headers.get('Authorization')?.endsWith('.new') ? ok({}) : first;
      };
    }

    it('happens before it expires, once for all waiting requests', async () => {
      // 59 seconds left is too little, so the token is renewed first. The next test shows that 61
      // seconds is still enough to send the request.
      hold(token('old', 59));
      renewing('not asked');
      // All three start before the new token is there, yet `sent` has a single "token": they share
      // one renewal.
      const ends = await Promise.all([
        http.call(legacy, ''),
        http.call(profile, ''),
        lastValueFrom(http.getCall('direct')),
      ]);
      // `getCall` gives the whole body, while a call with a catalogue entry gives the content of
      // the envelope.
      expect(ends).toEqual([
        { end: 'answered', value: { Status: 'Ok' } },
        { end: 'answered', value: { Status: 'Ok' } },
        ok({}),
      ]);
      expect(sent).toEqual(['token', 'ask new', 'v1ask new', 'direct new']);
      // The answer to a renewal names no user, so the subject must be carried over from the old
      // tokens.
      expect(controller.headerTokenDetails).toMatchObject({ subject: 'ann@a.example', refresh_token: 'refresh-2' });
      expect(Object.entries(stored)).toEqual([
        ['refresh_token', 'refresh-2'],
        ['user_access_token', token('new', 3600)],
      ]);
    });

    it.each([
      ['a legacy error', error('8280')],
      ['a 403', failure(403, { message: 'ACCESS TOKEN EXPIRED' })],
      ['a 403 in words', failure(403, `{"Message":"${explicitDeny}"}`)],
    ])('happens after %s, and sends the request again', async (_, said) => {
      // The phone takes this token for valid, so it is the server's refusal that starts the
      // renewal.
      hold(token('old', 61));
      renewing(said);
      expect(await http.call(legacy, '')).toMatchObject({ end: 'answered' });
      expect(sent).toEqual(['ask old', 'token', 'ask new']);
      expect(shown).toEqual([]);
    });

    it('happens once for each request: a second refusal is passed on', async () => {
      // This token is out of date on arrival, as it would seem to a phone whose clock is ahead. It
      // must still be used once, or the renewals would never end.
      const tokens = { access_token: token('new', -10), refresh_token: 'refresh-2' };
      answer = (address) => (address === 'token' ? tokens : error('8280'));
      expect(await http.call(legacy, '')).toMatchObject({ end: 'refused', failure: { errorCode: '8280' } });
      expect(sent).toEqual(['ask old', 'token', 'ask new']);
    });

    it("doesn't happen again for a late answer to a request with the old token", async () => {
      renewing(error('8280'));
      const renewed = answer;
      const late = new Subject<unknown>();
      // `sent` already includes the current request here. The first "late" request is number one
      // and has to wait; its repetition is number five and is answered at once.
      answer = (address, request) =>
        address === 'late' && sent.length < 3 ? firstValueFrom(late) : renewed(address, request);
      const second = http.call({ ...legacy, url: 'late' }, '');
      await http.call(legacy, '');
      // This refusal concerns the old token, but the other call has already renewed it. Sending
      // the request again with the new one is enough, and a second renewal would use up another
      // refresh token.
      late.next(error('8280'));
      expect(await second).toMatchObject({ end: 'answered' });
      expect(sent).toEqual(['late old', 'ask old', 'token', 'ask new', 'late new']);
    });

    it.each<[string, unknown, string]>([
      ['a lost signal', failure(0), unavailable],
      ['a refusal without a code', failure(400, '{}'), unavailable],
      ['an answer without a token', {}, unavailable],
    ])('never signs the user out for %s', async (_, said, message) => {
      hold(token('old', -5));
      answer = () => said;
      expect(await http.call(legacy, '')).toEqual({ end: 'reported' });
      // The request itself isn't sent, since there is no valid token for it.
      expect(sent).toEqual(['token']);
      expect(shown).toEqual([message]);
    });

    // The description repeats the refresh token, as a real refusal may, so that a test can check
    // that it is cut from the event.
    const refusal = { error: 'INVALID_TOKEN', error_description: 'Invalid refresh token: refresh-1' };

    it("doesn't claim that a change may have been saved if it fails before the change is sent", async () => {
      hold(token('old', 30));
      answer = () => failure(0);
      await http.invokeService({ ...profile, reqType: 'post', lostMessage: 'It may have been saved.' }, {});
      // The entry's own message would be wrong here: just the renewal went out, so nothing can
      // have been saved.
      expect([sent, shown]).toEqual([['token'], [unavailable]]);
    });

    it('signs the user out if the refresh token is refused', async () => {
      // Fakes the timers as well as the clock, because the login page opens a second after the
      // sign-out.
      vi.useFakeTimers();
      hold(token('old', 30));
      answer = () => failure(401, refusal);
      expect(await http.call(legacy, '')).toEqual({ end: 'signedOut' });
      expect(events['authParseError']).toHaveProperty('error_description', 'Invalid refresh token: ');
      // The cover goes and the loader appears at once; the login page isn't open yet.
      expect(shown).toEqual(['no cover', 'loader: Please Wait...']);
      await vi.advanceTimersByTimeAsync(1000);
      expect(shown.at(-1)).toBe('/login {"errorCode":"SSO_REF_TOK_EXP","autoLogOut":false}');
    });

    it('signs the user out if the servers have ended the session early', async () => {
      // With 3000 seconds left, nothing on the phone calls for a renewal. The code 8280 starts it,
      // and the refused refresh token then ends the session.
      hold(token('old', 3000));
      answer = (address) => (address === 'token' ? failure(401, refusal) : error('8280'));
      expect(await http.call(legacy, '')).toEqual({ end: 'signedOut' });
      expect(shown).toContain('loader: Please Wait...');
    });

    it('signs the user out if the phone can no longer read the tokens', async () => {
      // Empty texts stand for tokens that couldn't be read. They are still held, so the user
      // counts as signed in until the refresh token is refused.
      controller.headerTokenDetails = { access_token: '', subject: '', refresh_token: '' };
      answer = (address) => (address === 'token' ? failure(401, refusal) : failure(403, { message: explicitDeny }));
      expect(await http.call(profile, '')).toEqual({ end: 'signedOut' });
    });

    it('replaces a token that the phone could not read in `accessToken`', async () => {
      hold('');
      renewing('not asked');
      expect(await TestBed.inject(AuthInterceptor).accessToken()).toBe(token('new', 3600));
    });

    it('gives the request its full time if the phone has slept meanwhile', async () => {
      hold(token('old', 30));
      const timeouts: (number | undefined)[] = [];
      answer = (address, { timeout }) => {
        timeouts.push(timeout);
        if (address !== 'token') return ok({});
        // The clock jumps by an hour while the renewal is on its way. The new token is made after
        // the jump, so it is valid by the new time.
        vi.setSystemTime(Date.now() + 3_600_000);
        return { access_token: token('new', 3600), refresh_token: 'refresh-2' };
      };
      await http.call(legacy, '');
      // The renewal may take two minutes. The request then gets its whole 30 seconds, although far
      // more time has passed since the call began.
      expect(timeouts).toEqual([120_000, 30_000]);
    });

    it('also works through `accessToken`, without a message if it fails', async () => {
      hold(token('old', 59));
      renewing('not asked');
      const interceptor = TestBed.inject(AuthInterceptor);
      expect(await interceptor.accessToken()).toBe(token('new', 3600));
      // The second call finds the new token still valid and returns it without a request, so
      // `sent` has one entry.
      expect(await interceptor.accessToken()).toBe(token('new', 3600));
      expect(sent).toEqual(['token']);
      hold(token('old', 59));
      answer = () => failure(0);
      expect(await interceptor.accessToken()).toBeUndefined();
      expect(shown).toEqual([]);
    });

    describe('after an earlier renewal has got no answer in time', () => {
      let late: Subject<unknown>;

      beforeEach(async () => {
        vi.useFakeTimers();
        hold(token('old', 30));
        late = new Subject();
        answer = (address) => (address === 'token' ? firstValueFrom(late) : ok({}));
        const ended = http.call(legacy, '');
        // The waiting GET gives up after 30 seconds, but the renewal has two minutes and is still
        // open. Its answer can therefore arrive in the tests below.
        await vi.advanceTimersByTimeAsync(30_000);
        expect(await ended).toEqual({ end: 'reported' });
        // The refresh token works only once.
        answer = (address) => (address === 'token' ? failure(401, refusal) : ok({}));
      });

      const comesLate = () => late.next({ access_token: token('new', 3600), refresh_token: 'refresh-2' });

      it('uses the tokens that have come since', async () => {
        comesLate();
        // Passing no time still lets the pending promises finish, so the tokens are stored before
        // the next call starts.
        await vi.advanceTimersByTimeAsync(0);
        expect(stored).toMatchObject({ refresh_token: 'refresh-2' });
        expect(await http.call(legacy, '')).toMatchObject({ end: 'answered' });
        expect(sent).toEqual(['token', 'ask new']);
      });

      it('waits for the earlier answer before it signs the user out', async () => {
        const ended = http.call(legacy, '');
        // By now the second renewal has been refused, because the first has used up the same
        // refresh token. The call has to wait, since the first answer may still bring valid
        // tokens.
        await vi.advanceTimersByTimeAsync(1000);
        comesLate();
        expect(await ended).toMatchObject({ end: 'answered' });
        expect(sent).toEqual(['token', 'token', 'ask new']);
      });

      it('signs the user out if the earlier one brings no tokens either', async () => {
        const ended = http.call(legacy, '');
        await vi.advanceTimersByTimeAsync(1000);
        // The one message comes from the call in `beforeEach`; nothing points to a sign-out while
        // the earlier answer is still open.
        expect(shown).toEqual([unavailable]);
        late.next(failure(0));
        expect(await ended).toEqual({ end: 'signedOut' });
      });
    });

    it('takes no longer than the waiting request may take', async () => {
      vi.useFakeTimers();
      hold(token('old', 30));
      // The renewal gets no answer at all, so the limit of the waiting request has to end the
      // call.
      answer = (address) => (address === 'token' ? new Promise(() => undefined) : ok({}));
      const ended = http.call({ ...legacy, isloading: true }, '');
      await vi.advanceTimersByTimeAsync(30_000);
      expect(await ended).toEqual({ end: 'reported' });
      expect(shown).toEqual([unavailable]);
    });
  });

  describe('for a request that the app sends by itself', () => {
    // `quiet` hides failures that don't concern the user, but the last row shows that a legacy
    // error with a text of its own is still shown.
    const quiet = { ...legacy, isloading: true, quiet: true };

    it.each<[string, unknown, string[]]>([
      ['shows nothing if the signal is lost', failure(0), []],
      ['shows nothing if the servers are down', failure(503, '', 'Down'), []],
      ['shows why it was refused', error('77'), ['About 77']],
    ])('%s', async (_, said, seen) => {
      answer = () => said;
      await http.answerTo(quiet, '');
      expect(shown).toEqual(seen);
    });

    it("shows nothing while offline, or if the token can't be renewed", async () => {
      hold(token('old', 30));
      answer = () => failure(0);
      await http.answerTo(quiet, '');
      online = false;
      expect(await http.call(quiet, '')).toEqual({ end: 'offline' });
      expect(shown).toEqual([]);
    });
  });

  describe('after a sign-out', () => {
    it('drops every answer, even a refusal', async () => {
      const late = new Subject<unknown>();
      answer = () => firstValueFrom(late);
      const told = vi.fn();
      // The two families treat a 400 differently, one with a message and one with the callback, so
      // both ways are checked.
      const ends = [http.invokeService(legacy, '', told, told), http.invokeService(profile, '', told, told)];
      // Both requests must be waiting before the answer is sent, or it would be lost.
      await vi.waitFor(() => expect(sent).toHaveLength(2));
      profiles.endSession();
      late.next(failure(400));
      expect(await Promise.all(ends)).toEqual(['signedOut', 'signedOut']);
      expect([told.mock.calls, shown]).toEqual([[], []]);
    });

    it('sends no tokens of the ended session', async () => {
      // A token this close to its end would be renewed if it were still held, so a missing "token"
      // in `sent` shows that it is gone.
      hold(token('old', 30));
      profiles.endSession();
      answer = () => error('8280');
      expect(await http.call(legacy, '')).toMatchObject({ end: 'refused' });
      // The entry has no name after it, so the request carried no `Authorization` header.
      expect(sent).toEqual(['ask']);
    });

    it("drops a token that comes late, and renews the next user's own", async () => {
      hold(token('old', 30));
      const late = new Subject<unknown>();
      answer = () => firstValueFrom(late);
      const before = http.call(legacy, '');
      // The first user's renewal is on its way when the session ends.
      await vi.waitFor(() => expect(sent).toEqual(['token']));
      profiles.endSession();
      controller.headerTokenDetails = { access_token: token('sam', 30), subject: 'sam', refresh_token: 'refresh-sam' };
      // This answer has no refresh token, so the one that is held must be kept and stored again.
      answer = (address) => (address === 'token' ? { access_token: token('sam2', 3600) } : ok({}));
      expect(await http.call(legacy, '')).toMatchObject({ end: 'answered' });

      late.next({ access_token: token('late', 3600), refresh_token: 'refresh-2' });
      expect(await before).toEqual({ end: 'signedOut' });
      expect(sent).toEqual(['token', 'token', 'ask sam2']);
      expect(controller.headerTokenDetails).toMatchObject({ subject: 'sam', refresh_token: 'refresh-sam' });
      // The late tokens are neither held nor stored; otherwise the next start could bring back the
      // user who has signed out.
      expect(stored).toEqual({ user_access_token: token('sam2', 3600), refresh_token: 'refresh-sam' });
    });

    it('forced by the servers, opens the login page once for several answers', async () => {
      vi.useFakeTimers();
      answer = () => error('8252');
      expect(await Promise.all([http.call(legacy, ''), http.call(legacy, '')])).toEqual([
        { end: 'signedOut' },
        { end: 'signedOut' },
      ]);
      await vi.advanceTimersByTimeAsync(1000);
      const login = '/login {"errorCode":"8252","autoLogOut":false}';
      // Both calls end with a sign-out, but the second finds the session over and adds nothing to
      // the list.
      expect(shown).toEqual(['no cover', 'loader: Please Wait...', login]);
    });
  });

  describe('outside the catalogue', () => {
    it.each<[string, unknown, unknown]>([
      ['fails with a refusal', failure(400, { detail: 'No' }), 'No'],
      ['completes after any other failure', failure(500), 'over'],
      ['completes after a 403 that a new token does not solve', failure(403), 'over'],
      ['emits the answer', { a: 1 }, { a: 1 }],
      ['emits a success for an empty answer', '', { Status: 'Ok', contentType: 'application/json' }],
    ])('%s', async (_, said, result) => {
      answer = () => said;
      // Without a default value, `lastValueFrom` rejects when an observable completes without a
      // value. "over" makes that case visible and distinct from a refusal, which rejects with the
      // failure.
      const got = lastValueFrom(http.postCall('direct', { a: 1 }), { defaultValue: 'over' });
      expect(await got.catch(failureDetail)).toEqual(result);
    });

    it('distinguishes a user who has never paid from an unknown last payment', async () => {
      // Other failures complete silently, so a 404 for this address has to arrive as an error, or
      // the caller couldn't tell the two cases apart.
      answer = () => failure(404, { detail: 'None' });
      const got = lastValueFrom(http.getCall('/payment/transactions/recent/REP1'));
      expect(await got.catch(failureDetail)).toBe('None');
    });

    it('shows nothing for a request after its caller has unsubscribed', async () => {
      const late = new Subject<unknown>();
      answer = () => firstValueFrom(late);
      const waiting = http.getCall('direct').subscribe();
      await vi.waitFor(() => expect(sent).toHaveLength(1));
      waiting.unsubscribe();
      late.next(failure(500));
      // Waits for one turn of the timers, so that the late failure has been dealt with and a wrong
      // message would already be in the list.
      await new Promise((resolve) => setTimeout(resolve));
      expect(shown).toEqual([]);
    });

    it.each<[string, unknown, unknown]>([
      ['a refusal', failure(400, { detail: 'No' }), 'No'],
      ['any other failure', failure(500), 'over'],
    ])('handles %s in the same way after sending the request again', async (_, said, result) => {
      // Each request takes the next reply: the first is refused, the renewal gets a token, and the
      // repeated request gets the answer under test.
      const replies = [failure(403, 'ACCESS TOKEN EXPIRED'), { access_token: token('new', 3600) }, said];
      answer = () => replies.shift();
      const got = lastValueFrom(http.deleteCall('direct'), { defaultValue: 'over' });
      expect(await got.catch(failureDetail)).toEqual(result);
      expect(sent).toEqual(['direct old', 'token', 'direct new']);
    });
  });
});
