import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { scrollToEnd } from './views';

/** Renders a page, and returns helpers to tap, scroll and read it. */
export async function render(component: Type<unknown>, inputs: object = {}) {
  const fixture = TestBed.createComponent(component);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.autoDetectChanges();
  const page = fixture.nativeElement as HTMLElement;

  /** Waits until answers have arrived and are shown. */
  const settled = async () => {
    await new Promise((resolve) => setTimeout(resolve));
    await fixture.whenStable();
  };
  await settled();
  const act = async (element: Element | null | undefined, event: Event) => {
    if (!element) throw new Error('There is no such element');
    element.dispatchEvent(event);
    await settled();
  };
  return {
    page,
    settled,
    tap: (selector: string, index = 0) =>
      act(page.querySelectorAll(selector)[index], new MouseEvent('click', { bubbles: true })),
    /** Scrolls to the end of a paged list. */
    scroll: () => {
      scrollToEnd(page);
      return settled();
    },
    /** Returns the texts of all matching elements. */
    texts: (selector: string) =>
      [...page.querySelectorAll(selector)].map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim()),
  };
}
