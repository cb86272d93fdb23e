/*
 * Checks when askPermission() answers, with a faked native bridge that returns the prepared
 * `answers` by method name. The test itself emits `resumed`, in place of the phone bringing the
 * app back.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { Subject } from 'rxjs';
import { AppLife } from './app-life';
import { Camera } from './camera';

describe('Camera', () => {
  const resumed = new Subject<void>();
  const answers: Record<string, object> = {};
  const methods = Object.keys({ checkPermissions: 0, requestPermissions: 0 }).map((name) => ({
    name,
    rtype: 'promise',
  }));

  beforeEach(() => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const nativePromise = (_: string, method: string) => Promise.resolve(answers[method]);
    // Capacitor looks up a plugin's native methods in these headers and calls them through
    // `nativePromise`.
    Object.assign(Capacitor, { PluginHeaders: [{ name: 'Camera', methods }], nativePromise });
    TestBed.configureTestingModule({ providers: [{ provide: AppLife, useValue: { resumed } }] });
  });
  afterEach(() => Object.assign(Capacitor, { PluginHeaders: undefined, nativePromise: undefined }));

  it.each([
    ['prompt', 'granted', true],
    ['prompt', 'denied', false],
  ])('waits until the app is resumed after the permission question (%s, then %s)', async (before, after, expected) => {
    Object.assign(answers, { checkPermissions: { camera: before }, requestPermissions: { camera: after } });
    const steps: string[] = [];
    const asked = TestBed.inject(Camera).askPermission();
    void asked.then(() => steps.push('answer'));
    // A Subject doesn't replay, so emitting before askPermission() has subscribed would be lost,
    // and the answer would come from its 500 ms timeout instead.
    await vi.waitFor(() => expect(resumed.observed).toBe(true));
    steps.push('return');
    resumed.next();
    expect([await asked, steps]).toEqual([expected, ['return', 'answer']]);
  });

  it("doesn't ask again once permission is granted", async () => {
    // The two answers contradict each other on purpose: a needless question would turn the result
    // into false.
    Object.assign(answers, { checkPermissions: { camera: 'granted' }, requestPermissions: { camera: 'denied' } });
    expect(await TestBed.inject(Camera).askPermission()).toBe(true);
  });
});
