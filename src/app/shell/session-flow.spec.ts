/*
 * Walks a real `SessionFlow` through made-up steps that note their names in a shared list, so that
 * the order of steps and the ones left out can be read from it. Steps that never resolve stand for
 * a user who doesn't answer, and `endSession` plays the sign-out that happens meanwhile. The last
 * test leaves the walk aside and checks the locks.
 */
import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideHttpClient } from '@angular/common/http';
import { LoginProfileService } from '../core/profile/login-profile.service';
import { StorageService } from '../core/storage/storage.service';
import { Arrivals } from '../core/ui/arrivals';
import { StepEnd } from '../session/step-end';
import { SessionFlow, SessionRun, SessionStep, together } from './session-flow';

describe('a walk through the steps', () => {
  let flow: SessionFlow;
  let steps: string[];
  const handleError = vi.fn();
  const run = (from: SessionRun['from']): SessionRun => ({ from, fromSignUp: false });
  // The name is noted when the step is taken, not when it is made. The default 'next' lets the
  // walk go on.
  const step =
    (name: string, end: StepEnd = 'next'): SessionStep =>
    () => {
      steps.push(name);
      return Promise.resolve(end);
    };

  beforeEach(() => {
    steps = [];
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        provideRouter([]),
        provideHttpClient(),
        { provide: ErrorHandler, useValue: { handleError } },
      ],
    });
    flow = TestBed.inject(SessionFlow);
  });

  it('ends at the step that says so, but not at one with an error', async () => {
    const broken = () => Promise.reject(new Error('Broken'));
    // `together` starts all three before any of them can end the walk, so "d" is noted although
    // "c" answers 'offline'. Only "e", which comes after them, is left out.
    const all = together(step('b'), step('c', 'offline'), step('d'));
    expect(await flow.walk(run('login'), [step('a'), broken, all, step('e')])).toBe('offline');
    expect(steps).toEqual(['a', 'b', 'c', 'd']);
    // The rejection of `broken` is reported and counts as 'next', which is why "b" to "d" are
    // still taken.
    expect(handleError).toHaveBeenCalledOnce();
  });

  it('ends without waiting for the other steps if one of them ends it', async () => {
    // This promise never settles, so waiting for all steps would hang the test.
    const lost = () => new Promise<StepEnd>(() => undefined);
    const all = together(lost, step('a', 'stop'));
    expect(await flow.walk(run('launch'), [all, step('b')])).toBe('stop');
    expect(steps).toEqual(['a']);
  });

  it('ends with the session, without waiting for the step that is running', async () => {
    const lost = () => new Promise<StepEnd>(() => undefined);
    const walk = flow.walk(run('login'), [lost, step('a')]);
    // The walk has already begun its first step here, because an async function runs at once up to
    // its first `await`. So it is listening when the session ends.
    TestBed.inject(LoginProfileService).endSession();
    expect(await walk).toBe('stop');
    expect(steps).toEqual([]);
  });

  it('does not start again when the user comes back to the app, unless they have signed out', async () => {
    let answer = (): void => undefined;
    // `answer` gets its real function only when the walk takes this step.
    const question = () => new Promise<StepEnd>((resolve) => (answer = () => resolve('next')));
    const first = flow.walk(run('launch'), [question, step('first')]);
    // The first walk is still waiting and nobody has signed out, so this one stops before its
    // first step.
    expect(await flow.walk(run('resume'), [step('second')])).toBe('stop');
    TestBed.inject(LoginProfileService).endSession();
    // The sign-out changed the count that the first walk had noted, so a new walk may begin.
    expect(await flow.walk(run('resume'), [step('third')])).toBe('next');
    // This answer comes too late: the first walk has ended, and "first" must not be noted.
    answer();
    expect(await first).toBe('stop');
    // The earlier walks must not leave a mark that blocks this one.
    expect(await flow.walk(run('resume'), [step('fourth')])).toBe('next');
    expect(steps).toEqual(['third', 'fourth']);
  });

  it('turns off biometrics that the phone no longer has, but only after the sign-out', () => {
    vi.spyOn(TestBed.inject(Arrivals), 'open').mockResolvedValue(true);
    const write = vi.spyOn(TestBed.inject(StorageService), 'setItem');
    const signOut = vi.spyOn(TestBed.inject(LoginProfileService), 'removeAuthHeader');
    expect(flow.admits('noBiometrics')).toBe(false);
    expect(write).toHaveBeenCalledWith('user_touchid', false);
    // The order matters, since an app killed between the two would otherwise be signed in without
    // a lock.
    expect(signOut).toHaveBeenCalledBefore(write);
  });
});
