import { inject, Service } from '@angular/core';
import { InAppBrowserService } from '../core/device/in-app-browser.service';
import { LocalizationService } from '../core/localization/localization.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import type { BrowserEvents, BrowserHandle } from '../platform/in-app-browser';

/** A screen that opens a hosted page, and what it hears of it. */
export interface HostedPageOpener {
  /** Parts of the addresses that end the visit. The first that fits is told, once, when the window is closing. */
  readonly endings?: readonly string[];
  onEnding?(ending: string, url: string): void;
  /** What the user reads when a page can't be loaded, by the keys of the texts; as a rule that they are blocked. */
  readonly failure?: { readonly header: string; readonly message: string };
  /** Not for an ending. */
  loadOnStartCallBack?(event: BrowserEvents['loadstart']): void;
  loadOnStopCallBack?(event: BrowserEvents['loadstop']): void;
  /** The user has been told, and the window is closing. */
  loadOnErrorCallBack?(event: BrowserEvents['loaderror']): void;
  /** What the page has to say to the app. */
  onMessage?(message: Readonly<Record<string, unknown>>): void;
  /** Once, whoever closed the window; the last that is told. Replaced: for another page. */
  loadOnExitCallBack?(isReplaced: boolean): void;
}

interface Visit {
  readonly opener: HostedPageOpener;
  state: 'hidden' | 'shown' | 'closing' | 'closed';
  /** Ends the loader that stands in for the page until it shows. */
  uncover: () => void;
  window?: BrowserHandle;
}

const FRAME =
  'location=no,clearcache=yes,clearsessioncache=yes,toolbar=yes,hardwareback=no,hidden=yes,usewkwebview=yes';

const blocked = { header: 'accounts.label.blocked', message: 'registration.label.loadOnErrorCallBack' };

/** How long a page may load unseen. After that the user sees it come, and can close it. */
const PATIENCE = 30_000;

/** Android tells of the exit first, and then closes whichever window is there. */
const UNTIL_CLOSED = 1000;

/** Pages of the service's web application and the like, shown in a window over the app. There is one at a time. */
@Service()
export class HostedPageService {
  private readonly iabWk = inject(InAppBrowserService);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  private visit: Visit | undefined;
  private untilFree = Promise.resolve();

  /**
   * Opens a page, in place of the one that is open, and shows it when it has loaded. `look` adds options of the in-app
   * browser. Resolves with false when the page was closed, or another one asked for, before it had a window.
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

  /** Runs in the page that is loaded now. */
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

  /** Once: an iPhone would slide the window in again for every page that it goes on to. */
  private show(visit: Visit): void {
    if (visit.state !== 'hidden') return;
    visit.state = 'shown';
    visit.uncover();
    visit.window?.show();
  }

  private end(visit: Visit): void {
    if (!isOpen(visit)) return;
    // An iPhone tells no exit of a window that was never shown.
    if (visit.state === 'hidden') setTimeout(() => this.exit(visit));
    visit.state = 'closing';
    visit.uncover();
    if (!visit.window) return;
    visit.window.close();
    this.untilFree = new Promise((resolve) => setTimeout(resolve, UNTIL_CLOSED));
  }
}

const isOpen = ({ state }: Visit): boolean => state === 'hidden' || state === 'shown';
