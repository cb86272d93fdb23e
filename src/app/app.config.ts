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

/** In mock builds no request reaches a server, whoever sends it. The app's own files are read as they are. */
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
      // These listen from the first move, key and change of the signal on.
      for (const listener of [Arrivals, AppLife, BackKey, Network, OverlayMarks]) inject<unknown>(listener);
      // What the last run left there must not let a tapped notification through before this start is over.
      void inject(StorageService).setItem('appInitCompleted', false);
      if (MOCK) {
        const injector = inject(Injector);
        void import('../mock/canned-visits').then(({ addCannedVisits }) => addCannedVisits(injector));
      }
    }),
  ],
};
