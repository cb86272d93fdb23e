/*
 * Tests the PIN lookup and the scanning signal of `Checkpoint` with a fake HTTP client, a fake
 * scanner and a fake clock. Requests, alerts and scanning events all go into one `steps` array, so
 * a test can check their order as well as their content.
 */
import { HttpClient, HttpRequest, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { EventsService } from '../../core/events/events.service';
import { UiHelperService } from '../../core/ui/ui-helper.service';
import { CodeScanner } from '../../platform/code-scanner';
import { UserProfileRefreshService } from '../../session/user-profile-refresh.service';
import { Checkpoint } from './checkpoint';

describe('Checkpoint', () => {
  let steps: unknown[];
  // The fake scanner looks this up on each scan, so a test can replace it even between two scans.
  let scan: () => Promise<string | undefined>;
  let checkpoint: Checkpoint;

  beforeEach(() => {
    vi.useFakeTimers();
    steps = [];
    // Records only path and query, so the expectations do not depend on the server's host.
    const request = ({ urlWithParams }: HttpRequest<unknown>) => {
      steps.push(new URL(urlWithParams).pathname + new URL(urlWithParams).search);
      return of(new HttpResponse({ body: { userOid: 'REP1' } }));
    };
    // Calls back at once with a fixed customer, which is where `customerOid=CUS1` in the expected
    // address comes from.
    const forCurrentCustomer = (_: string, send: (customerOid: string) => unknown) => send('CUS1');
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { request } },
        { provide: CodeScanner, useValue: { scan: () => scan() } },
        { provide: UserProfileRefreshService, useValue: { forCurrentCustomer } },
        {
          provide: UiHelperService,
          useValue: { isNetworkConnected: () => true, showAlert: (message: string) => steps.push(message) },
        },
      ],
    });
    TestBed.inject(EventsService).subscribe('buyer:scanQrCode', (isOpen) => steps.push(!!isOpen));
    checkpoint = TestBed.inject(Checkpoint);
  });

  // Unencoded, the second PIN would change the path and bring its own `customerOid`. Encoded, it
  // stays a single path segment, with each "/" sent as "%2F".
  it.each([
    ['482913', '482913'],
    ['1/../../2?customerOid=CUS2&x=', '1%2F..%2F..%2F2%3FcustomerOid%3DCUS2%26x%3D'],
  ])('encodes the PIN "%s" in the address of the request', async (pin, sent) => {
    expect(await checkpoint.findRep(pin)).toEqual({ userOid: 'REP1' });
    expect(steps).toEqual([`/compliance/v1/badging/details/${sent}?customerOid=CUS1`]);
  });

  // Each row gives a name, what the scanner does, and the alerts expected. Cancelling must not
  // raise one.
  it.each<[string, () => Promise<string | undefined>, string[]]>([
    ['a PIN', () => Promise.resolve('{"actionType":"SIGNIN","details":"482913"}'), []],
    ['another code', () => Promise.resolve('hello'), ['Either QR code or PIN is invalid.']],
    ['no code', () => Promise.resolve(undefined), []],
    ['an error of the camera', () => Promise.reject(new Error('No camera')), ['No camera']],
  ])('counts as scanning until a second after the scanner closes with %s', async (_, scanned, said) => {
    scan = scanned;
    await checkpoint.scanPin();
    // Checks both sides of the limit: at 999 ms the end is not yet published, at 1000 ms it is.
    vi.advanceTimersByTime(999);
    expect(steps).toEqual([true, ...said]);
    vi.advanceTimersByTime(1);
    expect(steps.at(-1)).toBe(false);
  });

  it('counts that second from the last time the scanner closes', async () => {
    scan = () => Promise.resolve(undefined);
    await checkpoint.scanPin();
    // The promise replaces this placeholder with its own resolver, which keeps the second scan
    // open until the test closes it.
    let close = (): void => undefined;
    scan = () => new Promise((resolve) => (close = () => resolve(undefined)));
    const second = checkpoint.scanPin();
    // The timer of the first scan was due after 1000 ms. That nothing is published in 5000 ms
    // shows that the second scan cancelled it.
    vi.advanceTimersByTime(5000);
    expect(steps).toEqual([true, true]);
    close();
    await second;
    vi.advanceTimersByTime(1000);
    expect(steps).toEqual([true, true, false]);
  });
});
