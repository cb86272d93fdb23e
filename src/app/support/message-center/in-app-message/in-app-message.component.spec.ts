/*
 * Drives the real message list and the real message service against a fake HTTP layer, and checks
 * what the user sees and what is sent. The fake request function takes its results from `answers`
 * and logs each request in `steps`, where toasts, alerts and opened pages are logged too, so one
 * array shows the order of everything. Every test starts after the first page has loaded, which is
 * why many of them skip the first entry. Taps and scrolling go through the page's elements and
 * then wait until the view has settled.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../../testing/fakes';
import { scrollToEnd } from '../../../../testing/views';
import { HttpServiceConfig } from '../../../core/catalogue/http-service-config';
import { EventsService } from '../../../core/events/events.service';
import { CallResult, HttpService } from '../../../core/http/http.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { wait } from '../../../core/time/wait';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { InAppMessageService } from '../in-app-message.service';
import { MESSAGE_CENTER, MessageCenterMessage } from '../mails';
import { InAppMessageComponent } from './in-app-message.component';

const mail = (messageId: string, status: 'READ' | 'UNREAD' = 'UNREAD') =>
  ({ messageId, subject: `Subject ${messageId}`, status, createdEpochTime: 0 }) as MessageCenterMessage;
/**
 * The end is excluded: ids(0, 10) gives "0" to "9", which is exactly one full page.
 */
const ids = (from: number, to: number) => Array.from({ length: to - from }, (_, i) => String(from + i));
/**
 * The default total of 12 is more than the ten messages of the first page, so the list still has a
 * reason to ask for page 1 when it is scrolled. The unread count is 3 whatever the messages say.
 */
const page = (messageIds: string[], totalNoOfRecords = 12): CallResult<unknown> => ({
  end: 'answered',
  value: { messageList: messageIds.map((id) => mail(id)), totalNoOfRecords, totalUnreadRecords: 3 },
});
/**
 * An answer without a message list. It is enough for a change, but the list has to treat it as a
 * failed load.
 */
const done: CallResult<unknown> = { end: 'answered', value: {} };
const refused: CallResult<unknown> = { end: 'refused', failure: 'Not now' };

describe('the message center', () => {
  let fixture: ComponentFixture<InAppMessageComponent>;
  let steps: string[];
  let queries: string[];
  /** Whether the last request had neither a loader nor messages. */
  let isQuiet: boolean | undefined;
  /** The answers to the next requests. The last one is repeated. */
  let answers: CallResult<unknown>[];
  /** The button that the user taps when they are asked. */
  let reply: 'common.yes' | 'common.no';
  const url = signal(MESSAGE_CENTER);

  // Creates the component and waits for its first load, so `steps` is ["get 0"] when a test
  // begins.
  beforeEach(async () => {
    steps = [];
    queries = [];
    answers = [page(ids(0, 10))];
    reply = 'common.yes';
    url.set(MESSAGE_CENTER);
    // List requests arrive as a query string and are logged by page number, such as "get 1".
    // Changes arrive as an object or array and are logged as JSON, with the message id before it
    // if it is part of the path.
    const call = ({ reqType, appendPathVar, quiet }: HttpServiceConfig, request: object | string) => {
      isQuiet = quiet;
      if (typeof request === 'string') queries.push(request);
      const said = typeof request === 'string' ? new URLSearchParams(request).get('page') : JSON.stringify(request);
      steps.push([reqType, appendPathVar, said].filter(Boolean).join(' '));
      // The last answer stays in the array, so a test that sets one answer gets it for any number
      // of requests.
      return Promise.resolve(answers.length > 1 ? answers.shift() : answers[0]);
    };
    const open = (to: string, { messageId }: { messageId: string }) => steps.push(`open ${to} ${messageId}`);
    // Looks the tapped button up in the replies that the code offers, so the test also depends on
    // "yes" being mapped to true.
    const ask = (_: object, replies: Record<string, boolean>) => Promise.resolve(replies[reply]);
    const ui = {
      whileLoading: (work: () => Promise<unknown>) => work(),
      showToast: ({ message }: { message: string }) => steps.push(message),
      showAlert: (message: string) => steps.push(`alert ${message}`),
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        pageAt(MESSAGE_CENTER),
        { provide: Arrivals, useValue: { url, stay: stayAt(url), open } },
        { provide: HttpService, useValue: { call } },
        { provide: Questions, useValue: { ask } },
        { provide: UiHelperService, useValue: ui },
      ],
    });
    // This has to come before the component is created, because the first request already contains
    // the user's id.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan' });
    fixture = TestBed.createComponent(InAppMessageComponent);
    fixture.autoDetectChanges();
    await settled();
  });

  // Two rounds, because rendering after the first can start work that needs another turn. With
  // fake timers a real wait would never end, so the fake clock is advanced by zero instead.
  async function settled(): Promise<void> {
    for (let i = 0; i < 2; i++) {
      if (vi.isFakeTimers()) await vi.advanceTimersByTimeAsync(0);
      else await wait(0);
      TestBed.tick();
    }
  }
  const text = () => (fixture.nativeElement as HTMLElement).textContent;
  const rows = () => (fixture.nativeElement as HTMLElement).querySelectorAll('.swiped-row').length;
  // Clicks the first element in document order whose accessible name begins with `name`, so a
  // short name such as "Delete" can fit several elements. It throws if none fits.
  async function tap(name: string): Promise<void> {
    const all = (fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(
      'button, input, ion-button, [tab]',
    );
    // Ionic moves the label of a button to an element inside it.
    const label = (one: Element | null | undefined) => one?.getAttribute('aria-label');
    const nameOf = (one: HTMLElement) =>
      label(one) ?? label(one.shadowRoot?.querySelector('[aria-label]')) ?? one.textContent.trim();
    [...all].find((one) => nameOf(one).startsWith(name))!.click();
    await settled();
  }
  async function scroll(): Promise<void> {
    scrollToEnd(fixture.nativeElement as HTMLElement);
    await settled();
  }

  // The second request is answered with nothing usable, and the ten rows of the first page must
  // survive that.
  it.each<[string, CallResult<unknown>]>([
    ['empty', page([])],
    ['refused', refused],
  ])('keeps its messages when a later page is %s', async (_, answer) => {
    answers = [answer];
    await scroll();
    expect([steps, rows()]).toEqual([['get 0', 'get 1'], 10]);
    expect(text()).not.toContain('No messages found');
  });

  // The last case is an answer that arrived but has no message list, and it must read like a
  // failure rather than like an empty list. "Reload" then has to recover from each of them.
  it.each<[string, CallResult<unknown>]>([
    ['No messages found', page([])],
    ['Please reload to see the messages', refused],
    ['Please reload to see the messages', { end: 'offline' }],
    ['Please reload to see the messages', done],
  ])('says "%s" in place of a list after %o', async (message, answer) => {
    answers = [answer];
    await tap('Messages');
    expect(text()).toContain(message);
    answers = [page(['7'])];
    await tap('Reload');
    expect(rows()).toBe(1);
  });

  it('searches for the text that was last submitted, and lists all messages after "Back"', async () => {
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'a+b@x.example' });
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('ion-fab-list ion-fab-button')!.click();
    await settled();
    const field = (fixture.nativeElement as HTMLElement).querySelector('ion-searchbar')!;
    const type = (value: string) => field.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    // Typed but not submitted, so the scroll that follows must still load page 1 without a filter.
    type('Ann & Co');
    await scroll();
    field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await settled();
    // Again only typed: the next page has to belong to the search for "Ann & Co", or the list
    // would mix two searches.
    type('Ann & Co in May');
    await scroll();
    await tap('Back');
    const all = (page: number) => `page=${page}&size=10&receiverId=a%252Bb%2540x.example&messageType=INAPP`;
    const found = ['senderName', 'subject', 'messagePreview'].map((field) => `&${field}=Ann%20%26%20Co`).join('');
    expect(queries.slice(1)).toEqual([all(1), all(0) + found, all(1) + found, all(0)]);
  });

  it('shows a message that the user has tapped outside the app, as read', async () => {
    // The server still lists message 10 as unread and counts 3 unread ones. The page has to show
    // it as read and the badge as 2, and leave message 0 alone.
    answers = [page(['10', '0'])];
    TestBed.inject(EventsService).publish('user:readPushMessage', '10');
    await settled();
    const names = [...(fixture.nativeElement as HTMLElement).querySelectorAll('[aria-label^="Mark as"]')];
    expect(names.map((button) => button.ariaLabel)).toEqual(['Mark as unread: Subject 10', 'Mark as read: Subject 0']);
    expect((fixture.nativeElement as HTMLElement).querySelector('ion-badge')!.textContent).toBe('2');
    expect(isQuiet).toBe(true);
  });

  // Only a missing connection or session keeps the message closed. If the server merely refuses
  // the change, the user can still read the message.
  it.each<[CallResult<unknown>['end'], boolean]>([
    ['answered', true],
    ['refused', true],
    ['reported', true],
    ['offline', false],
    ['signedOut', false],
  ])('opens a message if the request to mark it as read ended as "%s": %s', async (end, isOpened) => {
    answers = [{ end } as CallResult<unknown>];
    await tap('Subject 4');
    const opened = isOpened ? [`open ${MESSAGE_CENTER}/inAppMsgDetail 4`] : [];
    expect(steps.slice(1)).toEqual(['patch 4 {"status":"READ"}', ...opened]);
  });

  it('opens no message if the user has left meanwhile', async () => {
    answers = [done];
    // Not awaited yet: the click happens at once, and the address changes before the answer to the
    // request is handled.
    const opened = tap('Subject 4');
    url.set('/elsewhere');
    await opened;
    expect(steps.slice(1)).toEqual(['patch 4 {"status":"READ"}']);
  });

  it('deletes neither a message nor the selection if the user taps "No"', async () => {
    reply = 'common.no';
    await tap('Delete Subject 4');
    expect(steps).toEqual(['get 0']);
    await tap('Select Subject 4');
    await tap('Delete');
    expect(steps).toEqual(['get 0']);
  });

  it('says why a change was refused, and changes nothing', async () => {
    answers = [refused];
    await tap('Select Subject 4');
    await tap('Delete');
    const change = JSON.stringify([{ messageId: '4', status: 'DELETE' }]);
    // No "get" follows the alert, since a refused change neither edits nor reloads the list.
    expect([steps.slice(1), rows()]).toEqual([[`patch ${change}`, 'alert Not now'], 10]);
  });

  it('updates all messages that are still selected, even if they are no longer loaded', async () => {
    answers = [page(['10'])];
    await scroll();
    // The second tap on 3 takes it out again, which leaves 10 and 2 in the order in which they
    // were chosen.
    for (const id of [10, 3, 2, 3]) await tap(`Select Subject ${id}`);
    // The change gets the first answer and the reload the second, which no longer contains message
    // 10.
    answers = [done, page(ids(0, 10))];
    // The clock is replaced before the tap, so that the pauses of 100 and 2000 ms after a change
    // run on it. Advancing it by 2100 ms covers both.
    vi.useFakeTimers();
    await tap('Mark as read');
    await vi.advanceTimersByTimeAsync(2100);
    const changes = ['10', '2'].map((messageId) => ({ messageId, status: 'READ' }));
    expect(steps.slice(2)).toEqual([`patch ${JSON.stringify(changes)}`, 'Conversation(s) marked as read', 'get 0']);
    expect(
      TestBed.inject(InAppMessageService)
        .selectedMails()
        .map(({ status }) => status),
    ).toEqual(['READ', 'READ']);
  });
});
