import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './app/app.component';
import { appConfig } from './app/app.config';
import { CrashReports } from './app/crash-reports';
import { hideFromOtherApps } from './platform/device';
import { openKeyValueStore } from './platform/key-value-store';
import { hearBackFirst } from './services/core/exit';

hearBackFirst();
openKeyValueStore()
  .then(() => bootstrapApplication(AppComponent, appConfig))
  .then((app) => setTimeout(() => void app.injector.get(CrashReports).start(), 1000))
  .then(() => hideFromOtherApps())
  .catch((error) => console.error(error));
