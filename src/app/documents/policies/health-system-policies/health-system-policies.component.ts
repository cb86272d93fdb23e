/*
 * Lets the user search, open and acknowledge the policies of one health system. The group arrives
 * with the navigation and sits in a signal, from which the filtered list is computed. Switching a
 * policy on asks for confirmation, refreshes the user profile and then saves through
 * `PoliciesService`, which reorders that same group object. The signal is set again afterwards, so
 * that the filtered list follows. Opening a file is separate from this and goes through
 * `PolicyFiles`.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { addIcons } from 'ionicons';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { LocalizationService } from '../../../core/localization/localization.service';
import { LoginProfileService } from '../../../core/profile/login-profile.service';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { Questions } from '../../../core/ui/overlays/questions';
import { UiHelperService } from '../../../core/ui/ui-helper.service';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { search } from '../../../kit/search';
import { UserProfileRefreshService } from '../../../session/user-profile-refresh.service';
import { ServerTextComponent } from '../../server-text/server-text.component';
import { statusIcons } from '../../status/status-icons';
import { HealthSystemPolicyGroup, PoliciesService, UserPolicy } from '../policies.service';
import { PolicyFiles } from '../policy-files';

/** The policies of one health system, to be read and acknowledged. */
@Component({
  selector: 'app-health-system-policies',
  imports: [BackToolbarComponent, IonContent, IonIcon, IonItem, IonSearchbar, IonToggle, L10nPipe, ServerTextComponent],
  templateUrl: './health-system-policies.component.html',
  styleUrl: './health-system-policies.component.scss',
})
export class HealthSystemPoliciesComponent {
  private readonly policies = inject(PoliciesService);
  private readonly files = inject(PolicyFiles);
  private readonly profiles = inject(LoginProfileService);
  private readonly refresher = inject(UserProfileRefreshService);
  private readonly arrivals = inject(Arrivals);
  private readonly questions = inject(Questions);
  private readonly texts = inject(LocalizationService);
  private readonly ui = inject(UiHelperService);

  /** The service's own object. An acknowledgement changes it in place, so setting it again has to count as a change. */
  protected readonly group = signal<HealthSystemPolicyGroup | undefined>(undefined, { equal: () => false });
  /** The policy whose switch is on while its acknowledgement is being saved. */
  protected readonly switched = signal<UserPolicy | undefined>(undefined);
  protected readonly searchString = signal('');
  /**
   * Empty until a group has been handed over. It is computed anew after an acknowledgement because
   * `group` reports a change even when it is set to the same object.
   */
  protected readonly found = computed(() =>
    search(this.group()?.policyList ?? [], ({ policyName }) => policyName, this.searchString()),
  );
  protected readonly icons = this.policies.docStatusIcons;

  private isFromActionsheet = false;
  private readonly once = singly();

  constructor() {
    addIcons(statusIcons);
    whenEntered(() => {
      const handed = this.arrivals.take<{
        selectedHealthSystem: HealthSystemPolicyGroup;
        isFromActionsheet: boolean;
      }>();
      // Nothing handed over means that the group already on display stays.
      if (!handed) return;
      // This can turn the flag on but not off: once it is true, a later arrival with false leaves
      // it true.
      this.isFromActionsheet ||= !!handed.isFromActionsheet;
      this.group.set(handed.selectedHealthSystem);
    });
  }

  protected async openFile(policy: UserPolicy): Promise<void> {
    // Without a file there is nothing to request, so this ends before the profile is read.
    if (!policy.docDefHasTemplate) return this.files.tellUnavailable();
    const { oid = '', vendorOid = '' } = this.profiles.getLoginUserProfile();
    const { documentDefinitionOid: docDefOid, templateOid } = policy;
    await this.once(() => this.files.open(oid, { docDefOid, vendorOid, templateOid }));
  }

  /**
   * `switched` has to be set before the question is asked. Setting it back to undefined counts as
   * a change only if it held a policy in between, and without a change nothing would reach the
   * view after a refusal or a cancel.
   */
  protected async switchOn(policy: UserPolicy): Promise<void> {
    this.switched.set(policy);
    if (await this.acknowledge(policy)) {
      this.ui.showDone(this.texts.getValue('documents.label.plociyAcknowledged'), 5000);
    }
    // If the acknowledgement failed, this turns the switch off again.
    this.switched.set(undefined);
  }

  protected goToBack(): void {
    // `PoliciesComponent` sets its own flag from whatever record it is handed, and a record
    // without `isFromActionsheet` would set it to false. That is why the flag travels back with
    // the user.
    const records = { refreshPage: true, isFromActionsheet: this.isFromActionsheet };
    void this.arrivals.open('/supplier-menu/policies-list', records, 'back');
  }

  /**
   * Goes through its steps in a fixed order: confirmation, profile refresh, save. The first one
   * that fails ends it with false, and the group keeps its order. A cancelled question also gives
   * false, so the caller treats it like a failed save.
   */
  private async acknowledge(policy: UserPolicy): Promise<boolean> {
    // Read once, before the first wait, so that the object the service reorders is also the one
    // shown again below.
    const group = this.group();
    const question = {
      header: this.texts.getValue('documents.label.confirmation'),
      message: this.texts.getValue('documents.label.confirmationPolicyAck'),
    };
    if (!group || !(await this.questions.ask(question, { 'common.cancel': false, 'common.confirm': true })))
      return false;
    const { userId = '' } = this.profiles.getLoginUserProfile();
    if (!(await this.refresher.authSvUserProfileCC(userId))) return false;
    // The search is cleared before the save, so it is gone even if the save then fails.
    this.searchString.set('');
    if (!(await this.policies.acknowledge(policy, group))) return false;
    // The service has given this object a new `policyList` with the policy at its end: 1, 2, 3
    // becomes 2, 3, 1 after 1 is acknowledged.
    this.group.set(group);
    return true;
  }
}
