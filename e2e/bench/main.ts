import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from '../../src/app/shell/app.component';
import { appConfig } from '../../src/app/app.config';
import { ServiceCatalogue } from '../../src/app/core/catalogue/service-catalogue';
import { HttpController } from '../../src/app/core/http/http-controller';
import { HttpService } from '../../src/app/core/http/http.service';
import { StorageService } from '../../src/app/core/storage/storage.service';

/** The app with its services laid open, for tests of what no screen shows by itself. */
void bootstrapApplication(AppComponent, appConfig).then(({ injector }) => {
  const bench: Bench = {
    http: injector.get(HttpService),
    controller: injector.get(HttpController),
    storage: injector.get(StorageService),
    catalogue: ServiceCatalogue,
  };
  Object.assign(window, { bench });
});

export interface Bench {
  http: HttpService;
  controller: HttpController;
  storage: StorageService;
  catalogue: typeof ServiceCatalogue;
}
