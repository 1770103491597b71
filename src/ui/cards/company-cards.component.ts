/*
 * Lists the owner's cards and the employees' cards of one platform, and leads from there to a
 * card, the identity check, automatic recharge and the transactions file. Entering the page and
 * `onStale` both run `load`, which reads the two lists side by side and asks for the identity
 * check when the owner turns out to have no card. The employees' rows are held back until the part
 * above them is settled, which ties `below`, `shown` and `kyc` together. Whatever differs between
 * platforms is taken from the `platform` input when it is needed.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chevronForward, downloadOutline, flashOutline, videocamOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { cardSpace } from '../../services/core/text/amounts';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { inTime } from '../../services/core/page/in-time';
import { onEnter, onStale } from '../../services/core/page/page-life';
import type { IssuedCard } from '../../services/records/prepaid.records';
import { ENTRY_TYPES } from '../ledger/account-list';
import { ListFrameComponent } from '../lists/list-frame.component';
import { RefresherComponent } from '../lists/refresher.component';
import { sliced } from '../lists/sliced';
import { wholeList } from '../lists/whole-list';
import { ActionDirective } from '../page/action.directive';
import { FailedComponent } from '../page/failed.component';
import { SteadyDirective } from '../page/steady.directive';
import { TrayComponent } from '../page/tray.component';
import { TryAgainComponent } from '../page/try-again.component';
import { type FilterRules, walletFilter } from '../ledger/filter';
import { FilterFormComponent } from '../ledger/filter-form.component';
import { CardFaceComponent } from './card-face.component';
import { cardLock, type Lock } from './card-lock';
import type { CardPlatform } from './card-platform';
import { CardRowComponent } from './card-row.component';
import type { CardDetailsHandoff } from './card-screen';
import { CardSwipeComponent } from './card-swipe.component';
import { cardReports } from './statement/transactions';

/** Of the file with all transactions. Without days it covers everything. */
const RULES: FilterRules = {
  time: true,
  kinds: ENTRY_TYPES,
  placeholder: 'Select status',
  note: '',
  button: 'Download',
  // Holds the download back for a start day without an end day. With no start day the form is
  // ready at once, as it is with both days filled in.
  ready: ({ from, to }) => !from || !!to,
};

/** The owner's cards and those of the employees, on either platform. */
@Component({
  selector: 'app-company-cards',
  imports: [
    ActionDirective,
    CardFaceComponent,
    CardRowComponent,
    CardSwipeComponent,
    FailedComponent,
    FilterFormComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    ListFrameComponent,
    NgTemplateOutlet,
    RefresherComponent,
    SteadyDirective,
    TrayComponent,
    TryAgainComponent,
  ],
  styleUrl: './company-cards.component.scss',
  templateUrl: './company-cards.component.html',
})
@Guarded('company-cards.component')
export class CompanyCardsComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly reports = cardReports();
  readonly platform = input.required<CardPlatform>();
  /**
   * Takes the input signal itself, not its value: a required input has no value yet while the
   * fields are built, and reading it here would throw. The lists below wrap their reads in
   * functions for the same reason.
   */
  private readonly lock = cardLock(this.platform);

  protected readonly cardSpace = cardSpace;
  protected readonly tray = signal<'report' | ''>('');
  protected readonly mine = wholeList(() => this.platform().ownCards());
  protected readonly others = wholeList(() => this.platform().employeeCards());
  /** Whether it is known what stands above the employees' cards: they come after it, so that no tap hits another card. */
  protected readonly below = inTime(() => {
    // Two own cards, or a failed reading, answer the question at once. With no own card, or while
    // they are still being read, the answer waits for the identity check to arrive or fail.
    if (this.mine.failed() || this.mine.rows()?.length) return true;
    return !!this.kyc.value() || this.kyc.failed();
  });
  /**
   * Passes on everything from `others` but its rows, which stay undefined until `below.shown()` is
   * true. The employees' cards can therefore be read early and still be drawn late.
   */
  protected readonly shown = sliced({
    ...this.others,
    rows: computed(() => (this.below.shown() ? this.others.rows() : undefined)),
  });
  protected readonly report = {
    rules: RULES,
    filter: walletFilter(() => undefined),
    // Wrapped in a function so that `getReport` is looked up at the tap; its promise is dropped on
    // purpose, as the form does not wait for it.
    apply: () => void this.getReport(),
  };

  /** Asked for where the owner has no card yet. */
  protected readonly kyc = fetched(() => this.commonService.request(this.platform().kyc.status()).then(withData), {
    still: true,
  });
  /**
   * With `single`, three own cards give one tile; otherwise the end of the slice is undefined and
   * all three remain. Undefined rows stay undefined, so "not read yet" can still be told from "no
   * cards".
   */
  protected readonly tiles = computed(() => this.mine.rows()?.slice(0, this.platform().single ? 1 : undefined));
  /**
   * Gives the state itself and not just a yes, because `goToKyc` hands it on to the platform.
   */
  protected readonly kycDue = computed(() => {
    const state = this.kyc.value()?.data;
    return state && this.platform().kyc.isDue(state.kycStatus) ? state : undefined;
  });

  /**
   * Finishes when both lists have been read, and the identity check too where it was needed, since
   * `getAllCardsMyCards` waits for it.
   */
  protected readonly load = async (): Promise<void> => {
    await Promise.all([this.getAllCardsMyCards(), this.others.reload()]);
  };

  /**
   * For a refresh by the user. `settle` has to come after `load`, when the new readings are in;
   * entering the page runs `load` without it.
   */
  protected readonly refresh = async (): Promise<void> => {
    await this.load();
    this.below.settle();
  };

  constructor() {
    addIcons({ chevronForward, downloadOutline, flashOutline, videocamOutline });
    onEnter(() => {
      this.tray.set('');
      return this.load();
    });
    onStale(this.load);
  }

  protected gotoCardDetails(card: IssuedCard, own: boolean): void {
    const opened: CardDetailsHandoff<IssuedCard> = { card, own };
    void this.commonService.openWith(this.platform().paths.card, opened);
  }

  /**
   * Locks or unlocks a card. Without a result from `lock` the lists stay as they are; otherwise
   * the change is written into the rows first and the cards are read again afterwards.
   */
  protected async cardLockUnlock(card: IssuedCard, flag: Lock): Promise<void> {
    const now = await this.lock(card, flag);
    if (!now) return;
    // If they cannot be read again, what was done stands all the same.
    const { keyOf } = this.platform();
    // The card may stand in either list, and a reading in the meantime may have replaced its
    // object, so rows are compared by key. `now` is spread last and so overrides the old fields;
    // rows with another key are returned untouched.
    for (const list of [this.mine, this.others])
      list.update((one) => (keyOf(one) === keyOf(card) ? { ...one, ...now } : one));
    await this.load();
  }

  /**
   * May be called only while `kycDue` holds a state: the `!` does not check it.
   */
  protected readonly goToKyc = (): Promise<unknown> => this.platform().kyc.open(this.kycDue()!);

  /**
   * Without a reply the user stays on this page. Only an answer of exactly `true` leads to the
   * existing configurations; any other data, a missing value included, leads to the unassigned
   * page.
   */
  protected readonly autoRecharge = async (): Promise<void> => {
    const { autoRecharge, paths } = this.platform();
    const reply = await this.commonService.attempt(autoRecharge.checkConfigService());
    if (reply) await this.nav.navigateForward(reply.data === true ? paths.configs : paths.unassigned);
  };

  /**
   * The order matters: whether the check is needed is known only after the own cards are in.
   * Undefined rows are not a length of 0, so an unknown list clears the check instead of asking
   * for it.
   */
  private async getAllCardsMyCards(): Promise<void> {
    await this.mine.reload();
    if (this.mine.rows()?.length === 0) await this.kyc.load();
    else this.kyc.clear();
  }

  protected openDownload(): void {
    this.report.filter.edit();
    this.tray.set('report');
  }

  /**
   * The draft is read before the tray closes, and the tray closes before the request, so the user
   * does not wait in the form. A file is saved only when a reply came back.
   */
  private async getReport(): Promise<void> {
    const { from, to, kind } = this.report.filter.draft();
    this.tray.set('');
    const { report, reportUser } = this.platform();
    const userId = reportUser()!;
    const type = kind as 'CREDIT' | 'DEBIT' | '';
    const reply = await this.commonService.attempt(this.reports(report, { userId, from, to, type, download: true }));
    if (reply) await this.commonService.saveCsv(reply, report.file);
  }
}
