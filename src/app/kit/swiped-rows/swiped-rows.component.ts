import { Component, DestroyRef, Directive, ElementRef, inject, ViewEncapsulation } from '@angular/core';

/**
 * Contains rows with the class "swiped-row". The first element of a row is its content, and fills it. A swipe, or the
 * focus, reveals the buttons that follow: on the right, or on the left for the one with `appBefore`. In lists with
 * hundreds of rows, wrap each in a "lazy-row".
 */
@Component({
  selector: 'app-swiped-rows',
  template: '<ng-content />',
  styleUrl: './swiped-rows.component.scss',
  encapsulation: ViewEncapsulation.None,
})
export class SwipedRowsComponent {
  /** The row that the user touched or focused last. */
  private row: HTMLElement | null = null;

  constructor() {
    const { nativeElement } = inject<ElementRef<HTMLElement>>(ElementRef);
    // Added here, because with listeners on the rows, every touch would check hundreds of rows for changes.
    for (const event of ['pointerdown', 'focusin']) {
      nativeElement.addEventListener(event, ({ target }) => this.goTo((target as Element).closest('.swiped-row')));
    }
  }

  /** Closes the row before, because an open row hides most of its content. */
  private goTo(row: HTMLElement | null): void {
    if (row !== this.row && this.row) scrollBack(this.row);
    this.row = row;
  }
}

/** For the button on the left of a row. The row starts scrolled past it whenever it comes on screen. */
@Directive({ selector: '[appBefore]', host: { class: 'before' } })
export class BeforeDirective {
  constructor() {
    const button = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const layout = new ResizeObserver(() => {
      const row = button.parentElement!;
      row.scrollLeft = placeOf(row);
    });
    layout.observe(button);
    inject(DestroyRef).onDestroy(() => layout.disconnect());
  }
}

/**
 * Closes a row after a tap on one of its buttons. Also moves the focus, which would return to the button after the next
 * alert and open the row again.
 */
export function closeRow(row: HTMLElement): void {
  row.querySelector('button')!.focus({ preventScroll: true });
  scrollBack(row);
}

function scrollBack(row: HTMLElement): void {
  row.scrollTo({ left: placeOf(row), behavior: 'smooth' });
}

/** Returns the scroll position at which a row shows its content. */
const placeOf = (row: HTMLElement): number => (row.firstElementChild as HTMLElement).offsetLeft;
