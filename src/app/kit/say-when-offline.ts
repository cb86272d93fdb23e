import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { delay, filter, pairwise, Subject, take, takeUntil } from 'rxjs';
import { LocalizationService } from '../core/localization/localization.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { Network } from '../platform/network';

/**
 * For a page's constructor: says "No Internet Connection" once, when the signal has been gone for a second. The watch
 * ends with its page, or when the returned function is called; what was lost before that is still said.
 */
export function sayWhenOffline(onLoss?: () => void): () => void {
  const ui = inject(UiHelperService);
  const texts = inject(LocalizationService);
  const { type } = inject(Network);
  const end = new Subject<void>();

  const losses = toObservable(type).pipe(
    takeUntil(end),
    pairwise(),
    filter(([before, now]) => before !== 'none' && now === 'none'),
    // A phone that changes from one network to the next has none for a moment.
    delay(1000),
    filter(() => type() === 'none'),
    take(1),
  );
  losses.subscribe(() => {
    onLoss?.();
    const header = texts.getValue('registration.errorMessage.noInternetConnection');
    ui.showBasicAlertWithReturnFn({ header, message: '' }, texts.getValue('common.ok'));
  });
  return () => end.next();
}
