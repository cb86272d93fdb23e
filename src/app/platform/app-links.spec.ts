import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { AppLinks } from './app-links';

const phone = vi.hoisted(() => ({
  waiting: ['sentrova://start'],
  listeners: [] as ((event: { url: string }) => void)[],
  addListener(_event: string, listener: (event: { url: string }) => void) {
    phone.listeners.push(listener);
    for (const url of phone.waiting.splice(0)) listener({ url });
    return Promise.resolve();
  },
}));
vi.mock('@capacitor/app', () => ({ App: phone }));

describe('AppLinks', () => {
  it('keeps the link that started the app for the first subscriber, and tells later links to all', () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const links = TestBed.inject(AppLinks);
    const first: string[] = [];
    const second: string[] = [];
    links.opened.subscribe((url) => first.push(url));
    links.opened.subscribe((url) => second.push(url));
    for (const listener of phone.listeners) listener({ url: 'sentrova://later' });

    expect(first).toEqual(['sentrova://start', 'sentrova://later']);
    expect(second).toEqual(['sentrova://later']);
  });
});
