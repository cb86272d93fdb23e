import { inject, Provider, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { AlertOptions } from '@ionic/angular';
import { HttpServiceConfig } from '../app/core/catalogue/http-service-config';
import { HttpFailure, ProblemDetails } from '../app/core/http/failures';
import { CallResult, HttpService } from '../app/core/http/http.service';
import { LocalizationService } from '../app/core/localization/localization.service';
import { Arrivals } from '../app/core/ui/arrivals';
import { ActionSheets } from '../app/core/ui/overlays/action-sheets';
import { Modals } from '../app/core/ui/overlays/modals';
import { Questions } from '../app/core/ui/overlays/questions';
import { UiHelperService } from '../app/core/ui/ui-helper.service';

type Answer = CallResult<unknown>;

export const answered = (value: unknown = {}): Answer => ({ end: 'answered', value });
/** An HTTP 400 with the server's reason. */
export const refused = (problem: ProblemDetails | string = {}): Answer => ({
  end: 'refused',
  failure: new HttpFailure(400, '', '', '', problem),
});

/** A fake `Arrivals.stay` for specs that move their user only by changing the address. */
export const stayAt = (url: () => string) => () => {
  const page = url();
  return () => url() === page;
};

/** The route of a page under test, which knows its address by it. */
export const pageAt = (address: string): Provider => ({
  provide: ActivatedRoute,
  useValue: { snapshot: { pathFromRoot: [{ url: [{ path: address.slice(1) }] }] } },
});

/** The phone's back key. While a page holds it, `onPress` is what it does in place of leaving the page. */
export function fakeBackKey() {
  const key = {
    onPress: undefined as (() => void) | undefined,
    hold(_: number, onPress: () => void) {
      key.onPress = onPress;
      return () => (key.onPress = undefined);
    },
  };
  return key;
}

export type Fakes = ReturnType<typeof fakes>;

/**
 * Fakes for what surrounds a service or a page: the user, the servers and the other pages. A spec adds the `providers`
 * to its test bed, prepares answers, taps and results, and checks the `steps`. A page under test also gets its address
 * and the records that it is handed.
 */
export function fakes(address = '/', handed?: object) {
  const all = {
    /**
     * What the user was shown, which pages opened, and which requests were sent, in order: the texts of alerts,
     * questions, sheets and toasts, "root /login", "get /users/REP1/type", "modal". A step with a record is a pair of
     * text and record.
     */
    steps: [] as unknown[],
    /** The servers' answers, one for each request. The last one is used for all further requests. */
    answers: [answered()] as (Answer | Promise<Answer>)[],
    /** The texts of the buttons that the user taps, in order. When there are none left, the user cancels. */
    taps: [] as (string | Promise<string>)[],
    /** The results of the modals, in order. */
    results: [] as unknown[],
    isOffline: false,
    /** The address where the user is. */
    url: signal(address, { equal: () => false }),
    /** Resolves with the answer after the user has gone to another page. */
    async tooLate(answer: Answer): Promise<Answer> {
      await Promise.resolve();
      all.url.set('/elsewhere');
      return answer;
    },
    /** Brings the page into view again. */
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

  const providers: Provider[] = [
    { provide: HttpService, useValue: http },
    { provide: Arrivals, useValue: arrivals },
    pageAt(address),
    { provide: Modals, useValue: modals },
    { provide: ActionSheets, useValue: sheets },
    { provide: Questions, useFactory: () => questions(inject(LocalizationService)) },
    // The helpers that show nothing keep working.
    {
      provide: UiHelperService,
      useFactory: () => Object.assign(new UiHelperService(), ui(inject(LocalizationService))),
    },
  ];
  return Object.assign(all, { providers });
}
