/*
 * Checks how `opened` shares the link that started the app.
 */
import { TestBed } from '@angular/core/testing';
import { AppLinks } from './app-links';
import { openedWith } from './on-phone';

describe('AppLinks', () => {
  it('emits the link that started the app once, to the first subscriber', () => {
    vi.spyOn(openedWith, 'get').mockReturnValue('sentrova://start');
    const links = TestBed.inject(AppLinks);
    const told: string[] = [];
    links.opened.subscribe((url) => told.push(`first: ${url}`));
    links.opened.subscribe((url) => told.push(`second: ${url}`));
    // The link is emitted while the first subscriber is being added, and `share` doesn't repeat it
    // for the second.
    expect(told).toEqual(['first: sentrova://start']);
  });
});
