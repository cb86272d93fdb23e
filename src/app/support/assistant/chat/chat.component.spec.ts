/*
 * Operates the chat page through its elements, and checks the entries it shows and the requests it
 * sends. The navigation and the access token are faked, while ChatAgent builds real requests for
 * Angular's testing back end, where each waits until the test answers it. `beforeEach` already
 * opens the page with a question, so every test starts with one pending request. Later steps
 * depend on that first exchange, which fills the first two rows of the log.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../../testing/fakes';
import { environment } from '../../../../environments/environment';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { CommonProvider } from '../../../session/common-provider';
import { ChatComponent } from './chat.component';

/**
 * Shown both when an answer is lost and when it has no words.
 */
const noAnswer = 'Something went wrong while loading the data. Please refresh the page or try again later!';

describe('a conversation with the assistant', () => {
  let fixture: ComponentFixture<ChatComponent>;
  let backEnd: HttpTestingController;
  // Read at each call, so a test can take the token away between two questions.
  let token: string | undefined;
  // What the page finds when it is entered. A question begins a conversation, an empty object ends
  // the open one, and undefined leaves it as it is.
  let handed: object | undefined;
  // With the default comparison, setting '/chat' again would change nothing, and the page wouldn't
  // notice that it has been entered a second time.
  const url = signal('/chat', { equal: () => false });

  beforeEach(async () => {
    token = 'T1';
    handed = { userPrompt: ' What now? ', type: 'predefinedPrompt' };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideIonicAngular(),
        pageAt('/chat'),
        { provide: Arrivals, useValue: { url, take: () => handed } },
        { provide: CommonProvider, useValue: { getUserAccessToken: () => Promise.resolve(token) } },
      ],
    });
    // The spaces around the name show which parts of the request are trimmed.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', oid: 'REP1', firstName: ' Jo ' });
    backEnd = TestBed.inject(HttpTestingController);
    fixture = TestBed.createComponent(ChatComponent);
    await fixture.whenStable();
  });

  /** The pending request with the next question. */
  const question = () => backEnd.expectOne(`${environment.chatAgentUrl}/v2/agent_chat`);
  // The texts of the log from top to bottom, with the questions and the answers as separate rows.
  // A pending answer reads 'Thinking...'.
  async function entries(): Promise<string[]> {
    await fixture.whenStable();
    const rows = (fixture.nativeElement as HTMLElement).querySelector('[role=log]')!.children;
    return [...rows].map(({ textContent }) => textContent.trim());
  }
  async function ask(text: string): Promise<void> {
    const page = fixture.nativeElement as HTMLElement;
    // Ionic's own event carries the text in `detail.value`. It must come before the Enter key,
    // which sends what the page holds by then.
    page.querySelector('ion-textarea')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
    page.querySelector('ion-textarea')!.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await fixture.whenStable();
  }
  async function enter(records: object | undefined): Promise<void> {
    // Has to change before `url` does, because the new URL makes the page take the records.
    handed = records;
    url.set('/chat');
    await fixture.whenStable();
  }

  it("begins with the question from the last page, and sends the user's details with it", async () => {
    expect(await entries()).toEqual(['What now?', 'Thinking...']);
    const { request } = question();
    expect(request.headers.get('authorizationtoken')).toBe(environment.chatAgentAuthKey);
    expect(request.headers.get('Authorization')).toBe('Bearer T1');
    // `toEqual` compares the whole body, so a field that is added to the request has to be added
    // here too. The question keeps its spaces, although the log shows it without them.
    expect(request.body).toEqual({
      query: ' What now? ',
      chat_id: '',
      tool_params: {
        authorization: 'Bearer T1',
        user_oid: 'REP1',
        email: 'jordan',
        vendor_oid: '',
        fein: '',
        first_name: 'Jo',
        last_name: '',
        legal_name: '',
        organization_eid: '',
        time_zone_id: '',
        is_admin_user: false,
      },
      user_data: { user_id: 'REP1', email_id: 'jordan', first_name: ' Jo ', last_name: '' },
    });
  });

  // The last column is the id that the next question must carry. An answer without an id clears
  // the earlier 'C1', so the question after it starts a new conversation.
  it.each<[string, object | null, string, string]>([
    ['an answer', { chat_id: 'C2', response: '**Go**' }, 'Go', 'C2'],
    ['an answer without words', { chat_id: 'C2' }, noAnswer, 'C2'],
    ['an answer without an id', { response: 'Go' }, 'Go', ''],
    ['an empty one', null, noAnswer, ''],
  ])('goes on after %s', async (_, answer, text, chatId) => {
    // Sets the id to 'C1' first. Only then can the test tell whether the second answer replaced
    // it, cleared it or left it alone.
    question().flush({ chat_id: 'C1', response: 'Hello' });
    await ask('  And then?');
    question().flush(answer);
    // Skips the first question and its answer.
    expect((await entries()).slice(2)).toEqual(['And then?', text]);
    await ask('More');
    expect(question().request.body).toMatchObject({ query: 'More', chat_id: chatId });
  });

  it('keeps its id if an answer is lost', async () => {
    question().flush({ chat_id: 'C1', response: 'Hello' });
    await ask('And then?');
    // Fails like a lost connection. No answer arrives at all, so the id stays 'C1', unlike after
    // an answer that lacks one.
    question().error(new ProgressEvent('error'));
    expect((await entries()).at(-1)).toBe(noAnswer);
    await ask('Again');
    expect(question().request.body).toMatchObject({ chat_id: 'C1' });
  });

  it('sends nothing without a token, and no blank questions', async () => {
    question().flush({ response: 'Hello' });
    token = undefined;
    await ask('And then?');
    await ask(' \n ');
    // The question without a token is shown with an explanation, while the blank one leaves no
    // trace in the log.
    expect((await entries()).slice(2)).toEqual(['And then?', 'Unable to authenticate. Please try again.']);
    // Fails if a request is still open, which proves that neither question was sent.
    backEnd.verify();
  });

  it('is still there when the user comes back, and ends when a new one begins', async () => {
    // Without records, the page must keep both the conversation and its pending request.
    await enter(undefined);
    expect(await entries()).toEqual(['What now?', 'Thinking...']);
    // Kept in a variable, so that the same request can be checked after the new conversation has
    // begun.
    const open = question();
    await enter({});
    expect(await entries()).toEqual([]);
    // If the request went on, its late answer could turn up in the new conversation.
    expect(open.cancelled).toBe(true);
  });
});
