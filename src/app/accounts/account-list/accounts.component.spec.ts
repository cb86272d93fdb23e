/*
 * Tests what the accounts page does when it is created and each time the user arrives at it. The
 * page's services are replaced by stubs that write what they are asked to do into `steps`, so a
 * test can compare both the actions and their order. Arrivals are simulated by changing the `url`
 * signal and the records that `take` hands out. A test has to call `create` first and then
 * `enter`, once for each arrival.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt } from '../../../testing/fakes';
import { AccountsProvider } from '../../badging/accounts-provider';
import { NotificationProvider } from '../../badging/notifications/notification-provider';
import { GeofenceProvider } from '../../badging/places/geofence-provider';
import { EventsService } from '../../core/events/events.service';
import { StorageService } from '../../core/storage/storage.service';
import { Arrivals } from '../../core/ui/arrivals';
import { ActionSheets } from '../../core/ui/overlays/action-sheets';
import { Modals } from '../../core/ui/overlays/modals';
import { LocalNotifications } from '../../platform/local-notifications';
import { AccountFilter, accountFilters } from '../../session/registration/rep-account';
import { VisitRecheck } from '../visit-recheck';
import { AccountsComponent } from './accounts.component';

describe('the accounts page', () => {
  let steps: unknown[];
  // The answer of the function that `stay()` returns: false means that the user has left for
  // another page in the meantime.
  let hasStayed: boolean;
  let handed: object | undefined;
  // Treats no two values as equal. Setting '/accounts' twice in a row therefore counts as two
  // arrivals, where a plain signal would ignore the second.
  const url = signal('/login', { equal: () => false });

  beforeEach(() => {
    steps = [];
    handed = undefined;
    hasStayed = true;
    url.set('/login');
    // Records a step and returns a promise that is already resolved, for stubs whose callers wait.
    const done = (step: unknown) => Promise.resolve(void steps.push(step));
    const provider = {
      selectedAccountFilter: signal(accountFilters[1]),
      accountList: signal([]),
      todayVisits: signal([]),
      serviceConfigErrors: signal(''),
      getMyAccountsList: ({ type }: AccountFilter) => done(`load ${type}`),
      reloadCurrentService: () => {
        // Writes the same text as `getMyAccountsList`, so the tests see that a list was loaded,
        // not by which of the two methods.
        steps.push(`load ${provider.selectedAccountFilter()!.type}`);
        return Promise.resolve(true);
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        pageAt('/accounts'),
        { provide: Arrivals, useValue: { url, take: () => handed, stay: () => () => hasStayed } },
        { provide: AccountsProvider, useValue: provider },
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve(accountFilters[2]) } },
        { provide: GeofenceProvider, useValue: { startLocationTracking: () => done('position') } },
        { provide: LocalNotifications, useValue: { requestPermission: () => done('notifications') } },
        { provide: NotificationProvider, useValue: { displayNotification: (record: unknown) => steps.push(record) } },
        { provide: VisitRecheck, useValue: { checkComplianceStatus: (id: number) => done(`check ${id}`) } },
      ],
    });
  });

  async function enter(records?: object): Promise<unknown[]> {
    // Starts a new list, so that the result holds just the steps of this arrival.
    steps = [];
    handed = records;
    url.set('/accounts');
    await settled();
    return steps;
  }
  // The address is still '/login' at this point, so creating the page doesn't yet load any
  // accounts.
  async function create(): Promise<void> {
    TestBed.createComponent(AccountsComponent);
    await settled();
  }
  // `tick` runs the effects that react to the new address. The ten turns then let chains of
  // resolved promises finish; work that waits for a timer isn't covered.
  const settled = async () => {
    TestBed.tick();
    for (let turn = 0; turn < 10; turn++) await Promise.resolve();
  };

  it("completes the app's start, asks for one permission after the other, and loads the active accounts", async () => {
    const setItem = vi.spyOn(TestBed.inject(StorageService), 'setItem');
    const pending = vi.fn();
    TestBed.inject(EventsService).subscribe('CHECK_PENDING_NOTIFICATION', pending);
    let store = (): void => undefined;
    // Keeps the storing of 'appInitCompleted' open until the test calls `store()`. Other keys are
    // stored at once.
    setItem.mockImplementation((key, value) =>
      key === 'appInitCompleted' ? new Promise((resolve) => (store = () => resolve(value))) : Promise.resolve(value),
    );
    await create();
    expect(steps).toEqual(['position', 'notifications']);
    expect(setItem.mock.calls).toEqual([
      ['isUnpaidFlow', false],
      ['appInitCompleted', true],
    ]);
    // The flag is on its way but not stored yet. The event may follow only after that, or its
    // listeners could find the start incomplete.
    expect(pending).not.toHaveBeenCalled();
    store();
    await settled();
    expect(pending).toHaveBeenCalledOnce();
    expect(await enter()).toEqual(['load all']);
  });

  it('loads the list each time, as the user may have handed in what an account was missing', async () => {
    await create();
    expect(await enter({ refreshPage: true })).toEqual(['load all']);
    expect(await enter()).toEqual(['load all']);
  });

  it('shows a notification that was tapped before the sign-in', async () => {
    await create();
    const notification = { type: 'SIGNOUT' };
    // The notification is shown before the list loads, and is handed over as it came.
    expect(await enter({ notification })).toEqual([notification, 'load all']);
  });

  it('checks the visit of a tapped reminder after each load, unless a modal or another page is open', async () => {
    await create();
    const reminder = { notificationCheckComplianceStatus: { type: 'REMINDER', isReminderId: 7 } };
    expect(await enter(reminder)).toEqual(['load all', 'check 7']);
    // This arrival brings no records, yet visit 7 is checked again: the page remembers the
    // reminder.
    expect(await enter()).toEqual(['load all', 'check 7']);
    // Reports an open modal for a single question, so the next arrival is held back by `hasStayed`
    // alone.
    vi.spyOn(TestBed.inject(Modals), 'isAnyOpen').mockReturnValueOnce(true);
    expect(await enter()).toEqual(['load all']);
    hasStayed = false;
    expect(await enter()).toEqual(['load all']);
    expect(await enter({ refreshPage: true })).toEqual(['load all']);
  });

  it('scrolls to the top when the filter changes', async () => {
    const page = TestBed.createComponent(AccountsComponent).nativeElement as HTMLElement;
    // Outside the document the page would have no layout, and `scrollTop` would stay at 0 whatever
    // is assigned.
    document.body.append(page);
    await settled();
    // The content scrolls in an inner element, not in `ion-content` itself.
    const list = await page.querySelector('ion-content')!.getScrollElement();
    list.scrollTop = 500;
    steps = [];
    // Opens the choice of filters, which the stub answers at once with `accountFilters[2]`, the
    // incomplete registrations.
    page.querySelector<HTMLElement>('app-toolbar ion-button')!.click();
    // Waits in real time, since loading and scrolling may need more than the promise turns of
    // `settled`.
    await vi.waitFor(() => expect(steps).toEqual(['load incompleteRegistrations']));
    await vi.waitFor(() => expect(list.scrollTop).toBe(0));
    page.remove();
  });
});
