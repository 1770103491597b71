/*
 * Holds the four trays of one card: auto-recharge, limits, withdrawal and block. Two reads start
 * with the component, the limits and the auto-recharge record; the latter also holds the balance,
 * so withdrawal, block and rule all depend on config(). Changes ask first where money, a rule or
 * the card itself is at stake, then tell three outcomes apart: done, refused and unclear. An
 * unclear one is treated as possibly carried out. Each outcome also says whether the user still
 * waited for it, and the page moves on only if he did.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { banOutline, cashOutline, flashOutline, globeOutline, wifiOutline } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { CommonService } from '../../../../services/common.service';
import { withData } from '../../../../services/core/request/answer';
import { cardSpace, plainMoney } from '../../../../services/core/text/amounts';
import { Guarded } from '../../../../services/core/faults';
import { fetched } from '../../../../services/core/request/fetched';
import { onStale, Visits } from '../../../../services/core/page/page-life';
import { onSessionEnd } from '../../../../services/core/session/session';
import { sessionStore } from '../../../../services/core/session/session-store';
import type { PrepaidCard } from '../../../../services/records/prepaid.records';
import type { Id } from '../../../../services/records/records';
import { PrepaidCardsCardService } from '../../../../services/prepaid-cards-card.service';
import type { LocalReply, SuccessReply } from '../../../../services/records/replies';
import { cardLimits } from '../../../../ui/cards/card-limits';
import { CardLimitsComponent } from '../../../../ui/cards/card-limits.component';
import { m2pCards } from '../../../../ui/cards/card-platform';
import { rechargeAmounts } from '../../../../ui/cards/auto-recharge/recharge-amounts';
import { RechargeAmountsComponent } from '../../../../ui/cards/auto-recharge/recharge-amounts.component';
import { SettingRowComponent } from '../../../../ui/cards/setting-row.component';
import { unconfirmedMoves } from '../../../../ui/cards/unconfirmed-moves';
import { AmountDirective } from '../../../../ui/forms/amount.directive';
import { DigitsDirective } from '../../../../ui/forms/digits.directive';
import { SkeletonRowsComponent } from '../../../../ui/lists/skeleton-rows.component';
import { ActionDirective } from '../../../../ui/page/action.directive';
import { TrayComponent } from '../../../../ui/page/tray.component';
import { TryAgainComponent } from '../../../../ui/page/try-again.component';

/** Where the card has no limits of its own. */
const USUAL = { dailyLimitValue: '50000', dailyLimitCnt: '10' };

/** The cards that a code to block them was sent for. It is good for one use, also where its page was left before it came. */
const coded = signal<readonly string[]>([]);
// The list outlives the components, so without this the next user to sign in would find the codes
// of the one before.
onSessionEnd(() => coded.set([]));

/** All that the owner can set of one card. It is made anew for each card, so that nothing of another one is left. */
@Component({
  selector: 'app-card-controls',
  imports: [
    ActionDirective,
    AmountDirective,
    CardLimitsComponent,
    DigitsDirective,
    IonButton,
    IonInput,
    NgTemplateOutlet,
    RechargeAmountsComponent,
    SettingRowComponent,
    SkeletonRowsComponent,
    TrayComponent,
    TryAgainComponent,
  ],
  host: { class: 'page' },
  styleUrl: './card-controls.component.scss',
  templateUrl: './card-controls.component.html',
})
@Guarded('advance-setting.component')
export class CardControlsComponent implements OnInit {
  private readonly commonService = inject(CommonService);
  private readonly cards = inject(PrepaidCardsCardService);
  private readonly nav = inject(NavController);
  private readonly visits = inject(Visits);
  private readonly platform = m2pCards();
  readonly card = input.required<PrepaidCard>();
  /** Names it to who has gone on to another one. */
  private readonly about = computed(() => this.card().maskedCardNumber);
  protected readonly number = computed(() => cardSpace(this.card().maskedCardNumber));
  protected readonly plainMoney = plainMoney;
  /**
   * Names the one open tray, so two cannot be open at once; the empty text means none.
   */
  protected readonly tray = signal<'recharge' | 'limits' | 'withdrawal' | 'block' | ''>('');

  protected readonly limits = cardLimits({
    fields: [
      { name: 'dailyLimitValue', label: 'Daily value', unit: 'INR', problem: 'Daily limit should be whole number.' },
      {
        name: 'dailyLimitCnt',
        label: 'Daily count',
        unit: 'Transaction',
        problem: 'Daily count should be whole number.',
      },
    ],
    read: () => this.cards.getPreference(this.card()),
    // Cuts the decimals off, as the fields take whole numbers: "50000.00" becomes "50000". Each
    // limit falls back by itself, so a card with only a daily value still gets the usual count. A
    // missing value, an empty text and the number 0 all lead to the usual one.
    limitsOf: (known) => {
      const { dailyLimitValue, dailyLimitCnt } = known?.result?.limitConfig?.[0] ?? {};
      const whole = (value: unknown) => (value ? String(value).replace(/\.\d*$/, '') : undefined);
      return {
        dailyLimitValue: whole(dailyLimitValue) ?? USUAL.dailyLimitValue,
        dailyLimitCnt: whole(dailyLimitCnt) ?? USUAL.dailyLimitCnt,
      };
    },
    write: (limits) => {
      const { entityId } = this.card();
      return this.cards.setPreference({ entityId, ecom: 'true', txnType: 'ECOM', ...limits });
    },
    about: this.about,
  });

  /** Names the card for auto-recharge. Only its own record is sure to tell, and the page before may not have read that yet. */
  private id?: Id;
  /** The rule that the card is recharged by, and what the card holds. */
  protected readonly autoRecharge = fetched(async () => {
    // Kept once known, so later reads skip the card's details. It is asked for only where the
    // handed-over card has no id.
    this.id ??= this.card().id;
    if (this.id === undefined) {
      const own = await this.commonService.request(this.cards.getCardDetails(this.card().kitNumber)).then(withData);
      // Passes the failure on as the result of the whole read. The id stays unset, so the next
      // load asks for it again.
      if (!own.ok) return { ...own, reply: undefined };
      this.id = own.reply.data.id!;
    }
    return this.commonService.request(this.cards.checkAutoRechargeService(this.id)).then(withData);
  });
  /** Nothing while it is not known: then no money is moved, and no rule is saved over another. */
  protected readonly config = computed(() =>
    this.autoRecharge.failed() ? undefined : this.autoRecharge.value()?.data,
  );
  /** Both may come as texts. */
  protected readonly saved = computed(
    () => !!Number(this.config()?.threshold) && !!Number(this.config()?.rechargeUpto),
  );
  protected readonly amounts = rechargeAmounts(this.platform.threshold, 'card');
  /** The user is about to make a rule. */
  protected readonly enabling = signal(false);

  protected readonly withdrawn = unconfirmedMoves('withdrawn');
  protected readonly fund = signal<string | number>('');
  /**
   * Written as a negation so that whatever is not a number counts as an error: with an unreadable
   * amount or an unknown balance each comparison is false. A balance of null counts as 0, and then
   * no amount passes.
   */
  protected readonly fundErr = computed(() => {
    const amount = Number(this.fund());
    return !(amount > 0 && amount <= Number(this.config()?.balance));
  });

  /**
   * Shows only the seventh to tenth digit, so the last four of a ten-digit number. Without a
   * stored number just the crosses remain.
   */
  protected readonly mobNo = `XXXXXX${sessionStore.get('mobNo')?.slice(6, 10) ?? ''}`;
  protected readonly otp = signal('');
  private readonly asking = signal(false);
  /**
   * While a code is being asked for the field is hidden, even if an earlier one was sent. If the
   * new request is refused the field returns, because the card is still in the list.
   */
  protected readonly otpSent = computed(() => !this.asking() && coded().includes(this.card().kitNumber));

  constructor() {
    addIcons({ banOutline, cashOutline, flashOutline, globeOutline, wifiOutline });
    // A balance read long ago may be wrong by now, and the withdrawal is checked against it.
    onStale(() => this.checkAutoRecharge());
  }

  /**
   * The reads need card(), a required input that cannot be read in the constructor yet.
   */
  ngOnInit(): void {
    void this.limits.load();
    void this.checkAutoRecharge();
  }

  /** What the user is typing stays. */
  protected readonly checkAutoRecharge = async (): Promise<void> => {
    await this.autoRecharge.load();
    // After a failed read config() is undefined and the amounts stay as they are. A record without
    // a complete rule is shown as none.
    if (this.config()) this.amounts.show(this.saved() ? this.config() : undefined, true);
  };

  protected readonly setPreference = async (): Promise<void> => {
    const done = await this.limits.save();
    if (done) await this.commonService.simpleToast(done.reply.message ?? '');
  };

  /**
   * Needs a loaded config() and the id found on the way to it. The configId is kept if either
   * amount is set, while saved() wants both: with a threshold of 1000 and an upper amount of 0 the
   * user is asked about enabling, yet the existing record is named.
   */
  protected readonly autoRechargeSetLimit = (): Promise<void> => {
    const { threshold, rechargeUpto, configId } = this.config()!;
    const rule = {
      cardId: this.id!,
      threshold: this.amounts.threshold()!,
      rechargeUpto: this.amounts.rechargeUpto()!,
      configId: Number(threshold) || Number(rechargeUpto) ? configId : '',
    };
    const header = this.saved()
      ? 'Are you sure you want to change the settings?'
      : 'Are you sure you want to enable auto-recharge for this card?';
    return this.changeRule(header, () => this.cards.autoRechargeSetLimitService(rule));
  };

  protected readonly disableCard = (): Promise<void> =>
    this.changeRule('Are you sure you want to disable auto-recharge for this card?', () =>
      this.cards.disableCardService({ cardId: this.id! }),
    );

  /**
   * Takes the request as a function, so that it is not even built unless the user agrees.
   */
  private async changeRule(header: string, send: () => Observable<SuccessReply | LocalReply>): Promise<void> {
    if (!(await this.commonService.ask({ header, yes: 'Yes', no: 'No' }))) return;
    const outcome = await this.commonService.change(send(), {
      fields: ['rechargeUpto', 'threshold'],
      toast: true,
      about: this.about(),
    });
    // A refusal has changed nothing worth reading. An unclear outcome goes on, as the read then
    // shows which rule holds.
    if (outcome.state === 'refused' || !outcome.awaited) return;
    await this.checkAutoRecharge();
    this.enabling.set(false); // before that was read, the tray would tell that there is no rule
  }

  protected openWithdrawal(): void {
    this.withdrawn.look(); // money that is on its way may have been given up beneath the loader
    this.tray.set('withdrawal');
  }

  protected readonly fundFun = async (): Promise<void> => {
    // The button depends on fundErr(), which is true without a config(), so both values are there
    // by now.
    const { balance, kitNumber } = this.config()!;
    // Fixed as text here, because the field may change while the question or the request is open.
    const fund = String(this.fund());
    // A warning if the same amount may already be on its way from this card, or an empty text; it
    // is put into the question and marks it as dangerous.
    const twice = this.withdrawn.twice(kitNumber, fund);
    // Rounded to paise, since a plain subtraction can miss by a hair: 0.3 - 0.1 gives
    // 0.19999999999999998, which would count as below a threshold of 0.2.
    const left = Math.round((balance - Number(fund)) * 100) / 100;
    // Only falling below the threshold warns: of 3000 with a threshold of 1000, withdrawing 2000
    // does not, 2000.50 does. Without a threshold it is compared with 0, which an amount within
    // the balance cannot go below.
    const question =
      left < Number(this.amounts.threshold() ?? 0)
        ? {
            header: `Withdrawing Rs. ${fund} will disable auto-recharge on the card.`,
            message: `${twice} Are you sure you want to proceed?`.trim(),
          }
        : { header: `Are you sure want to withdraw ₹${fund}?`, message: twice };
    if (!(await this.commonService.ask({ ...question, yes: 'Yes', no: 'No', danger: !!twice }))) return;
    const outcome = await this.withdrawn.settled(
      { card: kitNumber, amount: fund, balance },
      this.commonService.moveMoney(this.cards.fundFunService({ kitNumber, fund }), { about: this.about() }),
    );
    // Not awaited, so the button is free for another amount while the balance is still being read.
    if (outcome.state === 'refused') return void this.checkAutoRecharge(); // the card may hold less by now
    // Cleared only if it still holds what was sent; an amount typed in the meantime stays.
    if (String(this.fund()) === fund) this.fund.set(''); // also for who did not wait: he would send it again
    if (outcome.state === 'done') void this.commonService.simpleToast(outcome.reply.message ?? '');
    // Also after an unclear outcome, as the card's page shows whether the money has left.
    if (outcome.awaited) await this.showCard();
  };

  /** Its page reads balance, state and transactions anew: there one sees what was done. */
  private async showCard(): Promise<void> {
    this.fund.set('');
    this.tray.set('');
    await this.nav.navigateBack(this.platform.paths.card);
  }

  protected readonly presentAlertBlockCard = async (): Promise<void> => {
    // Turns null into undefined, so one comparison below decides whether the sentence names a sum.
    const balance = this.config()?.balance ?? undefined; // the backend may not know it
    const agreed = await this.commonService.ask({
      header: `You have requested to block card ending ${this.card().maskedCardNumber} permanently.`,
      message:
        `An authorization code will be sent on your ${this.mobNo}\n` +
        `Note: Your card balance${balance === undefined ? '' : ` of Rs. ${balance}`} will be transferred to your corporate account.`,
      yes: 'Yes',
      no: 'No',
      danger: true,
    });
    if (agreed) await this.genOtp();
  };

  protected readonly genOtp = async (): Promise<void> => {
    this.asking.set(true);
    await this.visits.whileAwaited(async () => {
      // Read before the request, so that the code is noted for the card it was asked for.
      const { kitNumber } = this.card();
      // A card asked for twice stands in the list twice, which does no harm, as only its presence
      // is looked up. The refusal AP209 closes the tray, but only for somebody still waiting at
      // it.
      const sent = await this.commonService.change(this.cards.genOtpService(kitNumber), { about: this.about() });
      // Without an answer the code may have been sent all the same.
      if (sent.state !== 'refused') coded.update((cards) => [...cards, kitNumber]);
      else if (sent.awaited && sent.code === 'AP209') this.tray.set('');
    });
    this.asking.set(false);
  };

  protected readonly cardBlock = (): Promise<void> =>
    this.visits.whileAwaited(async () => {
      const { entityId, kitNumber: kitNo } = this.card();
      const block = { entityId, flag: 'BL', kitNo, reason: 'block for two factor auth test', otp: this.otp() } as const;
      const outcome = await this.commonService.change(this.cards.cardBlockService(block), {
        toast: true,
        about: this.about(),
      });
      // After a refusal the tray stays open with its code field, for another try or another code.
      if (outcome.state === 'refused' || !outcome.awaited) return;
      // A blocked card leads to the list of cards. If the outcome is unclear, the card's own page
      // is opened instead, where its state is read anew.
      if (outcome.state === 'done') await this.nav.navigateBack(this.platform.paths.cards);
      else await this.showCard();
    });
}
