/*
 * Checks FileViewer on a pretended phone, where a mocked `nativePromise` stands for the native
 * file opener. One test leaves the viewer open for good, the other lets it fail at once.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { FileViewer } from './file-viewer';

describe('FileViewer', () => {
  // One blank is encoded already and one isn't. Only the second may change, as encoding the first
  // again would give "%2520".
  const path = 'file:///var/App%20Data/Documents/AB 12.pdf';
  const nativePromise = vi.fn<(plugin: string, method: string, options: object) => Promise<void>>();

  beforeEach(() => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    // What a phone puts into the page so that it can call the plugins.
    const PluginHeaders = [{ name: 'FileOpener', methods: [{ name: 'open', rtype: 'promise' }] }];
    Object.assign(Capacitor, { PluginHeaders, nativePromise });
  });
  afterEach(() => Object.assign(Capacitor, { PluginHeaders: undefined, nativePromise: undefined }));

  it('does not wait for the user to close an iPhone’s viewer', async () => {
    vi.useFakeTimers();
    // This promise never settles, so open() can resolve only through its own timer of one second.
    nativePromise.mockReturnValue(new Promise(() => undefined));
    const opened = TestBed.inject(FileViewer).open(path, 'application/pdf');
    const filePath = 'file:///var/App%20Data/Documents/AB%2012.pdf';
    const request = ['FileOpener', 'open', { filePath, contentType: 'application/pdf' }];
    await vi.waitFor(() => expect(nativePromise.mock.calls).toEqual([request]));
    await vi.advanceTimersByTimeAsync(1000);
    await opened;
  });

  it('rejects if no viewer can open the file', async () => {
    // The rejection arrives before the timer ends, so it wins the race and reaches the caller.
    nativePromise.mockRejectedValue(new Error('Activity not found'));
    await expect(TestBed.inject(FileViewer).open(path, 'application/zip')).rejects.toThrow('Activity not found');
  });
});
