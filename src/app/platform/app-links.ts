import { Service } from '@angular/core';
import { App } from '@capacitor/app';
import { Observable, share } from 'rxjs';
import { onPhone, openedWith } from './on-phone';

@Service()
export class AppLinks {
  /**
   * The addresses of links that open the app. The phone keeps the link that started the app for the first listener
   * only, so all subscribers share one listener, added with the first of them. In a browser, "?link=" sets it.
   */
  readonly opened = new Observable<string>((links) => {
    const link = openedWith.get('link');
    if (onPhone()) void App.addListener('appUrlOpen', ({ url }) => links.next(url));
    else if (link) links.next(link);
  }).pipe(share({ resetOnRefCountZero: false }));
}
