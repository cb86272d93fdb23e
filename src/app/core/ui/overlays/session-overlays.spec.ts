/*
 * Checks that a modal, an action sheet and a question share one tie to the session: a sign-out
 * while they load keeps them from showing, and one while they are open closes them with undefined.
 * Both tests run for each of the three openers, with `endSession` as the trigger. A last test
 * covers a plain message, which doesn't count as something asked.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { LoginProfileService } from '../../profile/login-profile.service';
import { ActionSheets } from './action-sheets';
import { Modals } from './modals';
import { Questions } from './questions';

@Component({ selector: 'app-locations', template: '' })
class LocationsPage {}

const overlay = () => document.querySelector('ion-modal, ion-action-sheet, ion-alert');

describe.each<[string, () => Promise<unknown>]>([
  ['a modal', () => TestBed.inject(Modals).open(() => Promise.resolve(LocationsPage), {})],
  ['a sheet', () => TestBed.inject(ActionSheets).choose('Filter by', [{ text: 'Active Accounts', value: 'all' }])],
  [
    'a question',
    () => TestBed.inject(Questions).ask({ header: 'Are you leaving?' }, { 'common.no': false, 'common.yes': true }),
  ],
])('%s', (_, open) => {
  const signOut = () => TestBed.inject(LoginProfileService).endSession();

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false, useSetInputAPI: true })] });
  });
  // A result can arrive before its element is gone, as `ask` resolves when the alert begins to
  // close. Waiting here keeps the next test from finding it.
  afterEach(() => vi.waitFor(() => expect(overlay()).toBeNull()));

  it('never opens after a sign-out if it was still loading', async () => {
    const isShown = vi.fn();
    document.addEventListener('willPresent', isShown, { once: true });
    const result = open();
    // No await stands between the two calls, so the session ends while the overlay is still being
    // created.
    signOut();
    expect(await result).toBeUndefined();
    expect(isShown).not.toHaveBeenCalled();
    // `once` takes the listener off only when it fires, which must not happen here.
    document.removeEventListener('willPresent', isShown);
  });

  it('counts as open until the session ends, which closes it without a result', async () => {
    const modals = TestBed.inject(Modals);
    expect(modals.isAnythingAsked()).toBe(false);
    const result = open();
    await vi.waitFor(() => expect(modals.isAnythingAsked()).toBe(true));
    signOut();
    expect(await result).toBeUndefined();
    await vi.waitFor(() => expect(modals.isAnythingAsked()).toBe(false));
  });
});

it('a mere message asks nothing', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false })] });
  const read = TestBed.inject(Questions).tell('Saved');
  // Ionic keeps an overlay in the document with the class `overlay-hidden` before it is presented,
  // so finding the element wouldn't be enough.
  await vi.waitFor(() => expect(overlay()?.matches(':not(.overlay-hidden)')).toBe(true));
  expect(TestBed.inject(Modals).isAnythingAsked()).toBe(false);
  TestBed.inject(LoginProfileService).endSession();
  await read;
});
