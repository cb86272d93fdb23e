import { Service } from '@angular/core';
import { App } from '@capacitor/app';
import { firstValueFrom, fromEvent, merge, Subject } from 'rxjs';
import { onPhone } from './on-phone';

/** The app as the phone runs it; in a browser, a hidden tab is a paused app. */
@Service()
export class AppLife {
  /** A phone also starts the app unseen, say to tell it that a place was reached. */
  readonly startedInBackground = document.hidden;

  private readonly pauses = new Subject<void>();
  private readonly resumes = new Subject<void>();
  readonly paused = this.pauses.asObservable();
  readonly resumed = this.resumes.asObservable();

  constructor() {
    void App.addListener('pause', () => this.pauses.next());
    void App.addListener('resume', () => this.resumes.next());
  }

  /** Resolves when the user has the app before them: at once, unless the phone has started it unseen. */
  async opened(): Promise<void> {
    if (document.hidden) await firstValueFrom(merge(this.resumed, fromEvent(document, 'visibilitychange')));
  }

  /** The build number of the installed app. */
  async build(): Promise<string> {
    return onPhone() ? (await App.getInfo()).build : '1';
  }
}
