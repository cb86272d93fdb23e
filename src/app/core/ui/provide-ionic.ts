import { EnvironmentProviders, inject, makeEnvironmentProviders, provideAppInitializer } from '@angular/core';
import { AngularDelegate, ConfigToken } from '@ionic/angular/common';
// This package comes with @ionic/angular. If package.json asked for it, too, a second version could be installed.
import type { IonicConfig } from '@ionic/core';
import { initialize } from '@ionic/core/components';

/**
 * Replaces Ionic's `provideIonicAngular`, which would add modals and popovers to the first load. `Modals` and
 * `Popovers` create their controllers when they are needed.
 */
export function provideIonic(config: IonicConfig & { useSetInputAPI: boolean }): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    AngularDelegate,
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(inject(ConfigToken) as IonicConfig);
      void customElements.whenDefined('ion-input').then(ignorePattern);
    }),
  ]);
}

/**
 * Angular's forms give each `ion-input` an empty list as its `pattern`, which Ionic writes out as `pattern=""`. Only an
 * empty text matches that, so screen readers would call all other texts invalid.
 */
function ignorePattern({ prototype }: { prototype: object }): void {
  Object.defineProperty(prototype, 'pattern', { set: () => undefined });
}
