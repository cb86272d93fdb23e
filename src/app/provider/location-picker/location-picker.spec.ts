/*
 * Checks, with faked questions and modals, that the default location is asked for by one question
 * at a time and that only a yes leads on to the picker.
 */
import { TestBed } from '@angular/core/testing';
import { LoginProfileService } from '../../core/profile/login-profile.service';
import { Modals } from '../../core/ui/overlays/modals';
import { Questions } from '../../core/ui/overlays/questions';
import { LocationPicker } from './location-picker';

describe('LocationPicker', () => {
  it('asks for the default location once at a time, and opens the picker only if the user agrees', async () => {
    // The first question is cancelled, and the later ones are accepted.
    const ask = vi.fn<() => Promise<true | undefined>>().mockResolvedValueOnce(undefined).mockResolvedValue(true);
    const open = vi.fn(() => Promise.resolve('picked'));
    TestBed.configureTestingModule({
      providers: [
        { provide: Questions, useValue: { ask } },
        { provide: Modals, useValue: { open } },
      ],
    });
    TestBed.inject(LoginProfileService).setLoginUserProfile({ userId: 'sam', customerOid: 'CUS1', buyerOid: 'BUY1' });
    const locations = TestBed.inject(LocationPicker);
    expect(await locations.askForDefault('reason')).toBeUndefined();
    expect(open).not.toHaveBeenCalled();
    // Both calls start before either is awaited, so the second meets a running question and
    // resolves with undefined. With the cancelled one that makes two questions, not three.
    const both = [locations.askForDefault('reason'), locations.askForDefault('reason')];
    expect([await Promise.all(both), ask.mock.calls.length]).toEqual([['picked', undefined], 2]);
  });
});
