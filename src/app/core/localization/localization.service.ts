import { Service, signal } from '@angular/core';
import { enUS } from './en-us';
import { fillTemplate } from './fill-template';

/** The app's locale codes by the platform's. */
const localeCodeMap = { en_US: 'enUS' };

/** The texts of the screens, by key. */
@Service()
export class LocalizationService {
  private readonly english = new Map(enUS);
  private readonly locales = new Map([['enUS', this.english]]);
  private readonly localeBCP47Map = new Map(
    Object.entries(localeCodeMap).map(([platform, code]) => [code, platform.replace('_', '-')]),
  );

  /** A signal, so that screens redraw with the new texts. */
  private readonly i18 = signal({ locale: 'enUS', dict: this.english });

  /**
   * Returns the text for a key, or an empty text if there is none. Without parameters, placeholders stay as written.
   */
  getValue(key: string | null | undefined, parameters?: object | null): string {
    const text = this.i18().dict.get(key ?? '') || this.english.get(key ?? '') || '';
    return parameters ? this.parseExpression(text, parameters) : text;
  }

  parseExpression(text: string, parameters: object): string {
    return fillTemplate(text, parameters);
  }

  setLocale(locale: string): void {
    const dict = this.locales.get(locale);
    if (!dict) throw new Error('There is no provided locale. Please check LocalizationService');
    this.i18.set({ locale, dict });
  }

  setDefaultLocale(locale: string): void {
    this.setLocale(locale);
  }

  /** "enUS", or "en-US" in the form that platforms understand. */
  getLocale(asPlatformForm = false): string {
    const { locale } = this.i18();
    return (asPlatformForm && this.localeBCP47Map.get(locale)) || locale;
  }

  /** Adds texts to a locale, replacing those with the same key. A new code creates a new locale. */
  extendLocales(locales: Record<string, Record<string, string>>): void {
    for (const [code, texts] of Object.entries(locales)) {
      const dict = this.locales.get(code) ?? new Map<string, string>();
      for (const [key, text] of Object.entries(texts)) dict.set(key, text);
      this.locales.set(code, dict);
    }
    this.i18.update((current) => ({ ...current }));
  }
}
