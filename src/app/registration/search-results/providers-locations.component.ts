/*
 * Shows the locations of one health system in a modal, a page at a time. Whoever opens the modal
 * passes in the health system together with a first page that is already fetched. One PagedList
 * feeds both the visible rows and the component below them that deals with further rows. Its
 * loader takes page one from the input and requests later pages through HealthSystemSearch.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { SafeHtmlPipe } from '../../core/localization/safe-html.pipe';
import { closeOnMove } from '../../core/ui/overlays/close-on-move';
import { ModalToolbarComponent } from '../../kit/modal-toolbar/modal-toolbar.component';
import { MoreRowsComponent } from '../../kit/paged-list/more-rows.component';
import { Page, PagedList } from '../../kit/paged-list/paged-list';
import { HealthSystemSearch, IdnEntry, LOCATIONS_PAGE_SIZE, ProviderLocation } from '../health-system-search';

/** A modal with the facilities of a health system. It opens with the first page of them. */
@Component({
  selector: 'app-providers-locations',
  imports: [IonContent, IonItem, IonLabel, IonList, L10nPipe, ModalToolbarComponent, MoreRowsComponent, SafeHtmlPipe],
  template: `
    <app-modal-toolbar [title]="'providerLocations.label.customerLocations' | l10n" />
    <ion-content>
      <h2>{{ customer().companyName }}</h2>
      <ion-list class="group" lines="full">
        @for (location of list.rows(); track $index) {
          <ion-item>
            <ion-label class="ion-text-wrap">
              <h2 [innerHTML]="location.id | safeHtml"></h2>
              @for (line of [location.city, location.stateName]; track $index) {
                @if (line) {
                  <p [innerHTML]="line | safeHtml"></p>
                }
              }
            </ion-label>
          </ion-item>
        }
      </ion-list>
      <app-more-rows [list]="list" />
    </ion-content>
  `,
  styles: `
    ion-content > h2 {
      margin: 16px 16px 4px;
      font-size: 1.0625rem;
    }
  `,
})
export class ProvidersLocationsComponent implements OnInit {
  private readonly systems = inject(HealthSystemSearch);

  readonly customer = input.required<IdnEntry>();
  /**
   * Must be fetched before the modal opens, because the list doesn't request its first page
   * itself.
   */
  readonly firstPage = input.required<Page<ProviderLocation>>();

  /**
   * The inputs are read inside the function and not while the field is created: a required input
   * throws if it is read before Angular has set it.
   */
  protected readonly list = new PagedList(LOCATIONS_PAGE_SIZE, ({ page, isFirst }) =>
    isFirst ? Promise.resolve(this.firstPage()) : this.systems.locations(this.customer(), page),
  );

  constructor() {
    closeOnMove();
  }

  /**
   * The first load waits for this hook, as the required inputs have no values yet in the
   * constructor.
   */
  ngOnInit(): void {
    void this.list.reload();
  }
}
