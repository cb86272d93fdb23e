/*
 * Runs `brightenScreen` inside an empty component, as it needs an injection context and a
 * component whose end it can notice. `open` prepares the device, the brightness and the profile
 * before it creates that component. The tests then publish pause events, move the fake clock and
 * read the brightness back.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EventsService } from '../../core/events/events.service';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Brightness } from '../../platform/brightness';
import { Device } from '../../platform/device';
import { brightenScreen } from './brighten-screen';

@Component({ template: '' })
class CodePage {
  readonly isBright = brightenScreen();
}

describe('a screen with a code', () => {
  let screen: Brightness;
  beforeEach(() => vi.useFakeTimers());

  async function open(os: 'ios' | 'android', mobileBrightnessEnabled = true) {
    TestBed.configureTestingModule({ providers: [{ provide: Device, useValue: { os } }] });
    screen = TestBed.inject(Brightness);
    // This is the earlier brightness, which has to be restored when the component is destroyed.
    await screen.set(0.3);
    // Has to precede the component, whose constructor reads the profile just once.
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'jordan', mobileBrightnessEnabled });
    const fixture = TestBed.createComponent(CodePage);
    // No time passes, but the pending promises that read and set the brightness get their turn.
    await vi.advanceTimersByTimeAsync(0);
    return fixture;
  }

  it.each([
    [true, 1],
    [false, 0.3],
  ])('is at full brightness if the profile asks for it: %s', async (isWanted, brightness) => {
    const fixture = await open('ios', isWanted);
    expect([fixture.componentInstance.isBright, await screen.get()]).toEqual([isWanted, brightness]);
    fixture.destroy();
    await vi.advanceTimersByTimeAsync(0);
    expect(await screen.get()).toBe(0.3);
  });

  it.each([
    ['ios', [false], 1],
    ['ios', [false, true], 0.3],
    ['android', [false], 0.3],
  ] as const)('on %s, after the pause events %j, has the brightness %d', async (os, pauses, brightness) => {
    const fixture = await open(os);
    // Stands for the phone restoring its own brightness, so a 1 at the end can only come from the
    // timer.
    await screen.set(0.3);
    for (const isPaused of pauses) TestBed.inject(EventsService).publish('ON_PAUSE_EVENT_TRIGGER', isPaused);
    // As long as the delay after a return. With the pauses false and then true, the second event
    // cancels the timer, so the brightness stays at 0.3.
    await vi.advanceTimersByTimeAsync(3000);
    expect(await screen.get()).toBe(brightness);

    // The screen stays dark after a return just before the page closes, or after it has closed.
    TestBed.inject(EventsService).publish('ON_PAUSE_EVENT_TRIGGER', false);
    fixture.destroy();
    await vi.advanceTimersByTimeAsync(3000);
    expect(await screen.get()).toBe(0.3);
    // The subscription ended with the component, so this event must not start a new timer.
    TestBed.inject(EventsService).publish('ON_PAUSE_EVENT_TRIGGER', false);
    await vi.advanceTimersByTimeAsync(3000);
    expect(await screen.get()).toBe(0.3);
  });
});
