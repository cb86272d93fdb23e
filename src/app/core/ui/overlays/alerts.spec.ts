/*
 * Checks how alerts and toasts treat links, harmful HTML, the back key and repeated notices. The
 * first three tests open Ionic's own overlays in the document; the last fakes the controller, so
 * that the test itself decides when an alert closes.
 */
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/alert-controller';
import { provideIonicAngular } from '@ionic/angular/provide';
import { BackKey } from '../../../platform/back-key';
import { ExternalBrowserService } from '../../device/external-browser.service';
import { EventsService } from '../../events/events.service';
import { Alerts } from './alerts';

describe('Alerts', () => {
  it('opens links outside the app, leaves numbers to the phone, and publishes an event for both', async () => {
    const launchBrowser = vi.fn();
    const told: unknown[] = [];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ innerHTMLTemplatesEnabled: true }),
        { provide: ExternalBrowserService, useValue: { launchBrowser } },
      ],
    });
    const events = TestBed.inject(EventsService);
    events.subscribe('supplier:openHyperlink', (isOpen) => told.push(isOpen ? 'link' : 'back'));
    events.subscribe('user:dependantAppOpened', (isOpen) => told.push(isOpen && 'dialer'));
    const alert = await TestBed.inject(Alerts).alert({
      message: 'See <a href="https://help.example/1"><b>help</b></a> or call <a href="tel:555">us</a>.',
    });
    // `dispatchEvent` returns false if a listener has prevented the default, which here means that
    // the link isn't followed. The event has to bubble to reach the listener on the alert, and to
    // be cancelable for that result.
    const tap = (selector: string) =>
      document.querySelector(selector)!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));

    // The tap hits the `b` inside the link, so the link has to be found among its ancestors.
    const staysInApp = !tap('ion-alert b');
    // The browser service is imported only when a link needs it, so the call comes some time after
    // the tap.
    await vi.waitFor(() => expect(launchBrowser).toHaveBeenCalledExactlyOnceWith('https://help.example/1'));
    expect(staysInApp).toBe(true);
    expect(tap('ion-alert a[href^=tel]')).toBe(true);
    await alert.dismiss();
    expect(told).toEqual(['link', 'dialer', 'back']);
  });

  it.each(['alert', 'toast'] as const)('runs no script in a message: %s', async (kind) => {
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false, innerHTMLTemplatesEnabled: true })],
    });
    // Ionic's own sanitiser misses the picture in this.
    const message = '<b>No</b><form><math><mtext></form><form><mglyph><xmp></math><img src onerror="">';
    await TestBed.inject(Alerts)[kind]({ message });
    const overlay = document.querySelector(`ion-${kind}`)!;
    // A toast renders into a shadow root, an alert doesn't.
    const shown = (overlay.shadowRoot ?? overlay).querySelector(`.${kind}-message`)!;
    // The bold text proves that the message was rendered as HTML; otherwise the missing picture
    // would prove nothing.
    expect(shown.querySelector('b')!.textContent).toBe('No');
    expect(shown.querySelector('img')).toBeNull();
    await overlay.dismiss();
  });

  it('keeps the back key from leaving the page under an alert that needs an answer', async () => {
    let holds = 0;
    // Counts the holds in force: a call adds one and returns the function that releases it.
    const backKey = { hold: () => (holds++, () => holds--) };
    TestBed.configureTestingModule({
      providers: [provideIonicAngular({ animated: false }), { provide: BackKey, useValue: backKey }],
    });
    const alerts = TestBed.inject(Alerts);
    await alerts.alert({ buttons: ['Ok'] });
    expect(holds).toBe(0);
    await alerts.alert({ buttons: ['Agree'], backdropDismiss: false });
    expect(holds).toBe(1);
    // Without an id, this dismisses the topmost alert, the one that holds the key.
    await TestBed.inject(AlertController).dismiss();
    await vi.waitFor(() => expect(holds).toBe(0));
  });

  it('shows a notice only once at a time', async () => {
    const dismissals: (() => void)[] = [];
    const create = vi.fn(() => {
      const dismissed = new Promise<void>((resolve) => dismissals.push(resolve));
      return Promise.resolve({ onDidDismiss: () => dismissed, addEventListener: vi.fn(), present: vi.fn() });
    });
    TestBed.configureTestingModule({ providers: [{ provide: AlertController, useValue: { create } }] });
    const alerts = TestBed.inject(Alerts);
    const first = alerts.notice('Lost', { buttons: ['Ok'] });
    // Can be awaited while the first alert is open, as a repeated notice returns at once; the
    // first call settles only on dismissal.
    await alerts.notice('Lost', { buttons: ['Ok'] });
    void alerts.notice('Full', { buttons: ['Ok'] });
    expect(create).toHaveBeenCalledTimes(2);
    dismissals[0]!();
    await first;
    void alerts.notice('Lost', { buttons: ['Ok'] });
    expect(create).toHaveBeenCalledTimes(3);
  });
});
