/*
 * Tests how BadgeRequests turns one request into a PIN, a refusal or nothing, including the
 * declarations that a facility may ask for in between. The HTTP stub holds a request open until
 * the test answers it, so the test decides the order of answers, declarations and page exits. A
 * typical test calls `ask`, answers with `statements`, takes the page's callbacks from
 * `declarations` and answers the next request with a PIN.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Arrivals } from '../../core/ui/arrivals';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CommonProvider } from '../../session/common-provider';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { BadgeRequestForm, Declarations } from './badge-form';
import { BadgeRequests, DeclarationsArrival } from './badge-requests';

describe('BadgeRequests', () => {
  // The stub reads this when it is called, so a test can change it after the setup.
  let mayVisit: boolean;
  /** The requests that wait for an answer. */
  let asked: { body: Partial<Declarations & { customerOid: string }>; answer: (result: CallResult<unknown>) => void }[];
  let told: string[];
  let requests: BadgeRequests;
  const open = vi.fn((_: string, __: DeclarationsArrival) => Promise.resolve(true));

  beforeEach(() => {
    mayVisit = true;
    asked = [];
    told = [];
    // The mock outlives a single test, and `declarations` finds pages by their index among its
    // calls, so old calls would shift the count.
    open.mockClear();
    // The promise stays pending until a test calls `answer`. The first argument, the service
    // entry, is ignored.
    const call = (_: object, body: object) => new Promise((answer) => asked.push({ body, answer }));
    // Alerts and in-app messages land in the same list. An alert without texts is recorded as an
    // empty string, because joining no texts gives ''.
    const tell = (...texts: string[]) => void told.push(texts.join(': '));
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: UserProfileRefreshService, useValue: { mayVisit: () => Promise.resolve(mayVisit) } },
        {
          provide: UiHelperService,
          useValue: { whileLoading: (work: () => unknown) => work(), showAlert: tell, showBasicAlert: tell },
        },
        { provide: CommonProvider, useValue: { showInAppMessage: (text: string) => Promise.resolve(tell(text)) } },
        { provide: Arrivals, useValue: { open, url: signal('') } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1001', actorType: 'VREP' });
    requests = TestBed.inject(BadgeRequests);
  });

  const formValue = { dateOfVisit: '2024-03-05', timeOfVisit: '14:07' } as BadgeRequestForm;
  const ask = (customerOid: string) =>
    requests.getDigitalPrintBadgeService({ formValue, customerOid, isFrom: 'pin', isInsideFence: false });
  // Takes the oldest unanswered request. It has to wait, because the company check comes before
  // the call; `expect.fail` throws, which makes `waitFor` try again. Since the request is removed,
  // an empty `asked` later means that nothing further was sent.
  const next = () => vi.waitFor(() => asked.shift() ?? expect.fail('Nothing was asked'));
  const answered = (value: object): CallResult<unknown> => ({ end: 'answered', value });
  const statements = answered({ digitalBadgeDetailId: 'X', questionDetails: { CUSTOMER: [{ id: 'Q1' }] } });
  // Page 0 is the first one opened in the test. Calls are not removed, so the same index gives the
  // same page again.
  const declarations = (page: number) => vi.waitFor(() => open.mock.calls[page]?.[1] ?? expect.fail('No page opened'));

  it('gives each visit its own PIN, even if another one is issued during its declarations', async () => {
    const first = ask('C1');
    (await next()).answer(statements);
    const page = await declarations(0);
    expect(page.declarationStatements).toEqual({ CUSTOMER: [{ id: 'Q1' }] });

    const second = ask('C2');
    (await next()).answer(answered({ otp: '2222' }));
    expect(await second).toMatchObject({ answer: { otp: '2222' } });

    // Not awaited: `declare` resolves only after the reply, which the test sends below.
    void page.declare({ digitalBadgeDetailId: 'X', answers: [] });
    const again = await next();
    expect(again.body).toMatchObject({ customerOid: 'C1', digitalBadgeDetailId: 'X' });
    again.answer(answered({ otp: '1111' }));
    expect(await first).toMatchObject({ answer: { otp: '1111', printDigitally: 'No' } });
  });

  it('lets the user declare again after a failure, and opens further statements', async () => {
    const result = ask('C1');
    (await next()).answer(statements);
    const page = await declarations(0);
    // The failure leaves the page usable, so its second `declare` sends again. The statements in
    // reply to that open page 1.
    for (const answer of [{ end: 'reported' }, statements] as const) {
      const declared = page.declare({ digitalBadgeDetailId: 'X', answers: [] });
      (await next()).answer(answer);
      await declared;
    }
    void (await declarations(1)).declare({ digitalBadgeDetailId: 'X', answers: [] });
    (await next()).answer(answered({ otp: '1111' }));
    expect(await result).toMatchObject({ answer: { otp: '1111' } });
  });

  it('asks for no second PIN if the user declares again while the first one is being stored', async () => {
    const result = ask('C1');
    (await next()).answer(statements);
    const page = await declarations(0);
    const declared = page.declare({ digitalBadgeDetailId: 'X', answers: [] });
    (await next()).answer(answered({ otp: '1111' }));
    await declared;
    // The first declaration ended the request, so this one resolves without sending.
    await page.declare({ digitalBadgeDetailId: 'X', answers: [] });
    expect(asked).toEqual([]);
    expect(await result).toMatchObject({ answer: { otp: '1111' } });
  });

  it('resolves with undefined if the user declares nothing', async () => {
    const result = ask('C1');
    (await next()).answer(statements);
    (await declarations(0)).leave();
    expect(await result).toBeUndefined();
  });

  // `leave` waits for the declarations in flight. A PIN has then already settled the result; a
  // reported failure has not, so `leave` ends it with undefined.
  it.each<[string, CallResult<unknown>, unknown]>([
    ['with the PIN that still arrives', answered({ otp: '1111' }), { answer: { otp: '1111' } }],
    ['without a PIN', { end: 'reported' }, undefined],
  ])('ends %s if the user leaves while their declarations are being sent', async (_, answer, end) => {
    const result = ask('C1');
    (await next()).answer(statements);
    const page = await declarations(0);
    void page.declare({ digitalBadgeDetailId: 'X', answers: [] });
    const { answer: reply } = await next();
    page.leave();
    reply(answer);
    await (end ? expect(result).resolves.toMatchObject(end) : expect(result).resolves.toBeUndefined());
  });

  it('continues with further statements even after the first page has closed', async () => {
    const result = ask('C1');
    (await next()).answer(statements);
    const first = await declarations(0);
    void first.declare({ digitalBadgeDetailId: 'X', answers: [] });
    (await next()).answer(statements);
    const second = await declarations(1);
    // The first page's declaration counts as done once the second page has opened, so leaving it
    // must not settle the result as undefined.
    first.leave();
    void second.declare({ digitalBadgeDetailId: 'X', answers: [] });
    (await next()).answer(answered({ otp: '1111' }));
    expect(await result).toMatchObject({ answer: { otp: '1111' } });
  });

  it('ends if the page with the statements cannot open', async () => {
    open.mockResolvedValueOnce(false);
    const result = ask('C1');
    (await next()).answer(statements);
    expect(await result).toBeUndefined();
  });

  // The message has three parts, split at '#:#'. In the first row they are 'x', 'true' and the
  // text, and only 'true' in the middle lets a VREP see it.
  it.each([
    ['VREP', 'x#:#true#:#Use the east entrance', ['Use the east entrance']],
    ['VREP', 'x#:#false#:#Use the east entrance', []],
    ['VREP', null, []],
    ['BUYR', 'x#:#true#:#Use the east entrance', []],
  ] as const)('shows a %s a message only if it is marked for that: %s', async (actorType, Message, messages) => {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', actorType });
    const result = ask('C1');
    (await next()).answer(answered({ otp: '1111', Message }));
    expect(await result).toMatchObject({ answer: { otp: '1111' } });
    expect(told).toEqual(messages);
  });

  // A failure that is a plain string becomes the refusal and raises no alert; one with an error
  // code is shown and gives undefined.
  it.each<[string, CallResult<unknown>, unknown, string[]]>([
    ['a refusal, which the user has read', { end: 'refused', failure: 'Denied' }, { refusal: 'Denied' }, []],
    [
      'an error that the user has not seen yet',
      { end: 'refused', failure: { errorCode: '1', longMessage: 'No badge today', shortMessage: '' } },
      undefined,
      ['No badge today'],
    ],
    ['an answer with neither PIN nor badge', answered({ badgeNumber: 'B1' }), undefined, ['']],
    ['a lost signal', { end: 'offline' }, undefined, []],
  ])('ends with %s', async (_, answer, end, messages) => {
    const result = ask('C1');
    (await next()).answer(answer);
    expect(await result).toEqual(end);
    expect(told).toEqual(messages);
  });

  it('sends no request if the company may not visit', async () => {
    mayVisit = false;
    expect(await ask('C1')).toBeUndefined();
    expect(asked).toEqual([]);
  });
});
