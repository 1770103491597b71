/*
 * Decides where a user who opens the cards should go, and stays on its own page only when there is
 * something to choose or to tell. Each entry runs enter, which clears the old state and asks for
 * the cards by customer type; the answer leads to the tiles, a message, a card page or back home.
 * The signal shown picks the part of the template to draw.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CardsDataService } from '../../services/cards-data.service';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { cardSpace } from '../../services/core/text/amounts';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import type {
  CardPlatformAvailability,
  ProviderCardDetails,
  WalletProviderDetail,
} from '../../services/records/prepaid.records';
import { CardWays } from '../../ui/cards/card-ways';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';
import { ActionDirective } from '../../ui/page/action.directive';
import { EmptyComponent } from '../../ui/page/empty.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';

const HOME = '/tabs/home';

/** What the page shows while, or after, it has decided where the user goes. */
type Shown = 'waiting' | 'tiles' | 'issued-soon' | 'none' | { failure: string };

interface Tile {
  heading: string;
  line?: string;
  open: () => Promise<unknown>;
}

/** The way to prepaid cards: opens the platform that the user has cards on, and lets who has both pick one. */
@Component({
  selector: 'app-cards-data',
  imports: [ActionDirective, EmptyComponent, FailedComponent, IonContent, PageHeaderComponent, SkeletonRowsComponent],
  styleUrl: './cards-data.page.scss',
  template: `
    <app-page-header heading="Cards" [back]="back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          @let state = shown();
          @if (state === 'waiting') {
            <app-skeleton-rows [rows]="3" />
          } @else if (state === 'tiles') {
            <div class="tiles">
              @for (tile of tiles(); track $index) {
                <button type="button" [appAction]="tile.open">
                  <strong>{{ tile.heading }}</strong>
                  <span>{{ tile.line }}</span>
                </button>
              }
            </div>
          } @else if (state === 'issued-soon') {
            <app-empty alone text="You are already full KYC compliant. Your card will be issued soon." />
          } @else if (state === 'none') {
            <app-empty alone text="No cards found." />
          } @else {
            <app-failed alone what="Your cards could not be loaded" [text]="state.failure" (retry)="enter()" />
          }
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('cards-data.page')
export class CardsDataPage {
  private readonly cardsData = inject(CardsDataService);
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly ways = inject(CardWays);

  /**
   * An arrow property, because it is handed as a value to the header and to onHardwareBack and
   * must keep its this. Both ways out thus clear the hand-off.
   */
  protected readonly back = async (): Promise<void> => {
    this.commonService.dataSent(null); // whoever opens the cards from home again comes from no card
    await this.nav.navigateBack(HOME);
  };
  protected readonly shown = signal<Shown>('waiting');
  private readonly corporateData = signal<CardPlatformAvailability | undefined>(undefined);
  private readonly employeeData = signal<WalletProviderDetail | undefined>(undefined);
  /** From the cards, by the phone's back button: who has cards on one platform alone would be sent straight back to them. */
  private returned = false;
  /**
   * At most one of the two sources is set, since enter clears both and then asks for one list. An
   * owner with data gets two fixed tiles; an employee gets one for each card present. Entries
   * without data are undefined and fall out in the filter.
   */
  protected readonly tiles = computed((): Tile[] => {
    const own = this.employeeData();
    const { m2pCardDetailsDto: m2p, pineLabCardDetailsDto: pine } = own ?? {};
    return [
      this.corporateData() && { heading: 'Owner M2P', open: () => this.gotoOwner() },
      this.corporateData() && { heading: 'Owner Pine Labs', open: () => this.open('/pine-cards-owner') },
      m2p && { heading: own?.cardHolderName ?? '', line: lineOf(m2p), open: () => this.gotoEmployee() },
      pine && { heading: pine.cardHolderName, line: lineOf(pine), open: () => this.goToKYC(pine) },
    ].filter((tile) => !!tile);
  });

  constructor() {
    onHardwareBack(this.back);
    onEnter((from) => {
      // Coming from '/card-data/pine-cards-transaction' gives true; from '/tabs/home' or an
      // undefined origin, false. A retry calls enter directly and keeps the value.
      this.returned = from !== undefined && from !== HOME;
      return this.enter();
    });
  }

  protected async enter(): Promise<void> {
    this.shown.set('waiting');
    this.corporateData.set(undefined);
    this.employeeData.set(undefined);
    // Any customer type other than 'FLEET_MANAGER', or none at all, takes the owner's way.
    if (sessionStore.get('customerType') === 'FLEET_MANAGER') await this.getEmployeeDataCardList();
    else await this.getCorporateDataCardList();
  }

  private async getCorporateDataCardList(): Promise<void> {
    // Taken before the request and asked after it: when waits() gives false, the reply must
    // neither change the page nor navigate.
    const waits = this.commonService.patience();
    const answer = withData(await this.commonService.request(this.cardsData.corporateCardTypeList()));
    if (!waits()) return;
    if (!answer.ok) return this.shown.set({ failure: answer.text });
    const { isM2pAvailable: m2p, isPineLabAvailable: pine } = answer.reply.data;
    // With both platforms even a returning user sees the tiles and can pick the other one. With
    // one or none, a returning user goes home. Otherwise M2P alone leads through the owner's
    // consent check, and Pine Labs alone straight to its page.
    if (m2p && pine) {
      this.corporateData.set(answer.reply.data);
      this.shown.set('tiles');
    } else if (this.returned) await this.back();
    else if (m2p) await this.gotoOwner();
    else if (pine) await this.open('/pine-cards-owner');
    else this.shown.set('none');
  }

  private async getEmployeeDataCardList(): Promise<void> {
    const waits = this.commonService.patience();
    // Read before the request, so that a hand-off made during the wait cannot take its place. It
    // matters only when the Pine card is the sole one.
    const from = this.commonService.dataReceive();
    const answer = await this.commonService.request(this.cardsData.employeeCardTypeList());
    if (!waits()) return;
    if (!answer.ok) return this.shown.set({ failure: answer.text });
    // A reply without data is no failure here: both cards are then undefined and the page says
    // that no cards were found.
    const { m2pCardDetailsDto: m2p, pineLabCardDetailsDto: pine } = answer.reply.data ?? {};
    // For a single card the two platforms tell a returning user differently: M2P goes by returned,
    // Pine by the hand-off 'fromKyc' or 'fromTxn'. A sole Pine card with status 'INITIATED' keeps
    // the user here with a message; 'PENDING' leads to the KYC page and 'FULL' to the
    // transactions.
    if (m2p && pine) {
      this.employeeData.set(answer.reply.data);
      this.shown.set('tiles');
    } else if (m2p) await (this.returned ? this.back() : this.gotoEmployee());
    else if (!pine) this.shown.set('none');
    // Who comes back from the only card would be sent straight to it again.
    else if (from === 'fromKyc' || from === 'fromTxn') await this.back();
    else if (pine.kycStatus === 'INITIATED') this.shown.set('issued-soon');
    else await this.goToKYC(pine);
  }

  private gotoOwner(): Promise<void> {
    return this.follow(this.ways.checkOwnerConsent());
  }

  private gotoEmployee(): Promise<void> {
    return this.follow(this.ways.checkKYCStatus());
  }

  private async follow(way: Promise<string | undefined>): Promise<void> {
    this.shown.set('waiting');
    // The way gives a text only on failure, and even an empty one counts as such. On undefined the
    // skeleton rows stay; the next entry starts again from enter.
    const failure = await way;
    if (failure !== undefined) this.shown.set({ failure });
  }

  private goToKYC({ kycStatus }: ProviderCardDetails): Promise<void> {
    return this.open(kycStatus === 'PENDING' ? '/card-data/pine-kyc' : '/card-data/pine-cards-transaction');
  }

  private async open(path: string): Promise<void> {
    await this.nav.navigateForward(path);
  }
}

/**
 * 'PENDING' gives the prompt and 'FULL' the card number; any other status, such as 'INITIATED',
 * gives undefined and leaves the tile with its heading alone.
 */
const lineOf = ({ kycStatus, cardNumber }: ProviderCardDetails): string | undefined =>
  kycStatus === 'PENDING'
    ? 'Complete KYC to avail the benefits of your card'
    : kycStatus === 'FULL'
      ? cardSpace(cardNumber)
      : undefined;
