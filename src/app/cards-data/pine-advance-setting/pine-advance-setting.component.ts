/*
 * Shows the settings of one card and lets the user change its limits for online payments. The card
 * comes through receivedOrBack and serves only for the number under the heading; the limits have a
 * request of their own. cardLimits is given the fields, the calls that read and write, and the
 * conversion of what was read; onEnter starts the loading and setPreference the saving. The
 * remaining rows are disabled or do not open.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { cashOutline, flashOutline, globeOutline, storefrontOutline, wifiOutline } from 'ionicons/icons';
import { CardsDataService } from '../../../services/cards-data.service';
import { CommonService } from '../../../services/common.service';
import { cardSpace } from '../../../services/core/text/amounts';
import { Guarded } from '../../../services/core/faults';
import { receivedOrBack } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import type { PineCard } from '../../../services/records/prepaid.records';
import { cardLimits } from '../../../ui/cards/card-limits';
import { CardLimitsComponent } from '../../../ui/cards/card-limits.component';
import { SettingRowComponent } from '../../../ui/cards/setting-row.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { wayBack } from '../../../ui/page/way-back';

const CARD = '/card-data/pine-cards-transaction';
/**
 * null, undefined and '' become '0.00', while the number 0 stays '0', because the test is on the
 * text and '0' is not empty. 5000 gives '5000'.
 */
const text = (limit?: number | string | null): string => `${limit ?? ''}` || '0.00';

/** What the cardholder can set of the card: online payments. The rest is for the issuer to open. */
@Component({
  selector: 'app-pine-advance-setting',
  imports: [CardLimitsComponent, IonContent, PageHeaderComponent, SettingRowComponent, TrayComponent],
  styles: `
    .panel > p,
    small {
      display: block;
      margin: 4px 0 var(--gap);
      color: var(--ink-soft);
      font: var(--t-note);
    }
  `,
  template: `
    <app-page-header heading="Advance Settings" [back]="back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <h2>Advanced settings</h2>
          <p>{{ number() }}</p>
          <button type="button" appSettingRow name="Set auto-recharge" icon="flash-outline" disabled>
            Enable customized auto-recharge on this card to ensure seamless money transfer from your wallet.
          </button>
          <button type="button" appSettingRow name="Online payments" icon="globe-outline" (click)="tray.set('limits')">
            Use your card for payments on websites and mobile apps.
          </button>
          <div appSettingRow name="ATM withdrawal" icon="cash-outline" [opens]="false">Withdraw cash from any ATM.</div>
          <div appSettingRow name="Physical store purchase" icon="storefront-outline" [opens]="false">
            Swipe your card at any offline store.
          </div>
          <div appSettingRow name="Contactless payments" icon="wifi-outline" [opens]="false">
            Tap &amp; pay for a faster payment experience. Payment through contactless mode is allowed up to Rs. 5,000
            for a single transaction.
          </div>
        </section>
        <app-tray name="limits" heading="Online payments" [(open)]="tray">
          <small>Issued By Pine Lab</small>
          <app-card-limits [limits]="limits" [save]="setPreference" />
        </app-tray>
      </div>
    </ion-content>
  `,
})
@Guarded('pine-advance-setting.component')
export class PineAdvanceSettingComponent {
  private readonly cardsData = inject(CardsDataService);
  private readonly commonService = inject(CommonService);
  protected readonly back = wayBack(CARD);
  /**
   * May be undefined, and as a Partial may lack its number, so readers need the question mark. The
   * calls for the limits below pass nothing from it.
   */
  private readonly card = receivedOrBack<Partial<PineCard>>(CARD);
  protected readonly number = computed(() => cardSpace(this.card()?.maskedCardNumber));
  /**
   * Holds the name of the open tray, or '' for none. 'limits' must equal the name given to
   * app-tray in the template, and the two-way binding lets the tray write the value back.
   */
  protected readonly tray = signal<'limits' | ''>('');

  protected readonly limits = cardLimits({
    atOnce: true,
    fields: [
      { name: 'monthlyLimit', label: 'Monthly value', unit: 'INR', problem: 'Monthly limit should be a whole number.' },
      {
        name: 'monthlyCount',
        label: 'Monthly count',
        unit: 'Transactions',
        problem: 'Monthly count should be a whole number.',
      },
      { name: 'dailyLimit', label: 'Daily value', unit: 'INR', problem: 'Daily limit should be a whole number.' },
      {
        name: 'dailyCount',
        label: 'Daily count',
        unit: 'Transactions',
        problem: 'Daily count should be a whole number.',
      },
    ],
    read: () => this.cardsData.getAdvanceSettingData(),
    // The keys repeat the names in fields, so a renamed limit has to change in both places. If
    // known is missing, all four texts are '0.00'.
    limitsOf: (known) => ({
      monthlyCount: text(known?.monthlyCount),
      monthlyLimit: text(known?.monthlyLimit),
      dailyCount: text(known?.dailyCount),
      dailyLimit: text(known?.dailyLimit),
    }),
    write: (limits) => this.cardsData.postAdvanceSettingData(limits),
  });

  constructor() {
    // The rows name their icons as text, such as 'flash-outline' for flashOutline. A new row with
    // another icon needs that icon registered here too.
    addIcons({ cashOutline, flashOutline, globeOutline, storefrontOutline, wifiOutline });
    onEnter(() => this.limits.load());
  }

  /**
   * An arrow property, because the template hands it to app-card-limits as a value, and this must
   * still be the page when it is called from there.
   */
  protected readonly setPreference = async (): Promise<void> => {
    const done = await this.limits.save();
    // Without a result there is no message and no way back: the user stays on the page.
    if (!done) return;
    void this.commonService.simpleToast(done.reply.data?.responseMessage ?? '');
    // The message above is not waited for, so the way back starts at once. When awaited is false
    // the message still appears, but the page stays.
    if (done.awaited) await this.back();
  };
}
