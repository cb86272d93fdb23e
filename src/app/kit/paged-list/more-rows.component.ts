import { Component, effect, ElementRef, inject, input } from '@angular/core';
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
  private readonly foot = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly list = input.required<PagedList<unknown>>();

  constructor() {
    // On a large screen a page may leave room below its rows. Nothing scrolls then.
    effect((onCleanup) => {
      const list = this.list();
      if (!list.rows().length || list.status() !== 'idle') return;
      // Rows get their height some frames after they are there.
      const look = setTimeout(() => {
        const { top } = this.foot.getBoundingClientRect();
        if (top > 0 && top < innerHeight) void list.next();
      }, 300);
      onCleanup(() => clearTimeout(look));
    });
  }

  protected async load(scroll: HTMLIonInfiniteScrollElement): Promise<void> {
    await this.list().next();
    await scroll.complete();
  }
}
