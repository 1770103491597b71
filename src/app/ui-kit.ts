import {
  DOCUMENT,
  type EnvironmentProviders,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { AngularDelegate, ConfigToken, provideComponentInputBinding } from '@ionic/angular/common';
import { initialize, isPlatform, mdTransitionAnimation } from '@ionic/core/components';

/** As the kit's own `provideIonicAngular`, without its modal and popover code: that is a sixth of the first screen. */
export function provideUiKit(): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: { useSetInputAPI: true } },
    provideAppInitializer(() => {
      inject(DOCUMENT).documentElement.classList.add('ion-ce'); // elements show without waiting for hydration
      // On an iPhone, a swipe from the edge would leave a half-filled form, past the page's own way back. Elsewhere, the
      // first change of pages would wait for the script that names the animation.
      initialize(isPlatform('ios') ? { swipeBackEnabled: false } : { navAnimation: mdTransitionAnimation });
    }),
    provideComponentInputBinding(),
    AngularDelegate,
  ]);
}
