import { Component, input } from '@angular/core';
import { IonInfiniteScroll } from '@ionic/angular/ion-infinite-scroll';
import { IonInfiniteScrollContent } from '@ionic/angular/ion-infinite-scroll-content';
import { PagedList } from './paged-list';

/** The foot of a list with pages: it brings the next one when the user has scrolled there. */
@Component({
  selector: 'app-more-rows',
  imports: [IonInfiniteScroll, IonInfiniteScrollContent],
  template: `
    <ion-infinite-scroll
      [disabled]="!list().rows().length || list().status() === 'end'"
      (ionInfinite)="load($event.target)"
    >
      <ion-infinite-scroll-content />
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
