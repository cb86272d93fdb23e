/*
 * Draws the rows that a `PagedList` holds and hands the same list to the components for more rows
 * and for no rows, so all of them read one state. A tap travels upwards: the row's own event
 * carries no data, so the template adds the requirement and emits it from here. Opening it is left
 * to the parent.
 */
import { Component, input, output } from '@angular/core';
import { addIcons } from 'ionicons';
import { documentOutline } from 'ionicons/icons';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../kit/paged-list/no-rows.component';
import { PagedList } from '../../kit/paged-list/paged-list';
import { DocumentRequirement } from '../requirement';
import { RequirementRowComponent } from './requirement-row.component';

/** The requirements of one segment, page by page. */
@Component({
  selector: 'app-requirement-list',
  imports: [MoreRowsComponent, NoRowsComponent, RequirementRowComponent],
  template: `
    @if (list().rows().length) {
      <div class="group">
        @for (requirement of list().rows(); track $index) {
          <app-requirement-row
            [requirement]="requirement"
            [component]="component()"
            (opened)="opened.emit(requirement)"
          />
        }
      </div>
    }
    <app-more-rows [list]="list()" />
    <app-no-rows
      icon="document-outline"
      [list]="list()"
      [what]="name() + ' documents'"
      [message]="'You do not have any <b>' + name() + '</b> documents.'"
    />
  `,
})
export class RequirementListComponent {
  /**
   * The template tracks rows by their position, so a row component stays at its index and gets
   * another requirement as input when the rows change.
   */
  readonly list = input.required<PagedList<DocumentRequirement>>();
  /** The kind of documents, for the message about an empty list. */
  readonly name = input('');
  /** The screen's name in analytics. */
  readonly component = input.required<string>();

  /**
   * Carries the very object from the list, not a copy.
   */
  readonly opened = output<DocumentRequirement>();

  /**
   * Registers the icon that the template names as "document-outline"; ionicons derives that name
   * from the key `documentOutline`.
   */
  constructor() {
    addIcons({ documentOutline });
  }
}
