/*
 * Tests that page events reach the right callbacks and that parameters are read correctly from
 * addresses. A single subject plays the page: `on` filters it by type, so one stream serves the
 * four subscriptions that a launch makes.
 */
import { TestBed } from '@angular/core/testing';
import { filter, Subject } from 'rxjs';
import { InAppBrowser } from '../../platform/in-app-browser';
import { InAppBrowserService } from './in-app-browser.service';

describe('InAppBrowserService', () => {
  const events = new Subject<{ type: string }>();
  const page = { on: (type: string) => events.pipe(filter((event) => event.type === type)) };
  let browser: InAppBrowserService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [{ provide: InAppBrowser, useValue: { open: () => page } }] });
    browser = TestBed.inject(InAppBrowserService);
  });

  it('calls each callback with its own event, and skips missing callbacks', () => {
    const told: string[] = [];
    const tell = (name: string) => (event: { type: string }) => told.push(`${name}: ${event.type}`);
    browser.launchBrowser('https://x.example', '_blank', '', tell('start'), tell('stop'), undefined, tell('exit'));
    // The error callback was left out, so `loaderror` passes without an entry and without stopping
    // `exit` after it.
    for (const type of ['loadstart', 'loadstop', 'loaderror', 'exit']) events.next({ type });
    expect(told).toEqual(['start: loadstart', 'stop: loadstop', 'exit: exit']);
  });

  // Plus signs become spaces before decoding, so `5f%2B=` keeps its encoded plus and gives `5f+=`.
  // The value runs to the next `&` or `#`, so it may contain `=`. `100%+wrong` can't be decoded,
  // so it comes back as it was, plus sign included.
  it.each([
    ['https://x.example/?errorMessage=Card+declined%21&x=1', 'errorMessage', 'Card declined!'],
    ['https://x.example/?a=1&mongoKey=5f%2B=&uID=2', 'mongoKey', '5f+='],
    ['https://x.example/done#uID=42', 'uID', '42'],
    ['https://x.example/?uID=42#end', 'uID', '42'],
    ['https://x.example/?uID=1&uID=2', 'uID', '1'],
    ['https://x.example/?notuID=5', 'uID', ''],
    ['https://x.example/?uID=', 'uID', ''],
    ['https://x.example/?list[0]=a&list0=b', 'list[0]', 'a'],
    ['https://x.example/?errorMessage=100%+wrong', 'errorMessage', '100%+wrong'],
  ])('reads from %s the parameter %s', (url, name, value) => {
    expect(browser.getParameterFromUrl(url, name)).toBe(value);
  });
});
