import 'fake-indexeddb/auto';
import { IDBFactory } from 'fake-indexeddb';

// Spec files run one after another in the same window: none leaves anything behind for the next.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  localStorage.clear();
  sessionStorage.clear();
  indexedDB = new IDBFactory();
});
