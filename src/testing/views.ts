import { vi } from 'vitest';

/** The observers that wait for an element to come into view. */
const waiting = new Map<object, { target: Element; tell: IntersectionObserverCallback }>();

/**
 * Replaces the browser's `IntersectionObserver`. Nothing is laid out in unit tests, so elements come into view only
 * when a test scrolls to them.
 */
export class ViewObserver {
  constructor(private readonly tell: IntersectionObserverCallback) {}

  observe(target: Element): void {
    waiting.set(this, { target, tell: this.tell });
  }
  disconnect(): void {
    waiting.delete(this);
  }
}

/** Scrolls away from the end of a paged list and back to it. */
export function scrollToEnd(page: Element): void {
  const foot = page.querySelector('app-more-rows');
  for (const isIntersecting of [false, true]) {
    for (const [observer, { target, tell }] of [...waiting]) {
      const change = { isIntersecting } as IntersectionObserverEntry;
      if (target === foot) tell([change], observer as IntersectionObserver);
    }
  }
}

/** Sends the app out of sight, or brings it back. */
export function setHidden(isHidden: boolean): void {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden);
  document.dispatchEvent(new Event('visibilitychange'));
}
