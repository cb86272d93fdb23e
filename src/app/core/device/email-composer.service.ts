/*
 * Hands a recipient and an optional subject to the platform's mail, after telling the rest of the
 * app that another app opens.
 */
import { inject, Service } from '@angular/core';
import { Mail } from '../../platform/mail';
import { EventsService } from '../events/events.service';

@Service()
export class EmailComposerService {
  private readonly mail = inject(Mail);
  private readonly events = inject(EventsService);

  launchEmailComposer(to: string, subject?: string): void {
    // Handlers run before `publish` returns, so they know of it before the composer opens.
    this.events.publish('user:dependantAppOpened', true);
    this.mail.compose(to, subject);
  }
}
