import { inject } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { delay, filter, pairwise, Subject, take, takeUntil } from 'rxjs';
import { LocalizationService } from '../core/localization/localization.service';
import { UiHelperService } from '../core/ui/ui-helper.service';
import { Network } from '../platform/network';

/**
 * For a page's constructor: shows "No Internet Connection" once, when the phone has been offline for a second. This
 * ends with the page, or when the returned function is called. A loss just before that is still reported.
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
    // A phone that changes networks is offline for a moment.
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
