import { inject, Pipe, PipeTransform } from '@angular/core';
import { LocalizationService } from './localization.service';

/** The text for a key: `{{ 'common.next' | l10n }}`. Impure, so that a new locale or new parameters show at once. */
@Pipe({ name: 'l10n', pure: false })
export class L10nPipe implements PipeTransform {
  private readonly localization = inject(LocalizationService);

  transform(key: string | null | undefined, parameters?: object | null): string {
    return this.localization.getValue(key, parameters);
  }
}
