/*
 * Feeds CodeScanner one prepared bridge result per scan, to tell a cancelled scan from a failed
 * one.
 */
import { Capacitor } from '@capacitor/core';
import { CodeScanner } from './code-scanner';

describe('CodeScanner', () => {
  const bridge = {
    PluginHeaders: [{ name: 'CapacitorBarcodeScanner', methods: [{ name: 'scanBarcode', rtype: 'promise' }] }],
    nativePromise: vi.fn<() => Promise<object>>(),
  };
  beforeEach(() => {
    // Capacitor takes the platform for Android when this global exists, so the scan goes to the
    // bridge instead of a browser prompt.
    vi.stubGlobal('androidBridge', {});
    Object.assign(Capacitor, bridge);
  });
  afterEach(() => Object.keys(bridge).forEach((name) => Reflect.deleteProperty(Capacitor, name)));

  const failure = (code: string) => Object.assign(new Error('No camera'), { code });

  it('returns undefined if the user cancels, and rejects if the scan fails', async () => {
    const scanner = new CodeScanner();
    bridge.nativePromise.mockResolvedValueOnce({ ScanResult: 'a code' });
    expect(await scanner.scan()).toBe('a code');
    bridge.nativePromise.mockRejectedValueOnce(failure('OS-PLUG-BARC-0006'));
    expect(await scanner.scan()).toBeUndefined();
    // This code differs from CANCELLED in its last digit, so scan() passes the error on.
    bridge.nativePromise.mockRejectedValueOnce(failure('OS-PLUG-BARC-0007'));
    await expect(scanner.scan()).rejects.toThrow('No camera');
  });
});
