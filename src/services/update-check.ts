import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { environment } from '../environments/environment';
import { platformName } from '../platform/device';
import { Guarded } from './core/faults';
import { GlobalInit } from './global-init';
import { emptySession } from './core/session/session';
import { sessionStore } from './core/session/session-store';
import { checkLapse } from './core/session/update-snooze';
import { isNewer } from './core/version';

@Service()
@Guarded('update-check')
export class UpdateCheck {
  private readonly globalInit = inject(GlobalInit);
  private readonly nav = inject(NavController);

  /** Opens the update page when the phone's store holds a newer app, unless the user has put the update off. */
  async checkUpdate(): Promise<void> {
    const platform = platformName();
    if (platform === 'web') return;
    const said = await this.globalInit.ask();
    checkLapse(said.force); // first: it ends a postponement that is over
    const [offered, installed] =
      platform === 'ios' ? [said.iosversion, environment.iosVersion] : [said.appversion, environment.appVersion];
    if (!isNewer(offered, installed) || sessionStore.get('timeLapse') === 'true') return;
    if (said.logout === 'true' && sessionStore.get('mobNo') !== undefined) emptySession();
    await this.nav.navigateForward('/update-app');
  }
}
