/*
 * Offers an app update and, where the stored 'ignore' flag allows it, a way to put it off.
 * Updating opens the store link for the device's platform, while putting it off records that and
 * moves on to the screen firstScreen names.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { rocketOutline } from 'ionicons/icons';
import { exitApp, openOutside, platformName } from '../../../platform/device';
import { SHARE_LINK } from '../../../services/constants';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import { putUpdateOff } from '../../../services/core/session/update-snooze';
import { firstScreen } from '../../first-screen';

@Component({
  selector: 'app-update-app',
  imports: [IonButton, IonContent, IonIcon],
  templateUrl: './update-app.page.html',
  styleUrl: './update-app.page.scss',
})
@Guarded('update-app.page')
export class UpdateAppPage {
  private readonly nav = inject(NavController);
  /**
   * Read once at construction; only the exact text 'true' makes the update optional.
   */
  protected readonly optional = sessionStore.get('ignore') === 'true';

  constructor() {
    addIcons({ rocketOutline });
    // The hardware button must not get round a required update: it leaves the app then, and acts
    // as cancel otherwise.
    onHardwareBack(() => (this.optional ? this.cancel() : exitApp()));
  }

  protected updateNow(): void {
    void openOutside(SHARE_LINK[platformName() === 'ios' ? 'ios' : 'android']);
  }

  protected cancel(): void {
    putUpdateOff();
    // The fallback '/tabs/home' applies only when firstScreen gives null or undefined.
    const home = firstScreen('/') ?? '/tabs/home';
    // Back to the sign-in as it was left: a code may be on its way.
    if (home === '/landing-screen') void this.nav.navigateBack('/login');
    else void this.nav.navigateRoot(home);
  }
}
