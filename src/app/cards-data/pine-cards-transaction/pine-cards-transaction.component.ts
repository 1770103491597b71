/*
 * Shows one card with its transactions in the shared card page and adds two buttons, one for the
 * issuer's view of the card and one for its settings. The state sits in the object that cardScreen
 * builds from the functions given to it here. Both buttons work from the card which that object
 * holds at the moment. The header and the hardware button leave through the same function.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { openOutline, settingsOutline } from 'ionicons/icons';
import { openOutside } from '../../../platform/device';
import { CardsDataService } from '../../../services/cards-data.service';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { isSafePage } from '../../../services/core/request/issuer';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { PineCardsOwnerService } from '../../../services/pine-cards-owner.service';
import type { PineCard } from '../../../services/records/prepaid.records';
import { CardPageComponent } from '../../../ui/cards/card-page.component';
import { cardScreen } from '../../../ui/cards/card-screen';
import { CARD_TRANSACTIONS } from '../../../ui/cards/statement/transactions';

/** The signed-in cardholder's own card. */
@Component({
  selector: 'app-pine-cards-transaction',
  imports: [CardPageComponent, IonButton, IonIcon],
  template: `
    <app-card-page heading="Card Transaction" [screen]="card" [back]="back" numbered always footer="Issued By PineLabs">
      <div class="buttons">
        <ion-button fill="outline" [class.away]="!link()" (click)="viewCardDetails(link()!)">
          <ion-icon slot="start" name="open-outline" aria-hidden="true" />
          View Card Details
        </ion-button>
        <ion-button fill="outline" (click)="advanceSetting()">
          <ion-icon slot="start" name="settings-outline" aria-hidden="true" />
          Advanced Settings
        </ion-button>
      </div>
    </app-card-page>
  `,
})
@Guarded('pine-cards-transaction.component')
export class PineCardsTransactionComponent {
  private readonly commonService = inject(CommonService);
  private readonly cardsData = inject(CardsDataService);
  private readonly owner = inject(PineCardsOwnerService);
  private readonly nav = inject(NavController);

  /**
   * Copies the shared settings for this kind of card and overrides some of them for this page
   * only; the shared object itself stays as it is.
   */
  protected readonly card = cardScreen<PineCard>({
    kind: { ...CARD_TRANSACTIONS.pineCard, details: 'issuer', timed: true, plain: true },
    list: '/card-data/pine-all-transaction',
    read: () => this.cardsData.cardDetails(),
    // Needs a card that has already been read, because the balance is asked for by its
    // referenceNumber.
    live: ({ referenceNumber }) => this.owner.cardBalanceAfterTransfer(referenceNumber),
  });
  /**
   * Follows the card as it changes. Without a card, or with an address that isSafePage refuses, it
   * is undefined, and the template then puts the class away on the button.
   */
  protected readonly link = computed(() => {
    const address = this.card.card()?.cardViewLink;
    return isSafePage(address) ? address : undefined;
  });

  constructor() {
    addIcons({ openOutline, settingsOutline });
    // Field initialisers run before the constructor body, so back is already set here although it
    // is declared further down.
    onHardwareBack(this.back);
  }

  /** The chooser would send whoever has only this card straight back to it. */
  protected readonly back = (): void => {
    // Goes ahead of the navigation, so the mark is left before /card-data opens.
    this.commonService.dataSent('fromTxn');
    void this.nav.navigateBack('/card-data');
  };

  protected viewCardDetails(address: string): void {
    void openOutside(address);
  }

  /** The limits are the cardholder's: they need no card that could be read. */
  protected advanceSetting(): void {
    // Without a card an empty object is handed over, so the settings page opens all the same and
    // has to cope with any field missing.
    const opened: Partial<PineCard> = this.card.card() ?? {};
    void this.commonService.openWith('/card-data/advance-setting', opened);
  }
}
