import { Service } from '@angular/core';
import { platformName } from './device';

export interface UpiApp {
  name: string;
  /** Opens the app. */
  scheme: string;
  /** Tells whether the app is there. */
  probe: string;
}

const APPS: readonly UpiApp[] = [
  { name: 'Paytm', scheme: 'paytmmp', probe: 'paytmmp://pay?' },
  { name: 'PhonePe', scheme: 'phonepe', probe: 'PhonePe://pay?' },
  { name: 'Google Pay', scheme: 'tez', probe: 'tez://upi/pay?' },
];

/** The apps that pay by UPI. */
@Service()
export class UpiApps {
  /** Where the user has to choose one in the client: those that are installed. All other devices offer theirs. */
  async toChoose(): Promise<UpiApp[] | undefined> {
    if (platformName() !== 'ios') return undefined;
    const { AppLauncher } = await import('@capacitor/app-launcher');
    const installed = await Promise.all(
      APPS.map(({ probe: url }) =>
        AppLauncher.canOpenUrl({ url }).then(
          ({ value }) => value,
          () => true, // not known: better an app too many than none
        ),
      ),
    );
    return APPS.filter((_, at) => installed[at]);
  }

  /** Hands a payment link, "upi://pay?...", to the app or to whichever the device offers. */
  open(link: string, app?: UpiApp): void {
    // Any other address would take the client's place.
    if (!link.startsWith('upi://')) throw new Error('This is no UPI link');
    if (app) window.open(link.replace('upi://', app.scheme === 'tez' ? 'tez://upi/' : `${app.scheme}://`));
    else location.assign(link);
  }
}
