import { Component, input } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { PagedList } from './paged-list';

/** The foot of a list with pages: it brings the next one when the user has scrolled there. */
@Component({
  selector: 'app-more-rows',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent, L10nPipe],
  template: `
    <ion-infinite-scroll
      [disabled]="!list().rows().length || list().status() === 'end'"
      (ionInfinite)="load($event.target)"
    >
      <ion-infinite-scroll-content [loadingText]="'common.loadingMoreData' | l10n" />
    </ion-infinite-scroll>
  `,
})
export class MoreRowsComponent {
  readonly list = input.required<PagedList<unknown>>();

  protected async load(scroll: HTMLIonInfiniteScrollElement): Promise<void> {
    await this.list().next();
    await scroll.complete();
  }
}
