/*
 * Renders a real signal form with two required fields, to test the directive together with Ionic's
 * own markup. Each test acts on the native inputs or the form through DOM events and then reads
 * the texts back through the ARIA attributes, so it sees what a screen reader would. The expected
 * arrays hold the city's message first and the street's second, with null for none.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, FormField, FormRoot, required } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { provideIonicAngular } from '@ionic/angular/provide';
import { FieldMessageDirective, showMessages } from './field-message.directive';

@Component({
  selector: 'app-address',
  imports: [FieldMessageDirective, FormField, FormRoot, IonInput],
  template: `
    <form [formRoot]="address">
      <ion-input label="City" [formField]="address.city" appFieldMessage="Where?" />
      <ion-input label="Street" [formField]="address.street" appFieldMessage="Which street?" />
    </form>
  `,
})
class AddressPage {
  readonly address = form(
    signal({ city: '', street: '' }),
    ({ city, street }) => {
      required(city);
      required(street);
    },
    { submission: { action: () => Promise.resolve(undefined), onInvalid: showMessages } },
  );
}

describe('the message under a field', () => {
  let page: HTMLElement;

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
    page = TestBed.createComponent(AddressPage).nativeElement as HTMLElement;
    // Focus and the lookup by id in `messages` work only for elements that are in the document.
    document.body.append(page);
    await vi.waitFor(() => expect(page.querySelectorAll('input')).toHaveLength(2));
  });
  afterEach(() => page.remove());

  const enter = (text: string) => {
    const city = page.querySelector('input')!;
    city.value = text;
    city.dispatchEvent(new Event('input', { bubbles: true }));
  };
  /** The message that a screen reader reads for each field, once the screen has settled. */
  const messages = async () => {
    for (let frame = 0; frame < 5; frame++) await new Promise(requestAnimationFrame);
    return [...page.querySelectorAll('input')].map((input) => {
      const id = input.getAttribute('aria-describedby');
      // Without `aria-invalid` the result is null, so a text that is linked to a valid field
      // doesn't count.
      return input.getAttribute('aria-invalid') && id && document.getElementById(id)?.textContent;
    });
  };

  it('shows while an edited field is invalid', async () => {
    // Visiting the field leaves it invalid but not dirty, and `isShown` needs both.
    page.querySelector('input')!.focus();
    page.querySelector('input')!.blur();
    expect(await messages()).toEqual([null, null]);
    enter('Leeds');
    expect(await messages()).toEqual([null, null]);
    // The field stays dirty after "Leeds", so emptying it is enough to bring the message back.
    enter('');
    expect(await messages()).toEqual(['Where?', null]);
    enter('Y');
    expect(await messages()).toEqual([null, null]);
  });

  it('shows for every field after an attempt to submit an invalid form', async () => {
    // Nothing has been edited yet. The failed submission runs `showMessages`, which marks both
    // fields as dirty.
    page.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true }));
    expect(await messages()).toEqual(['Where?', 'Which street?']);
    enter('Leeds');
    expect(await messages()).toEqual([null, 'Which street?']);
  });
});
