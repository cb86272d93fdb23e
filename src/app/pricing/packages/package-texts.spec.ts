/*
 * Runs PackageTexts against stubs for the server, the modal and analytics. Each test sets the
 * server's answer first, then calls the service and looks at the HTML it passes on. The terms end
 * up in the modal stub, while the FAQs are the resolved value, so the two are compared separately.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { Modals } from '../../core/ui/overlays/modals';
import { CommonProvider } from '../../session/common-provider';
import { PricingService } from '../../session/purchase/pricing.service';
import { PackageTexts } from './package-texts';

describe('the texts about packages', () => {
  const refused = { end: 'refused', failure: { errorCode: '1', longMessage: 'No', shortMessage: 'No' } } as const;
  // Read when a request is made, so a test can set it after the setup has run.
  let answer: CallResult<unknown>;
  // Stays undefined as long as no modal has been opened.
  let shown: unknown;
  let texts: PackageTexts;
  const call = vi.fn<(entry: HttpServiceConfig) => Promise<CallResult<unknown>>>();

  beforeEach(() => {
    shown = undefined;
    call.mockReset().mockImplementation(() => Promise.resolve(answer));
    const open = (_: unknown, { htmlcontent }: { htmlcontent: string }) => {
      shown = htmlcontent;
      // The stubbed user agrees every time, so a false result means that the terms were not shown.
      return Promise.resolve({ isAgreedTerms: true });
    };
    const getTermsOfUseStaticContentFromJSON = () => Promise.resolve('shipped');
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpService, useValue: { call } },
        { provide: Modals, useValue: { open } },
        { provide: CommonProvider, useValue: { getTermsOfUseStaticContentFromJSON } },
        { provide: PricingService, useValue: { track: () => undefined } },
        { provide: AnalyticsService, useValue: { trackRequestEvent: () => undefined } },
      ],
    });
    texts = TestBed.inject(PackageTexts);
  });

  it('report the request for FAQs under the name that the page gives', async () => {
    answer = { end: 'reported' };
    // The spy replaces the method on the very object that the service has injected, so it also
    // works after the service was created.
    const track = vi.spyOn(TestBed.inject(AnalyticsService), 'trackRequestEvent');
    await texts.getPackageFAQs('PBO_Get_Packages_faqs');
    expect(track.mock.calls).toEqual([['PBO_Get_Packages_faqs', { userTypeCode: 'SRP' }]]);
  });

  it.each<[CallResult<unknown>, string | undefined, string | undefined]>([
    [{ end: 'answered', value: 'served' }, 'served', 'served'],
    [{ end: 'answered', value: { Status: 'Ok' } }, 'shipped', undefined],
    [{ end: 'answered', value: ' ' }, 'shipped', undefined],
    [refused, 'shipped', undefined],
    [{ end: 'reported' }, undefined, undefined],
  ])('come from the server, from the app or not at all after %j', async (said, terms, faqs) => {
    answer = said;
    // An object or a blank string counts as no text: the terms then fall back to the app's copy,
    // and the FAQs to undefined. After "reported" the modal isn't opened at all, so the result is
    // false.
    expect([await texts.areTermsAgreed(), shown]).toEqual([!!terms, terms]);
    expect(await texts.getPackageFAQs('PF_Get_Packages_faqs')).toBe(faqs);
  });

  it('show a loader for the terms, but not for the FAQs', async () => {
    answer = { end: 'reported' };
    await texts.areTermsAgreed();
    await texts.getPackageFAQs('PF_Get_Packages_faqs');
    // Relies on the order of the two calls above: terms first, FAQs second.
    expect(call.mock.calls.map(([{ quiet }]) => !!quiet)).toEqual([false, true]);
  });
});
