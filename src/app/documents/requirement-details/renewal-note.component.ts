/*
 * Shows a heading and a short note about the renewal of a document, on two pages. On the expiring
 * document's page the note tells how its successor is doing; on the renewal's own page it asks for
 * an upload or shows the status with an icon. Both lookups use the renewal's docStatus, and a
 * status without a note leaves just the heading.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { StoredDocument } from '../requirement';
import { statusIcons } from '../status/status-icons';
import { requirementStyles } from '../status/status-styles';

/** The notes on the page of an expiring document, by the status of its renewal. */
const ofSuccessor: Record<string, string> = {
  Unverified: 'documents.renewalUpload.status.unverified',
  Rejected: 'documents.renewalUpload.status.rejected',
};

/** The status of a document's renewal. */
@Component({
  selector: 'app-renewal-note',
  imports: [IonIcon, L10nPipe],
  template: `
    <section class="group">
      <h2 class="group-head ion-color ion-color-talmor-blue">
        {{ (isRenewalDocument() ? 'documents.label.renewalUpload' : 'documents.label.ExpiringUpload') | l10n }}
      </h2>
      @if (!isRenewalDocument()) {
        @if (successor(); as text) {
          <p [class.rejected]="renewal().docStatus === 'Rejected'">{{ text | l10n }}</p>
        }
      } @else if (!renewal().documentOid) {
        <p>{{ 'documents.label.renewalUploadInfo' | l10n }}</p>
      } @else if (successor()) {
        <p>
          <ion-icon aria-hidden="true" [name]="style()?.icon" [color]="style()?.class" />
          {{ style()?.tooltip }}
        </p>
      }
    </section>
  `,
  styles: `
    p {
      margin: 0;
      padding: 12px 16px;
      font-size: 0.9375rem;
      line-height: 1.45;
    }
    .rejected {
      background: rgb(253 188 188);
    }
    ion-icon {
      font-size: 1.25rem;
      vertical-align: -4px;
    }
  `,
})
export class RenewalNoteComponent {
  /**
   * A renewal without a documentOid hasn't been uploaded yet, which brings up the upload
   * information on its own page.
   */
  readonly renewal = input.required<StoredDocument>();
  /** Whether this is the page of the renewal itself. */
  readonly isRenewalDocument = input.required<boolean>();

  /**
   * Only 'Unverified' and 'Rejected' have a text. The renewal's page uses this as a condition too,
   * so a renewal that is 'Verified' shows no status line there.
   */
  protected readonly successor = computed(() => ofSuccessor[this.renewal().docStatus ?? '']);
  /**
   * Can be undefined for a status without a style, which is why the template reads it with a
   * question mark.
   */
  protected readonly style = computed(() => requirementStyles[this.renewal().docStatus ?? '']);

  constructor() {
    // The icons are drawn by name, so they have to be registered before the status line appears.
    addIcons(statusIcons);
  }
}
