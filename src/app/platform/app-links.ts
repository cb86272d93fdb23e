import { Service } from '@angular/core';
import { App } from '@capacitor/app';
import { Observable, share } from 'rxjs';
import { onPhone, openedWith } from './on-phone';

@Service()
export class AppLinks {
  /**
   * The addresses of links that open the app. The phone keeps the one that started it for the first listener and tells
   * no other, so there is one, and it comes with the first subscriber. In a browser "?link=" stands for that link.
   */
  readonly opened = new Observable<string>((links) => {
    const link = openedWith.get('link');
    if (onPhone()) void App.addListener('appUrlOpen', ({ url }) => links.next(url));
    else if (link) links.next(link);
  }).pipe(share({ resetOnRefCountZero: false }));
}
