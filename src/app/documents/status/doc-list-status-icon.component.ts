/*
 * Turns a record into a sign with `statusSign` and draws it as a button, with either an image or a
 * coloured icon inside. A tap passes the sign's tooltip to `UiHelperService`, and screen readers
 * get the same text, preceded by `name` if there is one. Without a sign there is no button, but
 * the host keeps its width.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { WithDocStatus } from '../requirement';
import { statusIcons } from './status-icons';
import { statusSign } from './status-sign';

/** The status of a requirement, a policy or a background check as an icon; a tap explains it. */
@Component({
  selector: 'app-doc-list-status-icon',
  imports: [IonIcon],
  template: `
    @if (sign(); as sign) {
      <button
        type="button"
        [attr.aria-label]="name() ? name() + ': ' + sign.tooltip : sign.tooltip"
        (click)="explain($event, sign.tooltip)"
      >
        @if ('image' in sign) {
          <img alt="" [src]="sign.image" />
        } @else {
          <ion-icon aria-hidden="true" [name]="sign.icon" [color]="sign.color" />
        }
      </button>
    }
  `,
  styles: `
    /* Takes up the same room without an icon, so that the texts of all rows are aligned. */
    :host {
      display: block;
      flex: none;
      width: 56px;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 100%;
      min-height: 48px;
      background: none;
    }
    ion-icon,
    img {
      width: 1.625rem;
      height: 1.625rem;
    }
  `,
})
export class DocListStatusIconComponent {
  private readonly ui = inject(UiHelperService);

  /**
   * May be left out; the column then stays empty, as for an unknown status.
   */
  readonly documentDetails = input<WithDocStatus>();
  /** Whose status it is, for screen readers. */
  readonly name = input<string>();

  /**
   * The template tells the two kinds of sign apart by the property `image`. An "Expiring" record
   * with an "Unverified" renewal has one; without a renewal it gets the icon "alarm-outline".
   */
  protected readonly sign = computed(() => {
    const record = this.documentDetails();
    return record && statusSign(record);
  });

  constructor() {
    // Signs carry only the names of icons, so the icons must be registered before those names can
    // be drawn.
    addIcons(statusIcons);
  }

  /**
   * The tooltip comes from the sign being drawn, so the explanation matches the icon that was
   * tapped.
   */
  protected explain(tap: Event, tooltipData: string): void {
    this.ui.showTooltipPopover(tap, { tooltipData });
  }
}
