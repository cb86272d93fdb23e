/**
 * Moves the focus to the title in view, so that screen readers say where the user is. Ionic draws no outline around a
 * heading of the first level.
 */
export function focusTitle(within: ParentNode): void {
  const titles = within.querySelectorAll<HTMLElement>('ion-title[role=heading], h1');
  const title = [...titles].find((title) => !title.closest('.ion-page-hidden'));
  if (!title) return;
  title.tabIndex = -1;
  title.focus({ preventScroll: true });
}
