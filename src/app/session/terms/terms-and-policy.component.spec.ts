/*
 * Opens the terms page in an ion-modal and drives it with button clicks and with the outputs of a
 * fake PDF viewer. Requests, opened links and hyperlink events land in `steps` in the order in
 * which they happen, and analytics calls land in `track`, so the tests compare these logs with
 * what they expect. A test opens the modal, plays the reader, and awaits `closed`, since the modal
 * has to be gone before the next test starts.
 */
import { Component, input, output } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { EventsService } from '../../core/events/events.service';
import { HttpFailure } from '../../core/http/failures';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Modals } from '../../core/ui/overlays/modals';
import { PdfViewComponent } from '../../kit/pdf-view/pdf-view.component';
import { InAppBrowser } from '../../platform/in-app-browser';
import { TermsDocument } from './terms-and-policy';
import { TermsAndPolicyComponent } from './terms-and-policy.component';

// Both documents have the same content, but the user still has to read each of them.
const content = { data: 'JVBERi0=' };
const terms: TermsDocument = { type: 'TERMS_OF_SERVICE', version: '4', url: 'https://x.example/terms', content };
/**
 * The address has a scheme that the page must not open. The test of the links taps the button for
 * it and expects nothing to happen.
 */
const notice: TermsDocument = { type: 'PRIVACY_POLICY', version: '2', url: 'javascript:alert(1)', content };

/** Draws nothing. The tests emit its outputs. */
@Component({ selector: 'app-pdf-view', template: '' })
class StillPdfComponent {
  /**
   * Collects the viewers in the order of their creation. The last one belongs to the document on
   * screen, and the length tells how many documents were shown. It is static, so it has to be
   * emptied before each test.
   */
  static shown: StillPdfComponent[] = [];

  readonly source = input.required<string>();
  readonly zoom = input(1);
  readonly loaded = output();
  readonly endReached = output();
  readonly failed = output<string>();
  readonly linkTapped = output<string>();

  constructor() {
    StillPdfComponent.shown.push(this);
  }
}

describe('the terms and the privacy notice', () => {
  let steps: string[];
  let saving: CallResult<unknown>;
  let track: ReturnType<typeof vi.fn>;

  beforeEach(() => {
    steps = [];
    saving = { end: 'answered', value: {} };
    track = vi.fn();
    StillPdfComponent.shown = [];
    // Logs the address and the document as soon as the request is made. `saving` is read at that
    // moment too, so a test can replace it at any time before it taps the button.
    const call = ({ url }: { url: string }, { type, version }: TermsDocument) => {
      steps.push(`${url} ${type} ${version}`);
      return Promise.resolve(saving);
    };
    const open = (url: string, target: string) => steps.push(`${target} ${url}`);
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false, useSetInputAPI: true }),
        { provide: HttpService, useValue: { call } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: track, trackPageView: track } },
        { provide: InAppBrowser, useValue: { open } },
      ],
    });
    // The page imports the real viewer itself, so a provider can't replace it. The fake has the
    // selector `app-pdf-view` and takes its place in the template.
    TestBed.overrideComponent(TermsAndPolicyComponent, {
      remove: { imports: [PdfViewComponent] },
      add: { imports: [StillPdfComponent] },
    });
    // The `oid` becomes part of the address of the request: '/users/REP1/terms-policy'.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'casey', oid: 'REP1' });
    // The page publishes false when it is left, which is logged as 'closing'. True is logged as
    // 'leaving', when a link is opened.
    TestBed.inject(EventsService).subscribe('supplier:openHyperlink', (isOpen) => {
      steps.push(isOpen ? 'leaving' : 'closing');
    });
  });
  // `modal()` takes the first ion-modal in the document, so one left over from an earlier test
  // would be mistaken for the current one.
  afterEach(() => expect(document.querySelectorAll('ion-modal')).toHaveLength(0));

  const modal = () => document.querySelector('ion-modal')!;
  const pdf = () => StillPdfComponent.shown.at(-1)!;
  // Finds a button by the name of its icon or, if it has none, by its trimmed text. The result is
  // undefined if there is no such button, which lets a test wait for one to appear.
  const button = (name: string) =>
    [...modal().querySelectorAll('ion-button')].find(
      (button) => (button.querySelector('ion-icon')?.name ?? button.textContent.trim()) === name,
    )!;
  const agree = () => button('Agree and Continue');

  async function open(...documents: TermsDocument[]) {
    const termsAndPolicyResponse = { tosAcknowledged: false, gppAcknowledged: false, termsAndPolicy: documents };
    const page = () => Promise.resolve(TermsAndPolicyComponent);
    const closed = TestBed.inject(Modals).open(page, { termsAndPolicyResponse });
    await vi.waitFor(() => expect(document.querySelector('ion-modal.show-modal')).toBeTruthy());
    // The promise is wrapped in an object because an async function would otherwise wait for it,
    // and `open` would not return until the modal had closed.
    return { closed };
  }
  // Plays a user who scrolls to the end. The button is enabled when the page is next rendered,
  // hence the wait.
  async function read() {
    pdf().loaded.emit();
    pdf().endReached.emit();
    await vi.waitFor(() => expect(agree().disabled).toBe(false));
  }

  it('are shown one after the other, and each is saved once', async () => {
    // The notice is passed first, but the terms are expected first: the page sets the order, not
    // the server.
    const { closed } = await open(notice, terms);
    expect(modal().textContent).toContain('Sentrova Terms of Service');
    expect(agree().disabled).toBe(true);
    await read();
    // Enlarges the terms, so that the zoom of 1 expected below proves that the next document
    // starts afresh.
    button('add-circle-outline').click();
    agree().click();
    // The second tap comes while the first is still being saved, and must not lead to another
    // request or skip the notice.
    agree().click();

    await vi.waitFor(() => expect(modal().textContent).toContain('Sentrova Privacy Notice'));
    expect(agree().disabled).toBe(true);
    expect(StillPdfComponent.shown).toHaveLength(2);
    expect(pdf().zoom()).toBe(1);
    await read();
    agree().click();
    await closed;
    expect(steps).toEqual([
      '/users/REP1/terms-policy TERMS_OF_SERVICE 4',
      '/users/REP1/terms-policy PRIVACY_POLICY 2',
      'closing',
    ]);
    // Page views and request events share one mock, so the list shows their common order. Each
    // agreement is tracked before its request, and the request before its result.
    expect(track.mock.calls.map(([name]) => name as string)).toEqual([
      'Supplier/TermsAndPolicy',
      'TERMS_OF_SERVICE_Landing',
      'TERMS_OF_SERVICE_agreed',
      'Save_TAP_Ack_Req',
      'Save_TAP_Ack',
      'PRIVACY_POLICY_Landing',
      'PRIVACY_POLICY_agreed',
      'Save_TAP_Ack_Req',
      'Save_TAP_Ack',
    ]);
  });

  // Only a refusal with a detail is tracked as an error. For a refusal without one, or without a
  // signal, the request stays the last event.
  it.each<[CallResult<unknown>, string]>([
    [{ end: 'refused', failure: new HttpFailure(500, '', '', '', { detail: 'Down' }) }, 'Save_TAP_Ack_Error'],
    [{ end: 'refused', failure: new HttpFailure(0, '', '', '', {}) }, 'Save_TAP_Ack_Req'],
    [{ end: 'offline' }, 'Save_TAP_Ack_Req'],
  ])('close even if the agreement cannot be saved: %j', async (result, lastEvent) => {
    saving = result;
    const { closed } = await open(terms, notice);
    await read();
    agree().click();
    await closed;
    // The notice was never shown, as a failed save closes the modal instead of moving on.
    expect(StillPdfComponent.shown).toHaveLength(1);
    expect(track.mock.lastCall?.[0]).toBe(lastEvent);
  });

  it('can be skipped if they cannot be read', async () => {
    const { closed } = await open(terms, notice);
    // The text is rendered as HTML: the `b` element survives, while its `onclick` attribute has to
    // be removed.
    pdf().failed.emit('Not a <b onclick="alert()">PDF</b>');
    await vi.waitFor(() => expect(modal().querySelector('b')?.textContent).toBe('PDF'));
    expect(modal().querySelector('[onclick]')).toBeNull();
    expect(agree().disabled).toBe(true);
    button('Skip & Continue').click();
    await closed;
    // No request was sent, since skipping isn't an agreement.
    expect(steps).toEqual(['closing']);
    expect(track).toHaveBeenLastCalledWith(
      'TERMS_OF_SERVICE_notAgreed',
      expect.objectContaining({ isAcknowledgement: 'false' }),
    );
  });

  it('open web links outside the app, but no links to files on the phone', async () => {
    const { closed } = await open(notice);
    pdf().loaded.emit();
    await vi.waitFor(() => expect(button('open-outline')).toBeTruthy());
    button('open-outline').click();
    pdf().linkTapped.emit('file:///etc/hosts');
    // Neither the address of the notice nor the file link has reached the browser, and no event
    // has told of leaving.
    expect(steps).toEqual([]);
    pdf().linkTapped.emit('https://x.example/more');
    expect(steps).toEqual(['leaving', '_system https://x.example/more']);
    await modal().dismiss();
    await closed;
    expect(steps.at(-1)).toBe('closing');
  });

  it('are enlarged up to five times', async () => {
    const { closed } = await open(terms);
    pdf().loaded.emit();
    await vi.waitFor(() => expect(button('add-circle-outline')).toBeTruthy());
    for (const [name, end] of [
      ['add-circle-outline', 5],
      ['remove-circle-outline', 1],
    ] as const) {
      // Twenty presses of 0.2 add 4, just enough to get from 1 to 5, and the second round takes
      // the same way back.
      for (let press = 0; press < 20; press++) button(name).click();
      await vi.waitFor(() => expect(button(name).disabled).toBe(true));
      expect(pdf().zoom()).toBe(end);
    }
    await modal().dismiss();
    await closed;
  });
});
