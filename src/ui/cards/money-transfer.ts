import { computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onHardwareBack, onStale } from '../../services/core/page/page-life';
import type { IssuedCard } from '../../services/records/prepaid.records';
import { localList } from '../lists/local-list';
import { wholeList } from '../lists/whole-list';
import type { CardPlatform } from './card-platform';
import { unconfirmedMoves } from './unconfirmed-moves';

/** No card holds more. */
const FULL = 200_000;

/** Moves money from the company's account to one of its cards. For the construction of the page. */
@Guarded('money-transfer')
export class MoneyTransfer<Card extends IssuedCard> {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly open = unconfirmedMoves('sent');

  private readonly all = wholeList(() => this.platform.activeCards());
  readonly cards = localList(this.all, ({ customerName }) => customerName);
  /** The card that was tapped: holders can share a name. */
  readonly chosen = signal<Card | undefined>(undefined);
  readonly transferAmount = signal<number | string>('');
  /** What has arrived, while the page tells so: the entry may be closed by then. */
  readonly done = signal('');

  private readonly live = fetched(() => this.commonService.request(this.platform.liveBalance?.(this.chosen()!)), {
    still: true,
  });
  private readonly figures = computed(() => this.live.value()?.data);
  readonly balance = computed(() => {
    const card = this.chosen();
    return this.figures()?.availableAmount ?? (card && this.platform.balanceOf(card));
  });
  /** What the card has room for; not known without its balance. */
  private readonly room = computed(() => {
    const card = this.chosen();
    const balance = card?.balance ?? (card && this.platform.balanceOf(card));
    // In whole paise: 200000 less 150000.1 is a little below 49999.9, and the amount shown would be too much.
    return balance === undefined || balance === null ? undefined : Math.round((FULL - Number(balance)) * 100) / 100;
  });
  /** What the platform lets be loaded, where it says so. */
  readonly maximum = computed(() => {
    const card = this.chosen();
    const { loadable } = this.platform;
    return loadable && card ? (this.figures()?.monthlyReloadableAmount ?? loadable(card)) : this.room();
  });
  /** A card whose balance nobody knows can have money too: the platform refuses what does not fit. */
  readonly tooMuch = computed(() => !!this.transferAmount() && Number(this.transferAmount()) > (this.room() ?? FULL));
  readonly valid = computed(() => Number(this.transferAmount()) >= 1 && !this.tooMuch());

  /** Until its balance tells, money may be on its way to the card already. */
  readonly unconfirmed = computed(() => {
    const card = this.chosen();
    return card ? this.open.warnings(this.platform.keyOf(card)) : [];
  });

  constructor(readonly platform: CardPlatform<Card>) {
    onEnter(() => this.closePopUp());
    onStale(() => this.chosen() && !this.done() && this.readAgain(this.chosen(), true));
    onHardwareBack(() => this.back());
  }

  getDetails(card: Card): void {
    this.transferAmount.set('');
    this.open.look();
    this.show({ ...card }); // opened again, it is not the one that an answer is still on its way to
  }

  closePopUp(): void {
    this.chosen.set(undefined);
    this.transferAmount.set('');
    this.done.set('');
  }

  readonly back = (): void => {
    if (this.chosen() && !this.done()) this.closePopUp();
    else void this.nav.navigateBack(this.platform.paths.account);
  };

  readonly transferMoney = async (): Promise<void> => {
    const card = this.chosen()!;
    const amount = String(this.transferAmount());
    const key = this.platform.keyOf(card);
    const twice = this.open.twice(key, amount);
    const agreed = await this.commonService.ask({
      header: `Are you sure want to transfer ₹${amount} to ${card.customerName || card.maskedCardNumber} ?`,
      message: twice,
      yes: 'Yes',
      no: 'No',
      danger: !!twice,
    });
    if (!agreed) return;

    const sent = await this.open.settled(
      { card: key, amount, balance: this.balance() },
      this.commonService.moveMoney(this.platform.transfer(card, amount), { about: card.maskedCardNumber }),
    );
    if (sent.state === 'refused') return;
    // Who did not wait for the answer may be about to send more.
    if (sent.state === 'done' && sent.awaited) {
      this.done.set(amount);
      const waits = this.commonService.patience();
      setTimeout(() => waits() && this.back(), 1000);
      return;
    }
    if (sent.state === 'done') void this.commonService.simpleToast('Transaction successful');
    if (!sent.awaited) return;
    this.transferAmount.set('');
    await this.readAgain(this.chosen());
  };

  private show(card: Card): void {
    this.chosen.set(card);
    this.live.clear();
    if (this.platform.liveBalance) void this.cardBalanceMoney(card);
  }

  private async cardBalanceMoney(card: Card): Promise<void> {
    const waits = this.commonService.patience();
    await this.live.load();
    const failure = this.live.failure();
    if (failure && waits() && this.chosen() === card) await this.commonService.errorToast(failure);
  }

  /**
   * Old balances would tell that nothing has moved. Where none can be read, the list says that instead; `typing`: or the card
   * stays open for the next amount, and nobody knows what it holds.
   */
  private async readAgain(card?: Card, typing = false): Promise<void> {
    const { keyOf } = this.platform;
    await this.all.restart();
    if (!card || this.chosen() !== card) return;
    const rows = this.all.rows();
    const fresh = rows?.find((one) => keyOf(one) === keyOf(card));
    if (fresh) this.show(fresh);
    else if (rows || !typing) this.closePopUp();
    else this.show({ ...card, balance: undefined, pinelabBalance: undefined });
  }
}
