/*
 * Shows the emergency policies of the health system handed over on entry, and lets the user open
 * and acknowledge them. Entering stores the customer and then loads its policies, whose loader
 * reads that customer. A saved acknowledgement is entered into the loaded list directly, without
 * another request.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { singly } from '../../../core/time/turns';
import { Arrivals } from '../../../core/ui/arrivals';
import { whenEntered } from '../../../core/ui/when-entered';
import { BackToolbarComponent } from '../../../kit/back-toolbar/back-toolbar.component';
import { LastAnswer } from '../../../kit/not-loaded/last-answer';
import { NotLoadedComponent } from '../../../kit/not-loaded/not-loaded.component';
import { TextSectionComponent } from '../../server-text/text-section.component';
import { EmergencyPolicies, GlobalPolicy, GlobalPolicyCustomer } from '../emergency-policies';
import { PolicyFiles } from '../policy-files';

/** The emergency policies of one health system, to be read and acknowledged. */
@Component({
  selector: 'app-emergency-policies-documents',
  imports: [BackToolbarComponent, IonButton, IonContent, L10nPipe, NotLoadedComponent, TextSectionComponent],
  templateUrl: './emergency-policies-documents.component.html',
  styleUrl: './emergency-policies-documents.component.scss',
})
export class EmergencyPoliciesDocumentsComponent {
  private readonly emergencyPolicies = inject(EmergencyPolicies);
  private readonly files = inject(PolicyFiles);
  private readonly arrivals = inject(Arrivals);

  protected readonly customer = signal<GlobalPolicyCustomer | undefined>(undefined);
  /**
   * The customer must be set before this is loaded, since the loader reads it without a check.
   */
  protected readonly policies = new LastAnswer(() => {
    const { customerOid, repOid } = this.customer()!;
    return this.emergencyPolicies.policies(customerOid, repOid);
  }, 'outdated');

  /**
   * Shared by acknowledge and openFile, so that both go through the same guard instead of one
   * each.
   */
  private readonly once = singly();

  constructor() {
    whenEntered(() => {
      const handed = this.arrivals.take<GlobalPolicyCustomer>() as GlobalPolicyCustomer | undefined;
      // With nothing handed over, the customer and the policies shown before are kept, and nothing
      // is loaded.
      if (!handed) return;
      this.customer.set(handed);
      void this.policies.load();
    });
  }

  protected async acknowledge(policy: GlobalPolicy): Promise<void> {
    const isSaved = await this.once(() => this.emergencyPolicies.acknowledge(policy, this.customer()!.repOid));
    // Without a confirmed save the policy stays as it was, still to be acknowledged.
    if (!isSaved) return;
    // The policy is found by identity, so it must be the very object from the list. It is replaced
    // by a copy with the statusCode 1, and the others stay the same objects.
    this.policies.edit((policies) =>
      policies.map((other) => (other === policy ? { ...policy, statusCode: 1 } : other)),
    );
  }

  protected openFile({ definitionOid }: GlobalPolicy): void {
    void this.once(() => this.files.openEmergencyPolicy(definitionOid));
  }

  protected goToBack(): void {
    // Asks the list to refresh, as the status of this health system may have changed here.
    void this.arrivals.open('/supplier-menu/emergency-policies', { refreshPage: true }, 'back');
  }
}
