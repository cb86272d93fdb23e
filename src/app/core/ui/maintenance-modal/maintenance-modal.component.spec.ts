/*
 * Checks which addresses the maintenance page puts in a frame, and when the app's own notice takes
 * the frame's place. A helper creates the component with an address and a fake reader, which by
 * default answers with some content, so that reading fails only where a test wants it to.
 */
import { TestBed } from '@angular/core/testing';
import { OutsidePage } from '../../../platform/outside-page';
import { MaintenanceModalComponent } from './maintenance-modal.component';

const notice = "We'll be back online shortly.";

describe('the maintenance page', () => {
  async function open(url: string, read: () => Promise<string> = () => Promise.resolve('<p>Back at noon</p>')) {
    TestBed.configureTestingModule({ providers: [{ provide: OutsidePage, useValue: { read } }] });
    const fixture = TestBed.createComponent(MaintenanceModalComponent);
    fixture.componentRef.setInput('maintenanceUrl', url);
    await fixture.whenStable();
    return fixture;
  }

  it("shows the operator's page once it has loaded", async () => {
    const fixture = await open('https://x.example/down');
    const page = fixture.nativeElement as HTMLElement;
    expect(page.textContent).toContain('Loading...');
    const frame = page.querySelector('iframe')!;
    expect(frame.src).toBe('https://x.example/down');
    frame.dispatchEvent(new Event('load'));
    await fixture.whenStable();
    expect(page.textContent).not.toContain('Loading...');
    expect(page.querySelector('iframe')).toBe(frame);
  });

  it("shows the app's own notice if the page never finishes loading", async () => {
    vi.useFakeTimers();
    // Awaited only after the clock has moved, because the waiting inside may itself depend on the
    // faked timers. The 31 seconds exceed the 30 after which an unfinished page counts as failed.
    const opened = open('https://x.example/down');
    await vi.advanceTimersByTimeAsync(31_000);
    const page = (await opened).nativeElement as HTMLElement;
    expect(page.textContent).toContain(notice);
  });

  // For 'down', `new URL` throws; the next three fail the check of protocol and origin. 'missing'
  // passes it, so its frame has to go again when the reading rejects.
  it.each([
    ['', undefined],
    ['down', undefined],
    ['http://x.example/down', undefined],
    ['javascript:alert(1)', undefined],
    ['data:text/html,<script>alert(1)</script>', undefined],
    ['https://x.example/missing', () => Promise.reject(new Error('The page answered 404'))],
    ['https://x.example/empty', () => Promise.resolve('')],
  ])("shows the app's own notice instead of %j", async (url, read) => {
    const page = (await open(url, read)).nativeElement as HTMLElement;
    await vi.waitFor(() => expect(page.textContent).toContain(notice));
    expect(page.querySelector('iframe')).toBeNull();
  });
});
