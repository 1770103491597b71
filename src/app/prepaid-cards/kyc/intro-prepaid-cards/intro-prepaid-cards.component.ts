/*
 * Shows the slides, takes the consent by a checkbox and then sends the user on by customer type.
 * Entering the page reads the consent record, whose reply carries the addresses of both documents;
 * the two links take theirs from that reply and read it again only if it is missing. Continue is
 * disabled until the box is ticked, then records the consent and either opens the KYC page or
 * leaves the next step to CardWays.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../../services/common.service';
import { Guarded } from '../../../../services/core/faults';
import { fetched } from '../../../../services/core/request/fetched';
import { onEnter } from '../../../../services/core/page/page-life';
import { sessionStore } from '../../../../services/core/session/session-store';
import { PrepaidCardWalletService } from '../../../../services/prepaid-card-wallet.service';
import { CardWays } from '../../../../ui/cards/card-ways';
import { ActionDirective } from '../../../../ui/page/action.directive';
import { PageHeaderComponent } from '../../../../ui/page/page-header.component';
import { SlidesComponent } from '../../../../ui/page/slides.component';
import { wayBack } from '../../../../ui/page/way-back';

/** Presents the prepaid card once, and takes the user's consent to its terms. */
@Component({
  selector: 'app-intro-prepaid-cards',
  imports: [ActionDirective, IonButton, IonCheckbox, PageHeaderComponent, SlidesComponent],
  styleUrl: './intro-prepaid-cards.component.scss',
  template: `
    <app-page-header heading="Prepaid Cards" screenName="Introduction" [back]="back" />
    <main class="intro">
      <app-slides [slides]="slides" [level]="2" />
      <div class="consent">
        <ion-checkbox
          labelPlacement="end"
          justify="start"
          [checked]="check()"
          (ionChange)="checked($event.detail.checked)"
        >
          I agree to the terms of the prepaid card
        </ion-checkbox>
        <div class="links">
          <button type="button" (click)="read('termsConditionPath')">Terms &amp; Conditions</button>
          <button type="button" (click)="read('privacyPolicyPath')">Privacy Policy</button>
        </div>
        <ion-button expand="block" [disabled]="!check()" [appAction]="updateConsent">Continue</ion-button>
      </div>
    </main>
  `,
})
@Guarded('intro-prepaid-cards.component')
export class IntroPrepaidCardsComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly wallet = inject(PrepaidCardWalletService);
  private readonly ways = inject(CardWays);

  protected readonly back = wayBack('/tabs/home');
  protected readonly slides = [
    {
      picture: 'card',
      heading: 'A card for every driver',
      text: 'Pay for fuel, food and repairs on the road without cash.',
    },
    {
      picture: 'wallet',
      heading: 'You decide what it holds',
      text: 'Move money to a card in a moment, or let it be recharged by itself.',
    },
    { picture: 'trips', heading: 'See every payment', text: 'Each one shows at once, with its place and its driver.' },
  ];
  /**
   * Starts unticked on a new page and only governs the Continue button; its value is not sent, as
   * updateConsentService() takes no argument.
   */
  protected readonly check = signal(false);
  private readonly consent = fetched(() => this.commonService.request(this.wallet.getConsentService()));
  /**
   * Undefined before the first reply and also when a reply has no data; read() takes both as a
   * reason to ask again.
   */
  private readonly documents = computed(() => this.consent.value()?.data);

  constructor() {
    onEnter(() => this.getConsent());
  }

  /**
   * Returns nothing itself: the result lands in `consent`, so a caller looks at documents() after
   * awaiting this.
   */
  private async getConsent(): Promise<void> {
    await this.consent.load();
  }

  protected checked(check: boolean): void {
    this.check.set(check);
  }

  protected async read(document: 'termsConditionPath' | 'privacyPolicyPath'): Promise<void> {
    // Taken before the first await, so that it covers the whole wait for the documents.
    const waits = this.commonService.patience();
    if (!this.documents()) await this.getConsent();
    // Who has stopped waiting gets neither a document opened over his present page nor a toast
    // about it.
    if (!waits()) return;
    const address = this.documents()?.[document];
    // Only addresses that begin with http: or https:, in upper or lower case, are opened. A
    // missing address, an empty one or one of another scheme ends in the toast.
    if (address && /^https?:/i.test(address)) await this.commonService.openAddress(address);
    else await this.commonService.errorToast('Please try after some time');
  }

  /**
   * An arrow function in a field, because the template hands it to appAction as a value and it
   * must keep its `this`.
   */
  protected readonly updateConsent = async (): Promise<void> => {
    const given = await this.commonService.change(this.wallet.updateConsentService());
    // Goes on only after a confirmed change that the user waited for; otherwise the page would
    // move under somebody who has turned to something else.
    if (given.state !== 'done' || !given.awaited) return;
    if (sessionStore.get('customerType') === 'FLEET_MANAGER') return void this.nav.navigateForward('/tabs/prepaid-kyc');
    const failure = await this.ways.checkCard();
    // Undefined means that there is nothing to tell. An empty text is still a failure, hence the
    // comparison with undefined and the general words in its place.
    if (failure !== undefined) await this.commonService.errorToast(failure || 'Please try after some time');
  };
}
