/*
 * Shows a main switch for all alerts and a switch for each kind of event, and keeps them in line
 * with what the server has accepted. On entry it loads the stored choices into signals, or asks
 * for a default location if the profile has none. A tap goes through `inTurn` to `change`, which
 * sets the signal, saves, and then puts the switch where the outcome requires. Loads and saves end
 * in `record`, which copies the switches to `CommonProvider`.
 */
import { Component, inject, signal, WritableSignal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { markup } from '../../core/localization/escape-html';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { LocalizationService } from '../../core/localization/localization.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { turns } from '../../core/time/turns';
import { Questions } from '../../core/ui/overlays/questions';
import { ToolbarComponent } from '../../core/ui/toolbar/toolbar.component';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { whenEntered } from '../../core/ui/when-entered';
import { NotLoadedComponent } from '../../kit/not-loaded/not-loaded.component';
import { turn } from '../../kit/turn';
import { CommonProvider } from '../../session/common-provider';
import { Checkpoint } from '../checkpoint/checkpoint';
import { LocationPicker } from '../location-picker/location-picker';
import { AlertSubscriptions, SaveEnd } from './alert-subscriptions';

/** A kind of event that can send e-mails. */
const alertEvent = (type: string, eventName: string, isShown: boolean) => ({
  text: `badgingAlert.label.${type}`,
  eventName,
  isShown: signal(isShown),
  isOn: signal(false),
});

/** The page where hospital staff choose the events that send them e-mails. Every change is saved at once. */
@Component({
  selector: 'app-badging-alerts',
  imports: [IonContent, IonItem, IonList, IonToggle, L10nPipe, NotLoadedComponent, ToolbarComponent],
  providers: [AlertSubscriptions],
  templateUrl: './badging-alerts.page.html',
})
export class BadgingAlertsPage {
  private readonly subscriptions = inject(AlertSubscriptions);
  private readonly common = inject(CommonProvider);
  private readonly checkpoint = inject(Checkpoint);
  private readonly locations = inject(LocationPicker);
  private readonly profiles = inject(LoginProfileService);
  private readonly questions = inject(Questions);
  private readonly ui = inject(UiHelperService);
  private readonly texts = inject(LocalizationService);

  /** Undefined until the alerts have loaded or failed to load. */
  protected readonly view = signal<'switches' | 'failed' | undefined>(undefined);
  protected readonly enableAlerts = signal(false);
  /**
   * `eventName` is the code that goes to the server. The last two start hidden, because not every
   * location has them; `findOutWhatThereIs` reveals them.
   */
  private readonly events = {
    printedWithWarning: alertEvent('printedWithWarning', 'BPPWW', true),
    rejected: alertEvent('rejected', 'BREJT', true),
    declarationFailures: alertEvent('declarationFailures', 'DCRJT', false),
    checkpointFailures: alertEvent('checkpointFailures', 'CPRJT', false),
  };
  /**
   * Holds the same objects as `events`, so a signal set through this list is also what `record`
   * reads.
   */
  protected readonly alertsEventsDetailsList = Object.values(this.events);

  /**
   * Becomes true with the first successful load and stays true. From then on a failed reload keeps
   * the switches on screen, and choosing a location doesn't load again.
   */
  private isLoaded = false;
  private readonly inTurn = turns();

  constructor() {
    inject(AnalyticsService).trackPageView('Provider/Alerts');
    whenEntered(() => void this.enter());
  }

  protected async load(): Promise<void> {
    const alerts = await this.subscriptions.load();
    if (alerts) {
      this.isLoaded = true;
      this.enableAlerts.set(alerts.isEnabled);
      // Events that are missing from the answer are switched off too, so nothing stays on from an
      // earlier visit.
      for (const { eventName, isOn } of this.alertsEventsDetailsList) isOn.set(alerts.eventNames.includes(eventName));
      this.record();
      // Not awaited: the switches appear at once, and the events that depend on the location
      // follow when their answers arrive.
      void this.findOutWhatThereIs();
    }
    this.view.set(this.isLoaded ? 'switches' : 'failed');
  }

  protected async enableEventAlerts(toggle: IonToggle): Promise<void> {
    await this.inTurn(async () => {
      // Turning the alerts on without a location ends as 'noLocation' without a request. Turning
      // them off needs no location and is sent.
      const end = await this.change(toggle, this.enableAlerts, async (isOn) =>
        isOn && !this.hasLocation ? 'noLocation' : this.subscriptions.enableAlerts(isOn),
      );
      // If saving fails, record the alerts as off: `EnableAlertGuard` must not keep the user on this page.
      this.record(end === 'saved' && this.enableAlerts());
    });
  }

  protected async confirmAlertEventFlagUpdate(
    toggle: IonToggle,
    { isOn, eventName, text }: (typeof this.alertsEventsDetailsList)[number],
  ): Promise<void> {
    await this.inTurn(async () => {
      // Only turning an event on needs a confirmation. A "no" counts as 'failed', so `change`
      // switches it off again without a request, and no message follows.
      const end = await this.change(toggle, isOn, async (isWanted) =>
        isWanted && !(await this.isConfirmed(text)) ? 'failed' : this.subscriptions.subscribe(eventName, isWanted),
      );
      if (end !== 'saved') return;
      this.record();
      this.ui.showDone('Event Saved');
    });
  }

  /**
   * Empty strings count as missing. `AlertSubscriptions` writes them into the profile when the
   * server reports that there is no default location, so the next attempt to turn the alerts on
   * stops here.
   */
  private get hasLocation(): boolean {
    const { locationId, defaultLocationOid } = this.profiles.getLoginUserProfile();
    return !!locationId && !!defaultLocationOid;
  }

  private async enter(): Promise<void> {
    if (!this.profiles.getLoginUserProfile().userId) return;
    if (this.hasLocation) return this.load();
    // Shows the switches in their current state before asking, so the page isn't blank if the user
    // picks nothing.
    this.view.set('switches');
    await this.askForLocation();
  }

  /** Shows the events that only some locations have. */
  private async findOutWhatThereIs(): Promise<void> {
    const { declarationFailures, checkpointFailures } = this.events;
    // Undefined means that the answer is unknown, and leaves the event as it is: hidden if it was
    // hidden, shown if an earlier check found it.
    const show = (isShown: WritableSignal<boolean>) => (isThere: boolean | undefined) =>
      isThere !== undefined && isShown.set(isThere);
    await Promise.all([
      this.checkpoint.refreshStatus().then(show(checkpointFailures.isShown)),
      this.subscriptions.isDeclarationEnabled().then(show(declarationFailures.isShown)),
    ]);
  }

  /** Saves a switch that the user has tapped, and turns it back if that fails. */
  private async change(
    toggle: IonToggle,
    state: WritableSignal<boolean>,
    save: (isOn: boolean) => Promise<SaveEnd>,
  ): Promise<SaveEnd> {
    // The toggle has already moved when this runs, so `checked` is the state that the user wants,
    // not the one to go back to.
    const isOn = toggle.checked;
    state.set(isOn);
    const end = await save(isOn);
    // After 'saved' the switch stays as tapped. After 'failed' it takes the opposite state: a
    // failed "off" gives true, a failed "on" gives false. After 'noLocation' it is off, whichever
    // way it was tapped.
    turn(toggle, end === 'saved' ? isOn : end === 'failed' && !isOn, state);
    // Not awaited, so the caller gets its result without waiting for the user to pick a location.
    if (end === 'noLocation') void this.askForLocation();
    return end;
  }

  private async askForLocation(): Promise<void> {
    const location = await this.locations.askForDefault('badgingAlert.label.defaultLocationMessage');
    // Loads only if no load has succeeded yet; otherwise the switches already hold the stored
    // choices.
    if (location && !this.isLoaded) await this.load();
  }

  private async isConfirmed(text: string): Promise<boolean> {
    const { locationId } = this.profiles.getLoginUserProfile();
    const what = this.texts.getValue('badgingAlert.label.eventConfirmationPrefix') + this.texts.getValue(`${text}Msg`);
    const question = '<br><br><b>Would you like to continue?</b>';
    // The message is HTML, so the location's name goes in through `markup` and not by plain
    // interpolation.
    const message = `${what}${markup` at <b>${locationId}</b>`}${question}`;
    const header = this.texts.getValue('common.confirm');
    // Closing the question without an answer counts as "no".
    return !!(await this.questions.ask({ header, message }, { 'common.no': false, 'common.yes': true }));
  }

  /** Records the switches for `EnableAlertGuard`. */
  private record(enableAlerts = this.enableAlerts()): void {
    // Includes events that are hidden at this location. `enableAlerts` is the main switch unless
    // the caller passes its own value, as it does after a failed save.
    const { printedWithWarning, rejected, declarationFailures, checkpointFailures } = this.events;
    this.common.setProviderEnableAlert({
      enableAlerts,
      printedWithWarning: printedWithWarning.isOn(),
      rejected: rejected.isOn(),
      declarationFailures: declarationFailures.isOn(),
      checkpointFailures: checkpointFailures.isOn(),
    });
  }
}
