/*
 * Shows a fixed list of four benefits under a heading, with no input and no requests; each entry
 * pairs an icon name with its text.
 */
import { Component } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cardOutline, cashOutline, flashOutline, rocketOutline } from 'ionicons/icons';

/** What the identity check brings. */
@Component({
  selector: 'app-kyc-benefits',
  imports: [IonIcon],
  styles: `
    :host {
      display: block;
    }
    h2 {
      margin-bottom: 12px;
    }
    .pad > div {
      min-height: 104px;
      padding: 12px;
      font: var(--t-note);
      text-align: center;
    }
    .pad {
      --share: 50%;
    }
    ion-icon {
      display: block;
      margin: 0 auto 8px;
      font-size: 32px;
      color: var(--accent);
    }
  `,
  template: `
    <h2>On completing your KYC</h2>
    <div class="pad">
      @for (benefit of benefits; track benefit.text) {
        <div><ion-icon [name]="benefit.icon" aria-hidden="true" />{{ benefit.text }}</div>
      }
    </div>
  `,
})
export class KycBenefitsComponent {
  protected readonly benefits = [
    { icon: 'card-outline', text: 'Get a personalized prepaid card' },
    { icon: 'flash-outline', text: 'Recharge limit of ₹\u00a02,00,000' },
    { icon: 'cash-outline', text: 'Enjoy unlimited spending limit' },
    { icon: 'rocket-outline', text: 'And a lot more ...' },
  ];

  /**
   * Each icon named in `benefits` needs its import registered here: `cardOutline` is what
   * `card-outline` finds.
   */
  constructor() {
    addIcons({ cardOutline, cashOutline, flashOutline, rocketOutline });
  }
}
