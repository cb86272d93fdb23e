/*
 * Checks text lookup, placeholders and changes of locale, first by direct calls and then through
 * L10nPipe in a rendered template. The service is injected anew before each test, so locales that
 * one test adds don't reach the next. The rendering test depends on the order of its steps,
 * because each expected text builds on the parameters and the locale set before it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { L10nPipe } from './l10n.pipe';
import { LocalizationService } from './localization.service';

describe('LocalizationService', () => {
  let texts: LocalizationService;
  beforeEach(() => (texts = TestBed.inject(LocalizationService)));

  const packageLabel = 'pricingModel.servicePackage.purchasePackageLabel';
  const discount = 'pricingModel.billingInfo.discountAmount';
  const applied = 'pricingModel.billingInfo.coupon.applied.totalAmount';

  // Keys are case-sensitive, and "constructor" finds nothing because the texts are in a Map rather
  // than a plain object. Without parameters, "{{it.packageName}}" stays as written. An amount of
  // 10 becomes "$10", "10%" or "10", depending on discountType.
  it.each([
    ['common.OK', undefined, 'OK'],
    ['common.ok', undefined, 'Ok'],
    ['addCard.errormessage.zipCodeRequired', undefined, 'Zip Code is Required'],
    ['addCard.errorMessage.zipCodeRequired', undefined, ''],
    ['constructor', undefined, ''],
    ['login.label.forceIntro', {}, ''],
    [undefined, {}, ''],
    [packageLabel, undefined, 'Purchase {{it.packageName}}'],
    [packageLabel, { packageName: 'Gold' }, 'Purchase Gold'],
    [discount, { amount: 10, discountType: 'Price' }, '$10 Discount'],
    [discount, { amount: 10, discountType: 'Percentage' }, '10% Discount'],
    [discount, { amount: 10, discountType: 'Other' }, '10 Discount'],
    [applied, { discountAmount: 49.5, totalAmount: 0 }, 'Discount of $49.5 applied successfully!'],
    [applied, { discountAmount: '10.00', totalAmount: 40 }, 'Discount of $10.00 applied successfully!'],
    ['pricingModel.billingInfo.title', { cardAvailable: true }, 'Card Selection'],
    ['pricingModel.billingInfo.title', { cardAvailable: false }, 'Billing Address'],
  ])('%s with %j', (key, parameters, text) => {
    expect(texts.getValue(key, parameters)).toBe(text);
  });

  // setLocale throws before it sets the signal, so both forms of getLocale still give the English
  // code.
  it('rejects an unknown locale and keeps the current one', () => {
    expect(() => texts.setLocale('frFR')).toThrow('There is no provided locale. Please check LocalizationService');
    expect(texts.getLocale()).toBe('enUS');
    expect(texts.getLocale(true)).toBe('en-US');
  });

  it('shows new parameters, a new locale and new texts at once, and English where a locale has no text', async () => {
    @Component({
      imports: [L10nPipe],
      template: `{{ 'daysLeftToComplete' | l10n: { days: days() } }}, {{ 'common.next' | l10n }}`,
    })
    class HostComponent {
      readonly days = signal('day');
    }
    const fixture = TestBed.createComponent(HostComponent);
    const shown = async () => {
      await fixture.whenStable();
      return (fixture.nativeElement as HTMLElement).textContent;
    };
    expect(await shown()).toBe('day left to complete, Next');

    fixture.componentInstance.days.set('days');
    expect(await shown()).toBe('days left to complete, Next');

    // The texts must be added first, since setLocale throws for a code it doesn't know. The empty
    // text falls back to English because getValue uses "||".
    texts.extendLocales({ frFR: { 'common.next': 'Suivant', daysLeftToComplete: '' } });
    texts.setLocale('frFR');
    expect(await shown()).toBe('days left to complete, Suivant');

    // The dictionary is still the same Map; the template redraws because extendLocales gives the
    // signal a new object.
    texts.extendLocales({ frFR: { 'common.next': 'Continuer' } });
    expect(await shown()).toBe('days left to complete, Continuer');
  });
});
