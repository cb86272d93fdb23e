/*
 * Drives the rendered filter modal by taps, with the date picker, the action sheet and the modal
 * token replaced by stubs that answer at once. The page's signal for the days is passed in beside
 * the filter, so the test can tell what the page remembers from what the modal returns on closing.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { provideIonicAngular } from '@ionic/angular/provide';
import { render } from '../../../../testing/render';
import { Arrivals } from '../../../core/ui/arrivals';
import { ActionSheets } from '../../../core/ui/overlays/action-sheets';
import { Pickers } from '../../../kit/pickers';
import { unfiltered } from '../payment-transaction';
import { ReceiptsFilterComponent } from './receipts-filter.component';

describe('the filter of payments', () => {
  it('keeps the picked days for the next time, even after a reset', async () => {
    const { days } = unfiltered();
    const selectedDateRange = signal(days);
    const closed: unknown[] = [];
    // January 1 of the year in which the range ends: an end of 2024-03-05 gives 2024-01-01.
    const startTime = `${days.endTime.slice(0, 4)}-01-01`;
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ animated: false }),
        { provide: IonModalToken, useValue: { dismiss: (filter: unknown) => closed.push(filter) } },
        { provide: Arrivals, useValue: { url: signal('/payment-receipts') } },
        { provide: Pickers, useValue: { pickDate: () => Promise.resolve(startTime) } },
        { provide: ActionSheets, useValue: { choose: () => Promise.resolve('Add-on') } },
      ],
    });
    const { page, tap } = await render(ReceiptsFilterComponent, { filter: unfiltered(), selectedDateRange });
    // The first of these buttons applies the choice and the second resets it.
    const buttons = 'ion-content > div ion-button';
    const canReset = () => !page.querySelectorAll<HTMLIonButtonElement>(buttons)[1]!.disabled;

    expect(canReset()).toBe(false);
    // The third row takes the order type from the action sheet, and the first row takes the start
    // day from the picker.
    await tap('ion-item', 2);
    await tap('ion-item');
    expect(canReset()).toBe(true);
    await tap(buttons);
    await tap(buttons, 1);
    expect(canReset()).toBe(false);
    await tap(buttons);
    const picked = { startTime, endTime: days.endTime };
    // The reset changed only the modal's own days, so the second filter is the default one while
    // the signal still holds the picked days.
    expect(selectedDateRange()).toEqual(picked);
    expect(closed).toEqual([{ days: picked, orderType: 'Add-on', cardType: 'ALL' }, unfiltered()]);
  });
});
