/*
 * Sends an input event with a curved apostrophe to the search bar and checks the field, the cursor
 * and the bound text.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { MailSearchBarComponent } from './mail-search-bar.component';

it('the search for messages replaces a curved apostrophe with a plain one, and keeps the cursor in place', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const fixture = TestBed.createComponent(MailSearchBarComponent);
  fixture.componentRef.setInput('text', 'O');
  await fixture.whenStable();
  const field = (fixture.nativeElement as HTMLElement).querySelector('ion-searchbar')!;
  const input = Object.assign(document.createElement('input'), { value: 'O’Brien' });
  // The cursor is right after the apostrophe. Assigning a new value to an input moves the cursor
  // to the end, so 2 shows that it was put back.
  input.setSelectionRange(2, 2);
  const event = { target: input };
  field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: input.value, event } }));
  expect([input.value, input.selectionStart, fixture.componentInstance.text()]).toEqual(["O'Brien", 2, "O'Brien"]);
});
