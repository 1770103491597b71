import { booleanAttribute, Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { RangeCustomEvent } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonRange } from '@ionic/angular/ion-range';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { type Amount, money } from '../../services/core/text/amounts';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { onEnter } from '../../services/core/page/page-life';
import { PaymentHandOff } from '../../services/payment-hand-off';
import { WalletService } from '../../services/wallet.service';
import { ActionDirective } from '../page/action.directive';
import { AmountDirective } from '../forms/amount.directive';
import { BalanceComponent } from './balance.component';

/** Chooses an amount and pays it into the wallet at the bank's page. */
@Component({
  selector: 'app-top-up',
  imports: [ActionDirective, AmountDirective, BalanceComponent, IonButton, IonInput, IonRange],
  host: { class: 'page slim' },
  styleUrl: './top-up.component.scss',
  templateUrl: './top-up.component.html',
})
@Guarded('top-up.component')
export class TopUpComponent {
  private readonly commonService = inject(CommonService);
  private readonly handOff = inject(PaymentHandOff);
  private readonly walletService = inject(WalletService);

  readonly balanceLabel = input('Available Balance');
  readonly hint = input('Enter Amount or use the slider to quickly recharge your wallet.');
  /** Over the hint; some pages need none. */
  readonly heading = input('');
  /** What the payment is for, as the backend calls it. */
  readonly payType = input('BAL');
  /** Without it the backend is asked even for no amount, and says what it takes. */
  readonly needsAmount = input(false, { transform: booleanAttribute });
  /** See `BalanceComponent`. */
  readonly whole = input(false, { transform: booleanAttribute });
  /** See `BankPayment`. */
  readonly givesUp = input(false, { transform: booleanAttribute });

  /** Kept through a payment: the user may come back and pay another amount. */
  protected readonly walletData = fetched(() =>
    this.commonService.request(this.walletService.checkBalance({ mode: this.payType() })).then(withData),
  );
  protected readonly balance = computed((): Amount => {
    const reply = this.walletData.value();
    return reply && (reply.data.balance ?? null);
  });
  protected readonly limit = computed(() => this.walletData.value()?.data?.suggested_amount);
  protected readonly money = money;

  protected readonly amount = signal<number | string>(100);
  /** Where the slider stands: a text that is no amount yet, such as "2,", leaves it at its beginning. */
  protected readonly position = computed(() => Number(this.amount()) || 0);
  /** Why the backend would not take this amount. */
  private readonly refusal = linkedSignal<unknown, string | undefined>({
    source: this.amount,
    computation: () => undefined,
  });
  protected readonly problem = computed(() => {
    if (Number.isNaN(Number(this.amount()))) return 'Please enter valid amount.';
    const limit = this.limit();
    return Number(this.amount()) > Number(limit ?? Infinity) ? `Amount cannot exceed ${money(limit)}` : this.refusal();
  });
  protected readonly inputErr = computed(
    () => !!this.problem() || (this.needsAmount() && !(Number(this.amount()) > 0)),
  );

  constructor() {
    onEnter(() => this.walletData.load());
  }

  /** The slider also tells of values that it was given, and would take a point or comma from an amount being typed. */
  protected slide({ detail }: RangeCustomEvent): void {
    if (detail.value !== this.position()) this.amount.set(Number(detail.value));
  }

  /** From now on the amount stands: the bank opens with the one that was sent. */
  protected readonly paying = signal(false);
  protected readonly pay = (): Promise<void> => {
    this.paying.set(true);
    return this.payment().finally(() => this.paying.set(false));
  };

  private async payment(): Promise<void> {
    const amount = this.amount();
    const asked = { amount, mode: this.payType(), appname: platformName() };
    const begin = () => this.walletService.beginPayment(asked);
    const refusal = await this.handOff.pay({ begin, amount, loader: false, givesUp: this.givesUp() });
    if (this.amount() === amount) this.refusal.set(refusal);
  }
}
