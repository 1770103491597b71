/*
 * Puts together the providers the application starts with, and holds the list of languages it
 * offers. Each top-level route passes through touchFirst, the first navigation holds back the root
 * component until it is done, and a navigation that fails is handed to reopenLostScreen.
 */
import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import {
  ApplicationConfig,
  ErrorHandler,
  InjectionToken,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
} from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withEnabledBlockingInitialNavigation,
  withNavigationErrorHandler,
} from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';

import { InterceptorProvider } from '../services/interceptor-provider.interceptor';
import { routes } from './app.routes';
import { CrashReports } from './crash-reports';
import { openFirstScreen } from './first-screen';
import { reopenLostScreen } from './lost-scripts';
import { touchFirst } from './touch-first';
import { provideUiKit } from './ui-kit';

export const BaseAppConfig = {
  availableLanguages: [
    { code: 'en', name: 'English' },
    { code: 'ar', name: 'Arabic' },
    { code: 'es', name: 'Spanish' },
    { code: 'fr', name: 'French' },
    { code: 'id', name: 'Indonesian' },
    { code: 'pt', name: 'Portuguese' },
  ],
};

/**
 * The factory makes a provider unnecessary: inject(APP_CONFIG) then gives BaseAppConfig itself,
 * not a copy.
 */
export const APP_CONFIG = new InjectionToken('app.config', { factory: () => BaseAppConfig });

/**
 * useExisting hands Angular the same CrashReports and InterceptorProvider instances that other
 * code injects; useClass would make second ones with state of their own. withInterceptorsFromDi is
 * what makes HttpClient read the HTTP_INTERCEPTORS list.
 */
export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    { provide: ErrorHandler, useExisting: CrashReports },
    provideHttpClient(withInterceptorsFromDi()),
    { provide: HTTP_INTERCEPTORS, useExisting: InterceptorProvider, multi: true },
    provideUiKit(),
    provideAppInitializer(openFirstScreen),
    provideRouter(
      routes.map(touchFirst),
      withEnabledBlockingInitialNavigation(), // the page's own picture stays until the first screen is there
      withNavigationErrorHandler(reopenLostScreen),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
};
