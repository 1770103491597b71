/*
 * Shows one card handed over by the screen before, with buttons to lock or unlock it and to open
 * its advanced settings. The handoff supplies the card and whether it is the owner's own, and the
 * card object built from it holds the state that decides which buttons appear. A change of lock
 * writes back into that same state, so the label follows without a reload of the page.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { lockClosedOutline, lockOpenOutline, settingsOutline } from 'ionicons/icons';
import { CommonService } from '../../../../services/common.service';
import { Guarded } from '../../../../services/core/faults';
import { receivedOrBack } from '../../../../services/core/page/hand-off';
import type { PrepaidCard } from '../../../../services/records/prepaid.records';
import { PrepaidCardsCardService } from '../../../../services/prepaid-cards-card.service';
import { cardLock, lockFor } from '../../../../ui/cards/card-lock';
import { m2pCards } from '../../../../ui/cards/card-platform';
import type { CardDetailsHandoff } from '../../../../ui/cards/card-screen';
import { ActionDirective } from '../../../../ui/page/action.directive';
import { prepaidCard } from '../../prepaid-card';
import { PrepaidCardComponent } from '../../prepaid-card.component';

/** One of the company's cards, for the owner. */
@Component({
  selector: 'app-o-cards-details',
  imports: [ActionDirective, IonButton, IonIcon, PrepaidCardComponent],
  template: `
    <app-prepaid-card [card]="card" [back]="list" [numbered]="!own()" [viewable]="own()">
      @if (card.state() !== 'BLOCKED') {
        <div class="buttons">
          @if (flag(); as flag) {
            <ion-button fill="outline" [appAction]="cardLockUnlock">
              <ion-icon
                slot="start"
                [name]="flag === 'UL' ? 'lock-open-outline' : 'lock-closed-outline'"
                aria-hidden="true"
              />
              {{ flag === 'UL' ? 'UnLock card' : 'Lock card' }}
            </ion-button>
          }
          <ion-button fill="outline" (click)="gotoAdvanceSetting()">
            <ion-icon slot="start" name="settings-outline" aria-hidden="true" />
            Advanced settings
          </ion-button>
        </div>
      }
    </app-prepaid-card>
  `,
})
@Guarded('o-cards-details.component')
export class OCardsDetailsComponent {
  private readonly commonService = inject(CommonService);
  private readonly cards = inject(PrepaidCardsCardService);
  /**
   * Field initialisers run from top to bottom: list reads platform, and opened takes list at once,
   * so these must keep their order.
   */
  private readonly platform = m2pCards();
  private readonly lock = cardLock(() => this.platform);
  protected readonly list = this.platform.paths.cards;
  private readonly opened = receivedOrBack<CardDetailsHandoff<PrepaidCard>>(this.list);
  /**
   * A missing handoff counts as not own, which makes the card numbered and not viewable.
   */
  protected readonly own = computed(() => !!this.opened()?.own);
  protected readonly card = prepaidCard({
    kind: this.platform.cardStatement,
    list: this.platform.paths.transactions,
    given: computed(() => this.opened()?.card),
    // The assertion relies on this being called only once a card has been handed over.
    read: (given) => this.cards.getCardDetails(given!.kitNumber),
  });

  /**
   * Follows the card's state: 'UL' labels the button as unlocking, another value as locking, and
   * an empty one leaves the button out. With the state BLOCKED the template drops both buttons
   * whatever this says.
   */
  protected readonly flag = computed(() => lockFor(this.card.state(), this.platform));

  constructor() {
    addIcons({ lockClosedOutline, lockOpenOutline, settingsOutline });
  }

  protected readonly cardLockUnlock = async (): Promise<void> => {
    // Both assertions hold on to the template: the button exists only while flag has a value. An
    // empty result ends the action with the card as it was.
    const now = await this.lock(this.card.card()!, this.flag()!);
    if (!now) return;
    // The reread starts in either case. If the answer names the new status, that is shown at once
    // and the reread finishes in the background.
    const read = this.card.renew();
    if (now.cardStatus) this.card.state.set(now.cardStatus);
    else await read; // until then the next tap would send the same again
  };

  protected gotoAdvanceSetting(): void {
    void this.commonService.openWith('/advance-setting', this.card.card());
  }
}
