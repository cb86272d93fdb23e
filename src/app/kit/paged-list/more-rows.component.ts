import { Component, effect, ElementRef, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { L10nPipe } from '../../core/localization/l10n.pipe';
import { PagedList } from './paged-list';

/** Loads the next page a little early, so that the user seldom has to wait. */
const ahead = '0px 0px 15% 0px';

/** The foot of a paged list. It loads the next page when it comes into view. */
@Component({
  selector: 'app-more-rows',
  imports: [IonButton, IonSpinner, L10nPipe],
  template: `
    @if (list().rows().length && list().status() !== 'end') {
      <div>
        @if (list().isGrowing()) {
          @if (list().status() === 'failed') {
            <ion-button fill="outline" (click)="list().next()">{{ 'common.reload' | l10n }}</ion-button>
          } @else if (list().status() === 'loading') {
            <ion-spinner aria-hidden="true" name="bubbles" />
            {{ 'common.loadingMoreData' | l10n }}
          }
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      display: flex;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      min-height: 84px;
      color: var(--ion-color-talmor-text-grey);
    }
  `,
})
export class MoreRowsComponent {
  readonly list = input.required<PagedList<unknown>>();

  constructor() {
    const foot = inject<ElementRef<Element>>(ElementRef).nativeElement;
    effect((stop) => {
      const list = this.list();
      const hasFailed = list.status() === 'failed';
      if (!list.rows().length || !(hasFailed || list.status() === 'idle')) return;
      // A failed page is requested again only once the user has scrolled away and back, or this would never stop.
      let isWaiting = hasFailed;
      const view = new IntersectionObserver(
        (changes) => {
          if (!changes.at(-1)!.isIntersecting) isWaiting = false;
          else if (!isWaiting) void list.next();
        },
        { rootMargin: ahead, scrollMargin: ahead },
      );
      view.observe(foot);
      stop(() => view.disconnect());
    });
  }
}
