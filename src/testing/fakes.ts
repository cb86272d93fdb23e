import { inject, Provider, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { AlertOptions } from '@ionic/angular';
import { HttpServiceConfig } from '../app/core/catalogue/http-service-config';
import { HttpFailure, ProblemDetails } from '../app/core/http/failures';
import { CallResult, HttpService } from '../app/core/http/http.service';
import { LocalizationService } from '../app/core/localization/localization.service';
import { ActionSheets } from '../app/core/ui/overlays/action-sheets';
import { Arrivals } from '../app/core/ui/arrivals';
import { Modals } from '../app/core/ui/overlays/modals';
import { Questions } from '../app/core/ui/overlays/questions';
import { UiHelperService } from '../app/core/ui/ui-helper.service';

type Answer = CallResult<unknown>;

export const answered = (value: unknown = {}): Answer => ({ end: 'answered', value });
/** An HTTP 400, with the reason that it gives. */
export const refused = (problem: ProblemDetails | string = {}): Answer => ({
  end: 'refused',
  failure: new HttpFailure(400, '', '', '', problem),
});

/** `Arrivals.stay` for a spec that moves its user by their address alone. */
export const stayAt = (url: () => string) => () => {
  const page = url();
  return () => url() === page;
};

export type Fakes = ReturnType<typeof fakes>;

/**
 * What surrounds a service or a page: the user, the servers and the other pages. A spec puts the `providers` into its
 * test bed, prepares what comes back, and looks at the `steps`. A page under test gets its address and what it is handed.
 */
export function fakes(address = '/', handed?: object) {
  const all = {
    /**
     * What the user was shown, where they were led and what the servers were asked, in this order: the texts of alerts,
     * questions, sheets and toasts, "root /login", "get /users/REP1/type", "modal". Records stand behind them in a pair.
     */
    steps: [] as unknown[],
    /** What the servers say to one request after the other; the last of them for good. */
    answers: [answered()] as (Answer | Promise<Answer>)[],
    /** The buttons that the user taps one after the other. Without one they leave what is open. */
    taps: [] as (string | Promise<string>)[],
    /** What one modal after the other closes with. */
    results: [] as unknown[],
    isOffline: false,
    /** Where the user is. */
    url: signal(address, { equal: () => false }),
    /** An answer that comes when the user has already gone elsewhere. */
    async tooLate(answer: Answer): Promise<Answer> {
      await Promise.resolve();
      all.url.set('/elsewhere');
      return answer;
    },
    /** Brings the page into view once more. */
    enter(records?: object): void {
      handed = records;
      all.url.set(address);
    },
  };

  const note = (what: string, records?: object | string): void => {
    all.steps.push(typeof records === 'object' ? [what, records] : [what, records].filter(Boolean).join(' '));
  };
  const noteText = ({ header, message }: AlertOptions) => note([header, message as string].filter(Boolean).join(': '));
  const tap = async <T>(buttons: [text: string | undefined, T][]): Promise<T | undefined> => {
    const tapped = await all.taps.shift();
    if (tapped === undefined) return undefined;
    const button = buttons.find(([text]) => text === tapped);
    if (!button) throw new Error(`No button "${tapped}" among ${buttons.map(([text]) => text).join(', ')}`);
    return button[1];
  };

  const send = async ({ reqType, url }: HttpServiceConfig, request: object | string) => {
    note(`${reqType} ${url}`, request);
    return (await (all.answers.length > 1 ? all.answers.shift() : all.answers[0]))!;
  };
  const http: Partial<HttpService> = {
    call: <T>(...call: Parameters<typeof send>) => send(...call) as Promise<CallResult<T>>,
    async answerTo<T>(...call: Parameters<typeof send>) {
      const answer = await send(...call);
      return answer.end === 'answered' ? (answer.value as T) : undefined;
    },
    async invokeService(entry, request, onSuccess, onError) {
      const answer = await send(entry, request);
      if (answer.end === 'answered') onSuccess?.(answer.value as never);
      if (answer.end !== 'refused') return answer.end;
      onError?.(answer.failure);
      return onError ? 'refused' : 'reported';
    },
  };

  const arrivals: Partial<Arrivals> = {
    url: all.url,
    open(url, records, how) {
      note(how ? `${how} ${url}` : url, records);
      return Promise.resolve(true);
    },
    back() {
      note('back');
      return Promise.resolve(true);
    },
    take() {
      const taken = handed;
      handed = undefined;
      return taken;
    },
    stay: stayAt(all.url),
  };

  const modals: Partial<Modals> = {
    open<R>(_: unknown, inputs: object) {
      note('modal', inputs);
      return Promise.resolve(all.results.shift() as R);
    },
    openBlockingModal<R>(_: unknown, inputs = {}) {
      note('modal', inputs);
      return { closed: Promise.resolve(all.results.shift() as R), close: () => Promise.resolve() };
    },
    isAnyOpen: () => false,
  };

  const sheets: Partial<ActionSheets> = {
    choose(header, options) {
      note(header);
      return tap(options.map(({ text, value }) => [text, value]));
    },
  };

  const questions = (texts: LocalizationService): Partial<Questions> => ({
    ask(options, answers) {
      noteText(options);
      return tap(Object.entries(answers).map(([key, answer]) => [texts.getValue(key), answer]));
    },
    async tell(message = '', { header = texts.getValue('common.alert'), button = 'common.OK' } = {}) {
      noteText({ header, message: message || texts.getValue('common.somethingWentWrong.message') });
      return !!(await tap([[texts.getValue(button), true]]));
    },
  });

  const ui = (texts: LocalizationService): Partial<UiHelperService> => ({
    showAlert: (message) => note(message || texts.getValue('common.somethingWentWrong.message')),
    showConfirmAlert(options) {
      noteText(options);
      const buttons = (options.buttons ?? []).filter((button) => typeof button === 'object');
      if (buttons.length) void tap(buttons.map(({ text, handler }) => [text, handler])).then((onTap) => onTap?.({}));
    },
    showToast(options, onClosed) {
      noteText(options as AlertOptions);
      onClosed?.();
    },
    whileLoading: (work) => work(),
    isNetworkConnected: () => !all.isOffline,
  });

  const route = { snapshot: { pathFromRoot: [{ url: [{ path: address.slice(1) }] }] } };
  const providers: Provider[] = [
    { provide: HttpService, useValue: http },
    { provide: Arrivals, useValue: arrivals },
    { provide: ActivatedRoute, useValue: route },
    { provide: Modals, useValue: modals },
    { provide: ActionSheets, useValue: sheets },
    { provide: Questions, useFactory: () => questions(inject(LocalizationService)) },
    // Its small helpers, which show nothing, stay as they are.
    {
      provide: UiHelperService,
      useFactory: () => Object.assign(new UiHelperService(), ui(inject(LocalizationService))),
    },
  ];
  return Object.assign(all, { providers });
}
