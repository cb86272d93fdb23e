import { ApplicationConfig, inject, provideAppInitializer, provideBrowserGlobalErrorListeners } from '@angular/core';
import { provideRouter, RouteReuseStrategy } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { routes } from './app.routes';
import { Arrivals } from './core/ui/arrivals';
import { AppLife } from './platform/app-life';
import { BackKey } from './platform/back-key';
import { Device } from './platform/device';
import { Network } from './platform/network';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideIonicAngular({
      mode: 'ios',
      hardwareBackButton: true,
      innerHTMLTemplatesEnabled: true,
      useSetInputAPI: true,
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideRouter(routes),
    provideAppInitializer(() => {
      // These listen from the first move, key and change of the signal on.
      for (const listener of [Arrivals, AppLife, BackKey, Network]) inject<unknown>(listener);
      return inject(Device).load();
    }),
  ],
};
