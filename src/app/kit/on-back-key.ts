import { inject } from '@angular/core';
import { whileInView } from '../core/ui/when-entered';
import { BackKey } from '../platform/back-key';

/**
 * For a page whose "Back" does more than return to the page below: while it is in view and `isNeeded` returns true, the
 * phone's back key does the same.
 */
export function onBackKey(goBack: () => void, isNeeded = () => true): void {
  const backKey = inject(BackKey);
  // One less than the menu, which the key has to close first.
  whileInView(() => (isNeeded() ? backKey.hold(98, goBack) : undefined));
}
