import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { AnalyticsService } from '../../core/analytics/analytics.service';
import { HttpServiceConfig } from '../../core/catalogue/http-service-config';
import { CallResult, HttpService } from '../../core/http/http.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { wait } from '../../core/time/wait';
import { Arrivals } from '../../core/ui/arrivals';
import { Modals } from '../../core/ui/modals';
import { Questions } from '../../core/ui/questions';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { PricingService } from '../../session/pricing.service';
import { CbcServiceLandingPage } from './cbc-service-landing.page';

const check = { featureOid: 'F', userOid: 'U', vendorOid: 'V', action: 'Access Now', acknowledged: false };
const states = { sorAttributeOid: 'A', sorRefId: '12', sopRefId: '' };

describe('the page of the background check', () => {
  let fixture: ComponentFixture<CbcServiceLandingPage>;
  /** What happened, in its order. */
  let steps: string[];
  let records: CallResult<object>[];
  let orders: CallResult<object>[];
  let sent: object[];
  /** What the user does with the question after an order. */
  let goesOn: boolean | undefined;

  beforeEach(() => {
    steps = [];
    sent = [];
    records = [{ end: 'answered', value: check }];
    goesOn = undefined;
    const call = ({ reqType }: HttpServiceConfig, request: object) => {
      steps.push(reqType);
      if (reqType === 'post') sent.push(request);
      const answers = reqType === 'post' ? orders : records;
      return Promise.resolve(answers.length > 1 ? answers.shift() : answers[0]);
    };
    const answer = { invokeSaveOrder: true, selectedCbcAddonAttributes: { type: 'CBC', ...states } };
    const step = <T>(name: string, result: T): Promise<T> => {
      steps.push(name);
      return Promise.resolve(result);
    };
    const nothing = () => undefined;
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: HttpService, useValue: { call } },
        { provide: Modals, useValue: { open: () => step('states?', answer) } },
        { provide: Questions, useValue: { ask: ({ header }: { header: string }) => step(header, goesOn) } },
        { provide: UiHelperService, useValue: { showAlert: (message: string) => steps.push(message) } },
        { provide: Arrivals, useValue: { url: signal('/x'), open: (url: string) => step(url, true) } },
        { provide: ActivatedRoute, useValue: { snapshot: { pathFromRoot: [{ url: [{ path: 'x' }] }] } } },
        { provide: AnalyticsService, useValue: { trackPageView: nothing, trackRequestEvent: nothing } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'ann', oid: 'REP1' });
  });

  const page = () => fixture.nativeElement as HTMLElement;
  /** All answers are in, and shown. */
  async function settled(): Promise<void> {
    await wait(0);
    await fixture.whenStable();
  }
  async function open(): Promise<void> {
    fixture = TestBed.createComponent(CbcServiceLandingPage);
    await settled();
    steps.length = 0;
  }
  async function tap(name: string): Promise<void> {
    [...page().querySelectorAll('ion-button')].find(({ textContent }) => textContent.trim() === name)!.click();
    await settled();
  }
  async function agree(): Promise<void> {
    const change = new CustomEvent('ionChange', { detail: { checked: true } });
    page().querySelector('ion-toggle')!.dispatchEvent(change);
    await settled();
  }

  it('orders nothing before the terms are agreed to', async () => {
    await open();
    await tap('Access Now');
    expect(page().textContent).toContain('Please accept the terms to continue.');
    await agree();
    expect(page().textContent).not.toContain('Please accept the terms to continue.');
    expect(steps).toEqual([]);
  });

  it('orders a check once, however often its question is left', async () => {
    orders = [{ end: 'answered', value: { status: 'PURCHASED' } }];
    await open();
    await agree();
    await tap('Access Now');
    goesOn = true;
    await tap('Access Now');
    expect(steps).toEqual(['states?', 'post', "What's Next?", "What's Next?", '/cbc-acknowledgement']);
    const ids = { featureOid: 'F', userOid: 'U', vendorOid: 'V', attributeOid: 'A' };
    expect(sent).toMatchObject([{ ...ids, type: 'addon', stateOfResidenceRefId: 12, stateOfPositionRefId: 0 }]);
  });

  it.each<[string, CallResult<object>, string[], boolean]>([
    ['refused', { end: 'refused', failure: 'No slot is left' }, ['No slot is left'], true],
    ['not sent', { end: 'offline' }, [], true],
    ['answered otherwise', { end: 'answered', value: { status: 'open' } }, ['Alert', 'get'], true],
    ['lost', { end: 'reported' }, ['get'], false],
  ])('offers a check again whose order was %s, if that is certain', async (_, order, expected, isOffered) => {
    orders = [order];
    records.push({ end: 'offline' });
    await open();
    await agree();
    await tap('Access Now');
    expect(steps).toEqual(['states?', 'post', ...expected]);
    expect(page().textContent.includes('Access Now')).toBe(isOffered);
    expect(page().textContent.includes('Reload')).toBe(!isOffered);
  });

  it('has a check that was bought acknowledged first', async () => {
    records = [{ end: 'answered', value: { ...check, action: 'Complete Background Check' } }];
    await open();
    await tap('Complete Background Check');
    expect(steps).toEqual(['/cbc-acknowledgement']);
    const attributes = TestBed.inject(PricingService).selectedCbcAddonAttributes;
    expect(attributes).toEqual({ type: 'CBC', sorRefId: 'NA', sopRefId: 'NA' });
  });
});
