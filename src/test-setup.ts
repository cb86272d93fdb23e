import { TestBed } from '@angular/core/testing';
import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { enUS } from './app/core/localization/en-us';
import { featureTexts } from './app/core/localization/en-us-features';

// In the app these come after the first screen; no test waits for that.
if (!enUS.some(([key]) => key in featureTexts)) enUS.push(...Object.entries(featureTexts));

// Nothing is laid out here, so nothing scrolls or changes its size.
Object.assign(Element.prototype, { scrollIntoView: () => undefined, scrollTo: () => undefined });
globalThis.ResizeObserver = class implements ResizeObserver {
  observe = () => undefined;
  unobserve = () => undefined;
  disconnect = () => undefined;
};

vi.setConfig({
  // A busy machine is no fault of the app's.
  testTimeout: 20_000,
  hookTimeout: 20_000,
  fakeTimers: { toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] },
});
// Nor is it one of what a test waits for.
const { waitFor } = vi;
vi.waitFor = (check, options = 15_000) => waitFor(check, options);

// Frames keep to the real clock. One that a test's fake clock held back would leave Ionic waiting for it for good.
const { setTimeout, clearTimeout } = globalThis;
globalThis.requestAnimationFrame = (draw) => Number(setTimeout(() => draw(performance.now()), 16));
globalThis.cancelAnimationFrame = (frame) => clearTimeout(frame);

// Where a browser shows what goes to analytics: here it would hide a failure.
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
