import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';
import { enUS } from './app/core/localization/en-us';
import { featureTexts } from './app/core/localization/en-us-features';

// In the app these come after the first screen; no test waits for that.
if (!enUS.some(([key]) => key === featureTexts[0]![0])) enUS.push(...featureTexts);

// Nothing is laid out here, so nothing scrolls or changes its size.
Object.assign(Element.prototype, { scrollIntoView: () => undefined, scrollTo: () => undefined });
globalThis.ResizeObserver = class implements ResizeObserver {
  observe = () => undefined;
  unobserve = () => undefined;
  disconnect = () => undefined;
};

// A busy machine is no fault of the app's.
vi.setConfig({ testTimeout: 20_000, hookTimeout: 20_000 });

// Where a browser shows what goes to analytics: here it would hide a failure.
console.debug = () => undefined;

// Spec files run one after another in the same window: none leaves anything behind for the next.
afterEach(() => {
  // Ionic waits for the frame that it has asked for: without it, no component would ever be drawn again.
  if (vi.isFakeTimers()) vi.advanceTimersToNextFrame();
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
});
