/*
 * Checks the page of a single message with a fake message service and a fake navigation. Both
 * write to `steps`, so its order shows what was loaded, changed and opened. Each test fills
 * `mails` and then calls `show`, which creates the page. The pause after a change lasts until the
 * test ends it, which makes it possible to act in between.
 */
import { signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { provideIonicAngular } from '@ionic/angular/provide';
import { pageAt, stayAt } from '../../../../testing/fakes';
import { wait } from '../../../core/time/wait';
import { Arrivals } from '../../../core/ui/arrivals';
import { InAppMessageService } from '../in-app-message.service';
import { MESSAGE_CENTER, MESSAGE_DETAILS, MessageCenterMessage } from '../mails';
import { InAppMsgDetailComponent } from './in-app-msg-detail.component';

const mail = { messageId: '7', subject: 'Hours', createdEpochTime: 0 };

describe('a message in full', () => {
  let fixture: ComponentFixture<InAppMsgDetailComponent>;
  let steps: string[];
  // The results of the next loads, used up one by one. An undefined entry is a load that failed.
  let mails: (object | undefined)[];
  // Assigned only when the page starts its pause after a change, so it must not be called earlier.
  let endPause: () => void;
  let isSure: boolean;
  const url = signal('');

  // Without an id the page is opened as if nothing had been handed over to it.
  async function show(messageId?: string): Promise<void> {
    steps = [];
    // Set before the page is created, so that the page finds itself at its own address.
    url.set(MESSAGE_DETAILS);
    const service = {
      getMail: (id: string) => {
        steps.push(`get ${id}`);
        return Promise.resolve(mails.shift());
      },
      markInAppStatus: ({ messageId }: MessageCenterMessage, status: string) => {
        steps.push(`${status} ${messageId}`);
        return Promise.resolve(true);
      },
      confirmDeletion: () => Promise.resolve(isSure),
      catchUp: () => new Promise<void>((resolve) => (endPause = resolve)),
    };
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        pageAt(MESSAGE_DETAILS),
        {
          provide: Arrivals,
          useValue: { url, stay: stayAt(url), take: () => ({ messageId }), open: (to: string) => steps.push(to) },
        },
        { provide: IonRouterOutlet, useValue: {} },
        { provide: InAppMessageService, useValue: service },
      ],
    });
    fixture = TestBed.createComponent(InAppMsgDetailComponent);
    await fixture.whenStable();
  }

  const page = () => fixture.nativeElement as HTMLElement;
  // In the order of the toolbar: the first deletes the message, the second marks it as unread.
  const buttons = () => [...page().querySelectorAll<HTMLIonButtonElement>('[slot=end] ion-button')];

  it('can be reloaded if it failed to load, and can be changed only once it is loaded', async () => {
    // The first load fails and the second succeeds, so the content can appear only after the user
    // reloads.
    mails = [undefined, { ...mail, message: [{ contentType: 'HTML', content: '<b>9 to 5</b>' }] }];
    await show('7');
    expect(buttons().map(({ disabled }) => disabled)).toEqual([true, true]);
    page().querySelector<HTMLElement>('app-not-loaded ion-button')!.click();
    await vi.waitFor(() => expect(page().textContent).toContain('9 to 5'));
    expect(buttons().map(({ disabled }) => disabled)).toEqual([false, false]);
    expect(steps).toEqual(['get 7', 'get 7']);
  });

  it('gives way to the list if there is no message id', async () => {
    await show();
    // No "get" comes first: without an id nothing is requested.
    expect(steps).toEqual([MESSAGE_CENTER]);
  });

  it.each([
    ['Yes', ['DELETE 7']],
    ['No', []],
  ])('is deleted only if the user confirms it: %s', async (reply, changes) => {
    isSure = reply === 'Yes';
    mails = [mail];
    await show('7');
    buttons()[0]!.click();
    await wait(0);
    // A confirmed deletion stops at "DELETE 7", because the pause is never ended here and the way
    // back to the list comes after it.
    expect(steps).toEqual(['get 7', ...changes]);
  });

  it.each([
    ['leads back to the list after a change', MESSAGE_DETAILS, [MESSAGE_CENTER]],
    ['opens no page if the user has left meanwhile', '/dynamic-pin', []],
  ])('%s', async (_, place, moves) => {
    mails = [mail];
    await show('7');
    buttons()[1]!.click();
    // The disabled button shows that the change is under way. The address is then set before the
    // pause ends, which is when the page has to decide whether the user is still there.
    await vi.waitFor(() => expect(buttons()[1]!.disabled).toBe(true));
    url.set(place);
    endPause();
    await fixture.whenStable();
    // Gives the steps that follow the pause one more turn before the log is compared.
    await Promise.resolve();
    expect(steps).toEqual(['get 7', 'UNREAD 7', ...moves]);
  });
});
