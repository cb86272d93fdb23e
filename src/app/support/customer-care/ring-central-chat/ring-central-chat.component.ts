/*
 * Opens the live chat in a hosted window on entry and hands itself over as the opener, so that the
 * window reports back through the three callbacks. The start is tracked with the user's details,
 * the stop adds styles to the chat's page, and the exit leads back to the page before this one.
 * The exit relies on isHere, which must therefore be taken before the window opens.
 */
import { Component, inject } from '@angular/core';
import { lightFormat } from 'date-fns/lightFormat';
import { environment } from '../../../../environments/environment';
import { AnalyticsService } from '../../../core/analytics/analytics.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { Arrivals } from '../../../core/ui/arrivals';
import { whenEntered } from '../../../core/ui/when-entered';
import { HostedPageOpener, HostedPageService } from '../../../kit/hosted-page.service';

/** Adds space above the first message, and gives the chat's overlay its full height. */
const insertLook = `
  const look = document.createElement('style');
  look.textContent = 'body { margin-top: 15px } .surf-overlay { height: 100% }';
  document.head.append(look);`;

/** An empty page behind the window of the live chat, which closes with that window. */
@Component({ selector: 'app-ring-central-chat', template: '' })
export class RingCentralChatComponent implements HostedPageOpener {
  private readonly window = inject(HostedPageService);
  private readonly arrivals = inject(Arrivals);
  private readonly analytics = inject(AnalyticsService);
  private readonly profile = inject(LoginProfileService).getLoginUserProfile();

  /**
   * Tells whether the user is still on this page, and is asked when the window closes.
   */
  private isHere = this.arrivals.stay();

  readonly failure = { header: 'common.alert', message: 'ringCentralChat.label.loadOnErrorCallBack' };

  constructor() {
    const look = 'enableViewportScale=yes,disallowoverscroll=yes';
    whenEntered(() => {
      // Taken anew on each entry, so that the exit judges the current visit and not an earlier
      // one.
      this.isHere = this.arrivals.stay();
      void this.window.open(environment.ringCentralChatUrl, this, look);
    });
  }

  loadOnStartCallBack(): void {
    const { actorType, oid, userId, userStatusCode, userTypeCode, firstName, lastName, workPhone } = this.profile;
    const { vendorOid, vendorDetailOid, fein } = this.profile;
    this.analytics.trackRequestEvent('Ring_Central_Chat_Launch_Browser_Success', {
      actorType,
      oid,
      userId,
      userStatusCode,
      userTypeCode,
      firstName,
      lastName,
      workPhone,
      vendorOid,
      vendorDetailOid,
      fein,
      chatStartTime: lightFormat(new Date(), 'dd-MM-yyyy HH:mm:ss a'),
    });
  }

  loadOnStopCallBack(): void {
    // Has to run as a script inside the chat's own page, because the app's style sheets don't
    // reach it.
    this.window.executeScript(insertLook);
  }

  /**
   * Goes back only if the window closed without a successor and this empty page is still in view.
   * Otherwise, going back would take the user away from the page that has just opened.
   */
  loadOnExitCallBack(isReplaced: boolean): void {
    // A notification may have opened another page.
    if (!isReplaced && this.isHere()) void this.arrivals.back();
  }
}
