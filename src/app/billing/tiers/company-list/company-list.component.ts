/*
 * Displays one of several company lists, with the type of list deciding what is requested and how
 * rows are made. The paged list calls the loader for the first page, for a refresh and for more
 * rows on scrolling, and the template reads its rows. Rows with an e-mail address are
 * representatives, and those without one are health systems, whose names may wrap.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../../core/localization/l10n.pipe';
import { closeOnMove } from '../../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../../kit/modal-toolbar/modal-toolbar.component';
import { MoreRowsComponent } from '../../../kit/paged-list/more-rows.component';
import { NoRowsComponent } from '../../../kit/paged-list/no-rows.component';
import { pageAnswer, PagedList } from '../../../kit/paged-list/paged-list';
import { RefresherComponent } from '../../../kit/refresher/refresher.component';
import { CompanyLists, CompanyListType, PAGE_SIZE } from '../company-lists';

/** A modal that lists health systems or representatives of a company. */
@Component({
  selector: 'app-company-list',
  imports: [
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    L10nPipe,
    ModalToolbarComponent,
    MoreRowsComponent,
    NoRowsComponent,
    RefresherComponent,
  ],
  template: `
    <app-modal-toolbar [title]="header()" />
    <ion-content>
      <app-refresher slot="fixed" [disabled]="!list.rows().length" (refresh)="list.reload()" />
      @if (list.rows().length) {
        <ion-list class="group" lines="full">
          @for (row of list.rows(); track $index) {
            <ion-item>
              <ion-label>
                <h2 [class.ion-text-wrap]="!row.email">{{ row.name }}</h2>
                @if (row.email) {
                  <p>{{ row.email }}</p>
                }
              </ion-label>
            </ion-item>
          }
        </ion-list>
      }
      <app-no-rows [list]="list" [what]="header()" [refusal]="'common.errorMessage.noRecordsFound' | l10n" />
      <app-more-rows [list]="list" />
    </ion-content>
  `,
  styles: `
    h2 {
      text-transform: capitalize;
    }
  `,
})
export class CompanyListComponent implements OnInit {
  private readonly lists = inject(CompanyLists);

  /**
   * Serves as the title and also as the name of the list in the message shown when loading fails:
   * "Please reload to see the List" for the header "List".
   */
  readonly header = input.required<string>();
  /**
   * Only lists of health systems are loaded in pages. Lists of representatives come whole with the
   * first request.
   */
  readonly listType = input.required<CompanyListType>();
  /** The id of what the list belongs to: a company, its request, or its relationship with a health system. */
  readonly owner = input.required<Record<string, string>>();

  /**
   * The inputs are read inside the callback, when a page is requested. Required inputs have no
   * value yet while the fields are being set up, and reading them then would throw.
   */
  protected readonly list = new PagedList(PAGE_SIZE, async ({ page }) =>
    pageAnswer(await this.lists.load(this.listType(), this.owner(), page)),
  );

  constructor() {
    closeOnMove();
  }

  /**
   * The first load waits until here because the inputs are set by now, which isn't so in the
   * constructor.
   */
  ngOnInit(): void {
    void this.list.reload();
  }
}
