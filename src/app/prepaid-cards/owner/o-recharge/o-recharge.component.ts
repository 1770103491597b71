/*
 * Takes an amount, checks its range and hands the payment over to the payment service. The handoff
 * from the page before names the account, its kind and where to return, so entering without one
 * leads straight back. The button stays disabled until the amount is valid.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../../services/core/faults';
import { received } from '../../../../services/core/page/hand-off';
import { onEnter, onHardwareBack } from '../../../../services/core/page/page-life';
import { PaymentHandOff } from '../../../../services/payment-hand-off';
import { PrepaidCardGroupService } from '../../../../services/prepaid-card-group.service';
import { AmountDirective } from '../../../../ui/forms/amount.directive';
import { ActionDirective } from '../../../../ui/page/action.directive';
import { PageHeaderComponent } from '../../../../ui/page/page-header.component';
import type { RechargeHandoff } from '../../expense-account';

/**
 * The highest amount accepted, itself included: 200000 passes and 200001 does not.
 */
const MOST = 200_000;

/** Loads money into an expense account, or into a group's part of it, at the bank's page. */
@Component({
  selector: 'app-o-recharge',
  imports: [ActionDirective, AmountDirective, IonButton, IonContent, IonInput, PageHeaderComponent],
  styles: `
    h2 {
      margin-bottom: var(--gap);
    }
    ion-button {
      margin-top: var(--gap);
    }
  `,
  template: `
    <app-page-header heading="Recharge" [back]="back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <h2>Enter recharge amount</h2>
          <ion-input label="Amount" labelPlacement="stacked" placeholder="₹0" [longest]="10" [(appAmount)]="amount">
            <span slot="start" aria-hidden="true" [hidden]="!amount()">₹</span>
          </ion-input>
          @if (tooMuch()) {
            <p class="error-text" role="alert">Entered amount cannot exceed your card balance</p>
          }
          <ion-button expand="block" [disabled]="!valid()" [appAction]="postRecharge">Recharge</ion-button>
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('o-recharge.component')
export class ORechargeComponent {
  private readonly groups = inject(PrepaidCardGroupService);
  private readonly nav = inject(NavController);
  private readonly payments = inject(PaymentHandOff);
  private readonly opened = received<RechargeHandoff>();

  /**
   * Starts as an empty string, so it may hold text as well as a number; the checks below convert
   * it first.
   */
  protected readonly amount = signal<number | string>('');
  protected readonly tooMuch = computed(() => Number(this.amount()) > MOST);
  /**
   * An empty field converts to 0 and 0.5 is below 1, so both are refused. Text that is no number
   * becomes NaN, which fails the comparison too and shows no message about the limit.
   */
  protected readonly valid = computed(() => Number(this.amount()) >= 1 && !this.tooMuch());

  constructor() {
    // Goes back when nothing was handed over, which is what the assertion in postRecharge relies
    // on.
    onEnter(() => this.opened() ?? this.back());
    onHardwareBack(() => this.back());
  }

  /**
   * Shared by the header, the hardware button and the check on entry. The fallback path serves the
   * case without a handoff.
   */
  protected readonly back = (): unknown =>
    this.nav.navigateBack(this.opened()?.back ?? '/tabs/prepaid-cards-owner/groups');

  protected readonly postRecharge = async (): Promise<void> => {
    // Without a result of its own, the payment returns to back. The default refers to back, so
    // back must stand before it in the pattern.
    const { id: walletId, kind, back, result = back } = this.opened()!;
    // Read once, so the request that begins the recharge and the payment itself carry the same
    // figure even if the field changes meanwhile.
    const txnAmount = this.amount();
    await this.payments.pay({
      // Passed as a function, so the recharge is begun when the payment service calls it and not
      // while the arguments are put together.
      begin: () => this.groups.beginRecharge({ txnAmount, walletId }, kind),
      amount: txnAmount,
      result: '/grp-payment-response',
      back: result,
      givesUp: true,
    });
  };
}
