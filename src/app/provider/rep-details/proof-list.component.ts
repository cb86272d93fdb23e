/*
 * Renders any kind of row that has a document status, as an icon and a button. The parent supplies
 * the rows and a function that names them, and gets the tapped row back, so the list needs to know
 * nothing else about its type.
 */
import { Component, input, output } from '@angular/core';
import { WithDocStatus } from '../../documents/requirement';
import { DocListStatusIconComponent } from '../../documents/status/doc-list-status-icon.component';

/** A list of documents or policies with their status. It uses plain elements, because there may be hundreds of rows. */
@Component({
  selector: 'app-proof-list',
  imports: [DocListStatusIconComponent],
  template: `
    <section class="group">
      @if (head()) {
        <h2 class="group-head ion-color ion-color-talmor-blue">{{ head() }}</h2>
      }
      @for (row of rows(); track row) {
        <div>
          <app-doc-list-status-icon [documentDetails]="row" [name]="titleOf()(row)" />
          <button type="button" class="leads-on" (click)="opened.emit(row)">{{ titleOf()(row) }}</button>
        </div>
      }
    </section>
  `,
  styles: `
    div {
      position: relative;
      display: flex;
      align-items: center;

      + div {
        border-top: 1px solid var(--ion-border-color);
      }
    }
    button {
      flex: 1;
      min-width: 0;
      min-height: 52px;
      padding: 10px 40px 10px 0;
      font: inherit;
      line-height: 1.35;
      text-align: start;
      overflow-wrap: anywhere;
      color: inherit;
      background: none;
    }
  `,
})
export class ProofListComponent<T extends WithDocStatus> {
  /**
   * Without a head the list has no heading element at all.
   */
  readonly head = input('');
  /**
   * Rows are tracked by identity, so a reloaded list of new objects gets new elements even if the
   * contents are equal.
   */
  readonly rows = input.required<readonly T[]>();
  readonly titleOf = input.required<(row: T) => string | undefined>();

  /**
   * Emits the very object from `rows`, not a copy.
   */
  readonly opened = output<T>();
}
