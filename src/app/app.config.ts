import { HttpInterceptorFn, provideHttpClient, withInterceptors } from '@angular/common/http';
import {
  ApplicationConfig,
  inject,
  Injector,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
} from '@angular/core';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { from } from 'rxjs';
import { routes } from './app.routes';
import { AuthInterceptor } from './core/http/auth.interceptor';
import { StorageService } from './core/storage/storage.service';
import { Arrivals } from './core/ui/arrivals';
import { OverlayMarks } from './core/ui/overlays/overlay-marks';
import { provideIonic } from './core/ui/provide-ionic';
import { AppLife } from './platform/app-life';
import { BackKey } from './platform/back-key';
import { Network } from './platform/network';

const authenticate: HttpInterceptorFn = (request, next) => inject(AuthInterceptor).intercept(request, next);

/** In mock builds, answers all requests to servers from files. The app's own files load as usual. */
const answerFromFiles: HttpInterceptorFn = (request, next) =>
  MOCK && /^https?:/.test(request.url)
    ? from(import('../mock/mock-back-end').then(({ mockBackEnd }) => mockBackEnd(request)))
    : next(request);

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideIonic({
      mode: 'ios',
      hardwareBackButton: true,
      innerHTMLTemplatesEnabled: true,
      useSetInputAPI: true,
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideRouter(routes),
    provideHttpClient(withInterceptors([authenticate, answerFromFiles])),
    provideAppInitializer(() => {
      // Created at once, so that they miss no navigation, key press or change of the signal.
      for (const listener of [Arrivals, AppLife, BackKey, Network, OverlayMarks]) inject<unknown>(listener);
      // The last run's value would let a tapped notification through before this start is over.
      void inject(StorageService).setItem('appInitCompleted', false);
      if (MOCK) {
        const injector = inject(Injector);
        void import('../mock/canned-visits').then(({ addCannedVisits }) => addCannedVisits(injector));
      }
    }),
  ],
};
