import { TestBed } from '@angular/core/testing';
import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { enUS } from './app/core/localization/en-us';
import { featureTexts } from './app/core/localization/en-us-features';
import { ViewObserver } from './testing/views';

// The app loads these texts after the first screen, but tests need them at once.
if (!enUS.some(([key]) => key in featureTexts)) enUS.push(...Object.entries(featureTexts));

// Nothing is laid out in unit tests, so nothing scrolls or changes its size.
Object.assign(Element.prototype, { scrollIntoView: () => undefined, scrollTo: () => undefined });
globalThis.ResizeObserver = class implements ResizeObserver {
  observe = () => undefined;
  unobserve = () => undefined;
  disconnect = () => undefined;
};
Object.assign(globalThis, { IntersectionObserver: ViewObserver });

// The real clock, also while a test uses a fake one.
const { setTimeout, clearTimeout } = globalThis;

vi.setConfig({
  // A busy machine is no fault of the app's.
  testTimeout: 20_000,
  hookTimeout: 20_000,
  fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] },
});
// Nor is it one of what a test waits for. The first look comes a moment later, so that what must not happen has the
// time to happen.
const { waitFor } = vi;
vi.waitFor = async (check, options = 15_000) => {
  await new Promise((resolve) => setTimeout(resolve, 20));
  return waitFor(check, options);
};
// The next spec file gets the same `vi`, and would wait once more before each look.
afterAll(() => void (vi.waitFor = waitFor));

// If a test's fake clock held a frame back, Ionic would wait for it for ever.
globalThis.requestAnimationFrame = (draw) => Number(setTimeout(() => draw(performance.now()), 16));
globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame);

// In a browser, this shows what is sent to analytics. Here it would hide failures.
console.debug = () => undefined;

// Spec files run one after another in the same window: none leaves anything behind for the next.
const cleanUp = () => {
  TestBed.resetTestingModule();
  vi.useRealTimers();
  // An alert that no test has answered would hold the focus, and nothing opens by itself over a modal.
  const overlays = 'ion-alert, ion-loading, ion-action-sheet, ion-modal, ion-popover';
  for (const overlay of document.querySelectorAll(overlays)) overlay.remove();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  localStorage.clear();
  sessionStorage.clear();
  indexedDB = new IDBFactory();
};
// Once an `afterEach` has failed, no other one runs. This does, so that only the tests with a fault fail.
beforeEach(() => onTestFinished(cleanUp));
