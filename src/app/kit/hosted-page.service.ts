import { inject, Service } from '@angular/core';
import { InAppBrowserService } from '../core/device/in-app-browser.service';
import { LocalizationService } from '../core/localization/localization.service';
import { wait } from '../core/time/wait';
import { UiHelperService } from '../core/ui/ui-helper.service';
import type { BrowserEvents, BrowserHandle } from '../platform/in-app-browser';

/** What a screen passes when it opens a hosted page, and how it learns what happens there. */
export interface HostedPageOpener {
  /** Parts of addresses that end the visit. The window closes, and `onEnding` gets the first part that matches. */
  readonly endings?: readonly string[];
  onEnding?(ending: string, url: string): void;
  /** The keys of the texts for a page that can't be loaded. By default they say that the user is blocked. */
  readonly failure?: { readonly header: string; readonly message: string };
  /** Not called for an ending. */
  loadOnStartCallBack?(event: BrowserEvents['loadstart']): void;
  loadOnStopCallBack?(event: BrowserEvents['loadstop']): void;
  /** Called after the user has been told, while the window is closing. */
  loadOnErrorCallBack?(event: BrowserEvents['loaderror']): void;
  /** Called with each message from the page. */
  onMessage?(message: Readonly<Record<string, unknown>>): void;
  /**
   * Called once as the last callback, whether the user or the app closed the window. `isReplaced` is true if another
   * page takes its place.
   */
  loadOnExitCallBack?(isReplaced: boolean): void;
}

interface Visit {
  readonly opener: HostedPageOpener;
  state: 'hidden' | 'shown' | 'closing' | 'closed';
  /** Closes the loader that covers the app until the page shows. */
  uncover: () => void;
  window?: BrowserHandle;
}

const FRAME =
  'location=no,clearcache=yes,clearsessioncache=yes,toolbar=yes,hardwareback=no,hidden=yes,usewkwebview=yes';

const blocked = { header: 'accounts.label.blocked', message: 'registration.label.loadOnErrorCallBack' };

/** How long a page may load in the background. After that it is shown as it is, so that the user can close it. */
const PATIENCE = 30_000;

/** Android reports the exit first and then closes whichever window is open, so the next one has to wait. */
const UNTIL_CLOSED = 1000;

/** Shows pages of the service's web application and similar ones in a window over the app, one at a time. */
@Service()
export class HostedPageService {
  private readonly iabWk = inject(InAppBrowserService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  private visit: Visit | undefined;
  private untilFree = Promise.resolve();

  /**
   * Opens a page in place of the one that is open, and shows it once it has loaded. `look` adds options of the in-app
   * browser. Resolves with false if the page is closed or replaced before it has a window.
   */
  async open(url: string, opener: HostedPageOpener, look = 'enableViewportScale=yes'): Promise<boolean> {
    const former = this.visit;
    const visit: Visit = { opener, state: 'hidden', uncover: () => undefined };
    void this.ui.whileLoading(() => new Promise<void>((resolve) => (visit.uncover = resolve)), 'Please wait...');
    this.visit = visit;
    if (former) this.end(former);
    await this.untilFree;
    if (visit.state !== 'hidden') return false;

    visit.window = this.iabWk.launchBrowser(
      url,
      '_blank',
      `${FRAME},${look}`,
      (event) => isOpen(visit) && this.start(visit, event),
      (event) => isOpen(visit) && this.stop(visit, event),
      (event) => isOpen(visit) && this.fail(visit, event),
      () => this.exit(visit),
    );
    visit.window.on('message').subscribe(({ data }) => {
      const message = (data as { postMessage?: unknown } | null)?.postMessage;
      if (isOpen(visit) && message instanceof Object) opener.onMessage?.(message as Record<string, unknown>);
    });
    setTimeout(() => this.show(visit), PATIENCE);
    return true;
  }

  /** Runs the code in the page that is loaded now. */
  executeScript(code: string): void {
    this.visit?.window?.executeScript({ code });
  }

  close(): void {
    if (this.visit) this.end(this.visit);
  }

  private start({ opener }: Visit, event: BrowserEvents['loadstart']): void {
    const ending = opener.endings?.find((part) => event.url.includes(part));
    if (ending) {
      this.close();
      opener.onEnding?.(ending, event.url);
    } else {
      opener.loadOnStartCallBack?.(event);
    }
  }

  private stop(visit: Visit, event: BrowserEvents['loadstop']): void {
    this.show(visit);
    visit.opener.loadOnStopCallBack?.(event);
  }

  private fail({ opener }: Visit, event: BrowserEvents['loaderror']): void {
    this.close();
    const { header, message } = opener.failure ?? blocked;
    const alert = { header: this.texts.getValue(header), message: this.texts.getValue(message) };
    this.ui.showBasicAlertWithReturnFn(alert, this.texts.getValue('common.OK'));
    opener.loadOnErrorCallBack?.(event);
  }

  private exit(visit: Visit): void {
    if (visit.state === 'closed') return;
    visit.state = 'closed';
    visit.uncover();
    const isReplaced = visit !== this.visit;
    if (!isReplaced) this.visit = undefined;
    visit.opener.loadOnExitCallBack?.(isReplaced);
  }

  /** Shows the window only once: an iPhone would slide it in again for every further page. */
  private show(visit: Visit): void {
    if (visit.state !== 'hidden') return;
    visit.state = 'shown';
    visit.uncover();
    visit.window?.show();
  }

  private end(visit: Visit): void {
    if (!isOpen(visit)) return;
    // An iPhone reports no exit for a window that was never shown.
    if (visit.state === 'hidden') setTimeout(() => this.exit(visit));
    visit.state = 'closing';
    visit.uncover();
    if (!visit.window) return;
    visit.window.close();
    this.untilFree = wait(UNTIL_CLOSED);
  }
}

const isOpen = ({ state }: Visit): boolean => state === 'hidden' || state === 'shown';
