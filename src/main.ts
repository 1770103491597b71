/*
 * Starts the client in a fixed order: exit handling, the key-value store, Angular, and then the
 * work that can wait. A failure in an awaited step ends in the console.
 */
import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { routes } from './app/app.routes';
import { CrashReports } from './app/crash-reports';
import { firstScreen } from './app/first-screen';
import { loadAhead } from './app/load-ahead';
import { hideFromOtherApps, platformName } from './platform/device';
import { openKeyValueStore } from './platform/key-value-store';
import { hearBackFirst } from './services/core/page/exit';
import { TABLES } from './services/core/session/session-store';

hearBackFirst();
openKeyValueStore(TABLES)
  .then(async (readRest) => {
    // Home is on its way while the client starts, and so is the font.
    if (firstScreen(location.pathname) === '/tabs/home') import('./app/tabs/tabs.routes').catch(() => undefined);
    // Not awaited, and a failure is swallowed: the start does not depend on the font.
    document.fonts.load('1em Overpass').catch(() => undefined);
    const { injector } = await bootstrapApplication(AppComponent, appConfig);
    // The delay of a second keeps crash reporting out of the way of the first rendering.
    setTimeout(() => void injector.get(CrashReports).start(), 1000);
    void loadAhead(routes);
    // What follows is for phones only, so browsers never import the push registration.
    if (platformName() === 'web') return;
    void readRest();
    const { PushRegistration } = await import('./services/core/page/push-registration');
    void injector.get(PushRegistration).listen();
    await hideFromOtherApps();
  })
  .catch((error) => console.error(error));
