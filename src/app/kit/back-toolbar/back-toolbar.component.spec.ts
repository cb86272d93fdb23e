/*
 * Changes the title three times, and checks after each change which element has the focus.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { BackToolbarComponent } from './back-toolbar.component';

it('A new title gets the focus only if nothing else has it', async () => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const fixture = TestBed.createComponent(BackToolbarComponent);
  const button = document.body.appendChild(document.createElement('button'));
  const show = async (title: string) => {
    fixture.componentRef.setInput('title', title);
    await fixture.whenStable();
    return document.activeElement;
  };
  // The first title leaves the focus alone, as no other was shown before it.
  expect(await show('1')).toBe(document.body);
  button.focus();
  expect(await show('2')).toBe(button);
  // Removing the focused button returns the focus to the body.
  button.remove();
  expect((await show('3'))?.localName).toBe('ion-title');
});
