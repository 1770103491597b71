import { computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { from, switchMap } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { cardSpace, rupees } from '../../../services/core/text/amounts';
import { Guarded } from '../../../services/core/faults';
import { needsData } from '../../../services/core/request/answer';
import { received } from '../../../services/core/page/hand-off';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import type { AutoRechargeConfig, AutoRechargeRequest, IssuedCard } from '../../../services/records/prepaid.records';
import type { Id } from '../../../services/records/records';
import { type Member, ticksOf } from '../../lists/members';
import { pagedList } from '../../lists/paged-list';
import { wholeList } from '../../lists/whole-list';
import type { CardPlatform } from '../card-platform';
import { cardSign } from '../card-row.component';
import { rechargeAmounts } from './recharge-amounts';

const DELETE = 'Are you sure you want to delete auto-recharge?';

/** What the pages of auto-recharge open each other with. */
interface ConfigDetailsHandoff {
  configId: Id;
}
type AutoRechargeHandoff = 'fromConfigList' | ConfigDetailsHandoff;

/** What is being changed of each rule, also where nobody waits for it any more. */
const changing = new Map<Id, Promise<unknown>>();

/** A card to tick. */
export interface CardMember extends Member {
  balance: string;
}

const memberOf = <Card extends IssuedCard>(card: Card, platform: CardPlatform<Card>): CardMember => ({
  id: card.id!,
  name: card.customerName,
  note: cardSpace(card.maskedCardNumber),
  icon: cardSign(card.cardStatus),
  // Here the backend may leave out what the platform says.
  balance: rupees(platform.balanceOf(card) ?? card.balance),
});

/** By what rules cards are recharged. For the construction of the page. */
@Guarded('auto-recharge')
export class RechargeConfigs<Card extends IssuedCard> {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  readonly configurationList = wholeList(() =>
    this.platform.autoRecharge.getConfigurationListService().pipe(needsData()),
  );

  constructor(readonly platform: CardPlatform<Card>) {
    onHardwareBack(() => this.back());
    onEnter(() => this.configurationList.refresh());
  }

  readonly back = (): unknown => this.nav.navigateBack(this.platform.paths.cards);

  unassignedCardList(): void {
    void this.commonService.openWith(this.platform.paths.unassigned, 'fromConfigList' satisfies AutoRechargeHandoff);
  }

  goToConfigDetails(configId: Id): void {
    void this.commonService.openWith(this.platform.paths.config, { configId } satisfies ConfigDetailsHandoff);
  }

  async confirm({ id, rechargeUpto, threshold }: AutoRechargeConfig<Card>): Promise<void> {
    const message = `Recharge up to ₹ ${rechargeUpto}, threshold ₹ ${threshold}`;
    if (!(await this.commonService.ask({ header: DELETE, message, yes: 'Yes', no: 'No', danger: true }))) return;
    const deleted = await this.commonService.change(this.platform.autoRecharge.deleteConfigService(id), {
      toast: true,
    });
    // Until they are read again none is offered: the next one would move up beneath the finger.
    if (deleted.state !== 'refused') await this.configurationList.restart();
  }
}

/** One rule with its cards. For the construction of the page. */
@Guarded('auto-recharge')
export class RechargeConfigDetails<Card extends IssuedCard> {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly opened = received<ConfigDetailsHandoff>();
  readonly amounts: ReturnType<typeof rechargeAmounts>;
  /** What is saved; until it was read nothing can be changed, or a new rule would be made. */
  readonly configurationDetails = signal<AutoRechargeConfig<Card> | undefined>(undefined);
  readonly cards = pagedList({
    // A rule without cards is a record all the same.
    ask: () => this.platform.autoRecharge.getConfigurationDetailsService(this.opened()!.configId).pipe(needsData()),
    rows: ({ data }) => this.platform.cardsOf(data),
    row: (card) => memberOf(card, this.platform),
    came: ({ data }) => {
      this.configurationDetails.set(data);
      this.amounts.show(data, true);
    },
    last: () => true,
  });
  readonly checkedCards = ticksOf(this.cards);
  readonly mayDelete = computed(() => this.checkedCards().length > 0);
  /** Until the rule has been read again, it may be gone. */
  readonly mayAdd = computed(() => !this.cards.loading() && !this.cards.failed());

  constructor(readonly platform: CardPlatform<Card>) {
    this.amounts = rechargeAmounts(platform.threshold, 'edit');
    onEnter(() => this.enter());
  }

  private async enter(): Promise<void> {
    if (!this.opened()) return void (await this.back());
    if (this.configurationDetails()?.id !== this.opened()!.configId) this.configurationDetails.set(undefined);
    this.amounts.show(this.configurationDetails());
    this.checkedCards.set([]);
    await (this.configurationDetails() ? this.cards.refresh() : this.cards.restart());
  }

  readonly back = (): Promise<boolean> => this.nav.navigateBack(this.platform.paths.configs);

  readonly confirmEdit = async (): Promise<void> => {
    const threshold = this.amounts.threshold()!;
    const rechargeUpto = this.amounts.rechargeUpto()!;
    await this.carryOut('Are you sure you want to change the settings?', () =>
      this.platform.autoRecharge.autoRechargeEditService({
        threshold,
        rechargeUpto,
        configId: this.configurationDetails()!.id,
      }),
    );
  };

  readonly confirmDeleteCard = async (): Promise<void> => {
    const ids = this.checkedCards();
    await this.carryOut('Are you sure you want to disable auto-recharge on the selected card?', () =>
      this.platform.autoRecharge.deleteCardService(ids),
    );
  };

  readonly confirmDeleteConfig = async (): Promise<void> => {
    const gone = await this.carryOut(DELETE, () =>
      this.platform.autoRecharge.deleteConfigService(this.configurationDetails()!.id),
    );
    if (gone) await this.back();
  };

  addCard(): void {
    const opened: AutoRechargeHandoff = { configId: this.configurationDetails()!.id };
    void this.commonService.openWith(this.platform.paths.unassigned, opened);
  }

  /** Gives whether it was done and the user is still here. What is saved shows afterwards, unless it was refused. */
  private async carryOut(
    header: string,
    send: () => ReturnType<
      CardPlatform['autoRecharge']['deleteCardService'] | CardPlatform['autoRecharge']['deleteConfigService']
    >,
  ): Promise<boolean> {
    if (!(await this.commonService.ask({ header, yes: 'Yes', no: 'No', danger: header === DELETE }))) return false;
    const { id } = this.configurationDetails()!;
    const sending = this.commonService.change(send(), { toast: true });
    changing.set(id, Promise.all([changing.get(id), sending]));
    const sent = await sending;
    if (sent.state === 'refused') return false;
    if (!sent.awaited) return false; // the page reads itself again, around what was typed since
    const leaves = sent.state === 'done' && header === DELETE;
    if (leaves) return true;
    this.checkedCards.set([]);
    await this.cards.refresh();
    return false;
  }
}

/** Cards without a rule, to be put under a new one or under the one that they were asked for. For the page's construction. */
@Guarded('auto-recharge')
export class RechargeCards<Card extends IssuedCard> {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly opened = received<AutoRechargeHandoff>({ once: true });
  /** The rule that the cards are added to; without it a new one is made. */
  readonly config = computed(() => {
    const opened = this.opened();
    return typeof opened === 'object' ? opened : undefined;
  });
  readonly amounts: ReturnType<typeof rechargeAmounts>;
  readonly cards = pagedList({
    ask: () => this.platform.autoRecharge.getUnassignedCardListService(),
    rows: ({ data }) => data,
    row: (card) => memberOf(card, this.platform),
    last: () => true,
  });
  readonly checkedCards = ticksOf(this.cards);
  readonly ready = computed(() => this.checkedCards().length > 0 && (!!this.config() || this.amounts.valid()));

  constructor(readonly platform: CardPlatform<Card>) {
    this.amounts = rechargeAmounts(platform.threshold, 'create');
    onEnter(() => {
      this.checkedCards.set([]);
      this.amounts.show();
      return this.cards.restart();
    });
  }

  readonly back = async (): Promise<void> => {
    const { paths } = this.platform;
    const config = this.config();
    if (config)
      await this.commonService.openWith(paths.config, { configId: config.configId } satisfies ConfigDetailsHandoff);
    else await this.nav.navigateBack(this.opened() === 'fromConfigList' ? paths.configs : paths.cards);
  };

  readonly confirm = async (): Promise<void> => {
    // As they are now: the second tap of two may reach a row behind the question.
    const ticked = this.cards.rows()!.filter(({ id }) => this.checkedCards().includes(id));
    const ids = ticked.map(({ id }) => id);
    const header = 'Are you sure you want to enable auto-recharge for the selected cards?';
    if (!(await this.commonService.ask({ header, yes: 'Yes', no: 'No' }))) return;
    const request = await this.rule();
    if (!request) return;
    const sent = await this.commonService.change(this.platform.autoRecharge.autoRechargeEnableService(request, ids), {
      toast: true,
    });
    if (sent.state === 'refused') return;
    if (!sent.awaited) return;
    // Where no answer came, the list tells whether the cards are under the rule.
    if (this.config()) await this.back();
    else await this.nav.navigateBack(this.platform.paths.configs);
  };

  /** What the cards are put under. With the amounts from before a change they would undo it. */
  private async rule(): Promise<AutoRechargeRequest | undefined> {
    const config = this.config();
    if (!config) return { threshold: this.amounts.threshold()!, rechargeUpto: this.amounts.rechargeUpto()! };
    const { configId } = config;
    const saved = from(Promise.resolve(changing.get(configId))).pipe(
      switchMap(() => this.platform.autoRecharge.getConfigurationDetailsService(configId)),
      needsData(),
    );
    const reply = await this.commonService.attempt(saved);
    return reply && { threshold: reply.data.threshold, rechargeUpto: reply.data.rechargeUpto, configId };
  }
}
