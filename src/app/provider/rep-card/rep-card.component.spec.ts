/*
 * Checks that the card offers a call button only if the representative has a phone number, while
 * the mail button is there in both cases.
 */
import { TestBed } from '@angular/core/testing';
import { BadgePhotoService } from '../../session/badge-photo.service';
import { RepCardComponent } from './rep-card.component';

it.each([
  ['with', '555-0100', ['ann@x.example', '555-0100']],
  ['without', undefined, ['ann@x.example']],
])('the card of a representative %s a phone number offers no empty button', async (_, workPhone, offered) => {
  // An empty address stands for no photo, so the card renders without its avatar.
  const photos = { getPhotoOf: () => Promise.resolve('') };
  TestBed.configureTestingModule({ providers: [{ provide: BadgePhotoService, useValue: photos }] });
  const fixture = TestBed.createComponent(RepCardComponent);
  fixture.componentRef.setInput('selectedRepDetails', { userId: 'ann@x.example', workPhone });
  fixture.componentRef.setInput('component', 'Test');
  await fixture.whenStable();
  const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll('button');
  // Comparing the whole list of texts also catches a button without text.
  expect([...buttons].map(({ textContent }) => textContent)).toEqual(offered);
});
