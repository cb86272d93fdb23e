/**
 * Moves the focus to the title, a heading of the first level, so that screen readers say where the user is. Ionic draws
 * no outline around it.
 */
export function focusTitle(within: ParentNode): void {
  const titles = within.querySelectorAll<HTMLElement>('[aria-level="1"], h1');
  const title = [...titles].find((title) => !title.closest('.ion-page-hidden'));
  if (!title) return;
  title.tabIndex = -1;
  title.focus({ preventScroll: true });
}
