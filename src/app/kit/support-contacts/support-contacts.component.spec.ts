/*
 * Renders the contacts with a fake dialer that notes the numbers in `called`, and checks which
 * rows appear and how taps are counted. `rows` sets the given inputs and returns the items once
 * they are rendered.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { CallNumberService } from '../../core/device/call-number.service';
import { SupportContactsComponent } from './support-contacts.component';

describe('the contacts of a support team', () => {
  const called: string[] = [];

  async function rows(contacts: Partial<Record<'phone' | 'note' | 'email', string>>): Promise<HTMLIonItemElement[]> {
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        { provide: CallNumberService, useValue: { callAnyNumber: (number: string) => called.push(number) } },
      ],
    });
    const fixture = TestBed.createComponent(SupportContactsComponent);
    // Inputs that aren't named stay undefined, as on a page that doesn't set them.
    for (const [name, value] of Object.entries(contacts)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    return [...(fixture.nativeElement as HTMLElement).querySelectorAll('ion-item')];
  }

  it('have no row for a missing number', async () => {
    const [mail, ...others] = await rows({ email: 'help@x.example' });
    expect([mail!.href, others]).toEqual(['mailto:help@x.example', []]);
  });

  it('call once for a double tap, and again later', async () => {
    const [phone] = await rows({ phone: '800-555-0130' });
    // Starts after the rendering, so that the fake clock governs just the taps.
    vi.useFakeTimers();
    phone!.click();
    phone!.click();
    // Ends the half second in which `call` ignores taps: the first and third tap dial, the second
    // doesn't.
    vi.advanceTimersByTime(500);
    phone!.click();
    expect(called).toEqual(['800-555-0130', '800-555-0130']);
  });
});
