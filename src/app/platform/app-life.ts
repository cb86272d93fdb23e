import { Service } from '@angular/core';
import { App } from '@capacitor/app';
import { firstValueFrom, fromEvent, map, merge, Subject } from 'rxjs';
import { onPhone } from './on-phone';

/** The app's life cycle on the phone. In a browser, a hidden tab counts as a paused app. */
@Service()
export class AppLife {
  /** True if the phone started the app in the background, for example because the user reached a place. */
  readonly startedInBackground = document.hidden;

  private readonly pauses = new Subject<void>();
  private readonly resumes = new Subject<void>();
  readonly paused = this.pauses.asObservable();
  readonly resumed = this.resumes.asObservable();
  /**
   * Emits true when the app goes out of sight, and false when it is back. Android also pauses an app that is still in
   * sight, when it asks the user something.
   */
  readonly hidden = fromEvent(document, 'visibilitychange').pipe(map(() => document.hidden));

  constructor() {
    void App.addListener('pause', () => this.pauses.next());
    void App.addListener('resume', () => this.resumes.next());
  }

  /** Resolves once the app is visible: at once, unless the phone started it in the background. */
  async opened(): Promise<void> {
    if (document.hidden) await firstValueFrom(merge(this.resumed, this.hidden));
  }

  /** The build number of the installed app. */
  async build(): Promise<string> {
    return onPhone() ? (await App.getInfo()).build : '1';
  }
}
