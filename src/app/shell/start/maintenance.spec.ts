/*
 * Checks that the app's start waits while the service is down. The database, the cover and the
 * back key are fakes that write to one shared list, and 'start' joins it when the promise of
 * `listen` resolves, so the list shows the order across all of them.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { LoginStateLoadingService } from '../../core/ui/login-state-loading.service';
import { BackKey } from '../../platform/back-key';
import { RealtimeValue } from '../../platform/realtime-value';
import { Maintenance } from './maintenance';

describe('Maintenance', () => {
  let values: Subject<object | null>;
  let steps: string[];

  beforeEach(() => {
    vi.useFakeTimers();
    values = new Subject();
    steps = [];
    const covers = {
      showMaintenancePopup: ({ maintenanceUrl }: { maintenanceUrl: string }) => steps.push(`cover ${maintenanceUrl}`),
      hideMaintenancePopup: () => steps.push('uncover'),
    };
    const hold = (priority: number) => {
      steps.push(`hold ${priority}`);
      return () => steps.push('release');
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: RealtimeValue, useValue: { watch: () => values } },
        { provide: LoginStateLoadingService, useValue: covers },
        { provide: BackKey, useValue: { hold } },
      ],
    });
    void TestBed.inject(Maintenance)
      .listen()
      .then(() => steps.push('start'));
  });

  it('keeps the app from starting as long as the service is down', async () => {
    const down = { isMaintenance: true, maintenanceUrl: 'https://x.example' };
    values.next(down);
    // A repeated state shows the cover again but must not hold the back key twice, since only one
    // release function is kept.
    values.next(down);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(steps).toEqual(['cover https://x.example', 'hold 9999', 'cover https://x.example']);
    steps = [];
    // No state at all counts as a service that is up.
    values.next(null);
    // Lets the pending promise callbacks run, without which 'start' would not be in the list yet.
    await vi.advanceTimersByTimeAsync(0);
    expect(steps).toEqual(['uncover', 'release', 'start']);
  });
});
