/*
 * Starts the app with its own configuration and then puts a set of its services on `window.bench`.
 * Tests call them through `page.evaluate` and import only the type from here, so none of this code
 * runs in the test process. The services come from the running app's injector, so a change made
 * through them affects the same instances that the screens use.
 */
import { ApplicationRef } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { appConfig } from '../../src/app/app.config';
import { GeofenceProvider } from '../../src/app/badging/places/geofence-provider';
import { SqlService } from '../../src/app/badging/stored/sql.service';
import { ServiceCatalogue } from '../../src/app/core/catalogue/service-catalogue';
import { EventsService } from '../../src/app/core/events/events.service';
import { HttpController } from '../../src/app/core/http/http-controller';
import { HttpService } from '../../src/app/core/http/http.service';
import { featureTexts } from '../../src/app/core/localization/en-us-features';
import { LocalizationService } from '../../src/app/core/localization/localization.service';
import { Messages } from '../../src/app/core/messages/messages';
import { LoginProfileService } from '../../src/app/core/profile/login-profile.service';
import { StorageService } from '../../src/app/core/storage/storage.service';
import { Arrivals } from '../../src/app/core/ui/arrivals';
import { LoginStateLoadingService } from '../../src/app/core/ui/login-state-loading.service';
import { CommonProvider } from '../../src/app/session/common-provider';
import { AppComponent } from '../../src/app/shell/app.component';
import { addCannedVisits } from '../../src/mock/canned-visits';

/**
 * `injector.get` throws for a service that isn't provided, and `bench` would then never be set.
 */
const layOpen = ({ injector }: ApplicationRef) => ({
  http: injector.get(HttpService),
  controller: injector.get(HttpController),
  storage: injector.get(StorageService),
  messages: injector.get(Messages),
  common: injector.get(CommonProvider),
  covers: injector.get(LoginStateLoadingService),
  profiles: injector.get(LoginProfileService),
  sql: injector.get(SqlService),
  arrivals: injector.get(Arrivals),
  fences: injector.get(GeofenceProvider),
  catalogue: ServiceCatalogue,
  // The event has to wait for the visits, or the page would read the old ones again.
  planVisits: async () => {
    await addCannedVisits(injector);
    // The page in view has already read the visits, and this event makes it read them again.
    injector.get(EventsService).publish('user:geoLocationUpdate');
  },
});
/**
 * Derived from the function, so a service added there is typed in the tests too.
 */
export type Bench = ReturnType<typeof layOpen>;

/** Runs the app and offers its services to tests, for behaviour that no screen shows by itself. */
void bootstrapApplication(AppComponent, appConfig).then((app) => {
  // The app itself loads these texts a little later.
  app.injector.get(LocalizationService).extendLocales({ enUS: featureTexts });
  // Set last, so that the texts are registered by the time a test can find `bench`.
  Object.assign(window, { bench: layOpen(app) });
});
