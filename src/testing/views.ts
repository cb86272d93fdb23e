/** Who waits for an element to come into view. */
const waiting = new Map<object, { target: Element; tell: IntersectionObserverCallback }>();

/** In place of the browser's: nothing is laid out here, so nothing comes into view before a test scrolls there. */
export class ViewObserver {
  constructor(private readonly tell: IntersectionObserverCallback) {}

  observe(target: Element): void {
    waiting.set(this, { target, tell: this.tell });
  }
  disconnect(): void {
    waiting.delete(this);
  }
}

/** Scrolls away from the end of a list with pages, and there again. */
export function scrollToEnd(page: Element): void {
  const foot = page.querySelector('app-more-rows');
  for (const isIntersecting of [false, true]) {
    for (const [observer, { target, tell }] of [...waiting]) {
      const change = { isIntersecting } as IntersectionObserverEntry;
      if (target === foot) tell([change], observer as IntersectionObserver);
    }
  }
}
