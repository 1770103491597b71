/*
 * Shows a group's balance, its counts and a paged list of its transactions, with a tray for the
 * details of the one tapped. The group's id comes from the handoff or else from the address, and
 * both requests are made with it. Entering the page closes the tray and loads both parts again, or
 * goes back if there is no id. The settings and recharge pages are opened with the same id.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, settingsOutline } from 'ionicons/icons';
import { CommonService } from '../../../../services/common.service';
import { withData } from '../../../../services/core/request/answer';
import { cardSpace, rupees } from '../../../../services/core/text/amounts';
import { Guarded } from '../../../../services/core/faults';
import { fetched } from '../../../../services/core/request/fetched';
import { received } from '../../../../services/core/page/hand-off';
import { onEnter, pathOf } from '../../../../services/core/page/page-life';
import { PrepaidCardGroupService } from '../../../../services/prepaid-card-group.service';
import type { GroupTransaction } from '../../../../services/records/prepaid.records';
import type { Id } from '../../../../services/records/records';
import { chosenRow } from '../../../../ui/lists/chosen-row';
import { pagedList } from '../../../../ui/lists/paged-list';
import { RefresherComponent } from '../../../../ui/lists/refresher.component';
import { BalanceComponent } from '../../../../ui/money/balance.component';
import { TransactionListComponent } from '../../../../ui/money/transaction-list.component';
import { AvatarComponent } from '../../../../ui/page/avatar.component';
import { FailedComponent } from '../../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../../../ui/page/pairs.component';
import { TrayComponent } from '../../../../ui/page/tray.component';
import { wayBack } from '../../../../ui/page/way-back';
import type { RechargeHandoff } from '../../expense-account';
import type { GroupThresholdHandoff } from '../threshold-setting/threshold-setting.component';

/**
 * Serves both as the way back from this page and as the place to return to after a recharge.
 */
const GROUPS = '/tabs/prepaid-cards-owner/groups';

/**
 * Shapes a transaction for the shared list. The whole record travels along because the tray later
 * reads fields the line does not show, such as the closing balance. Only a DEBIT carries the
 * vehicle number as its note.
 */
const transactionLine = (record: GroupTransaction) => ({
  record,
  card: true,
  type: record.txnType,
  heading: record.narration,
  note: record.txnType === 'DEBIT' ? record.vehicleNumber : undefined,
  amount: rupees(record.amount),
  date: record.transactionDate,
});
/**
 * Derived from the function, so the chosen row and the tap handler keep in step with what the list
 * really holds.
 */
type Line = ReturnType<typeof transactionLine>;

/** A group's part of the expense account, and what was paid from it. */
@Component({
  selector: 'app-o-group-details',
  imports: [
    AvatarComponent,
    BalanceComponent,
    FailedComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    PairsComponent,
    RefresherComponent,
    TransactionListComponent,
    TrayComponent,
  ],
  styles: `
    .who {
      display: flex;
      align-items: center;
      gap: 12px;
      margin-bottom: var(--gap);
      overflow-wrap: anywhere;
    }
    .who h2 {
      margin: 0;
      text-transform: capitalize;
    }
    .who p {
      min-height: 2lh; /* of most */
      margin: 0;
      color: var(--ink-soft);
    }
    ion-button[expand] {
      margin: var(--gap) 0;
    }
    .main h2 {
      margin-bottom: 8px;
    }
  `,
  template: `
    <app-page-header heading="Prepaid Cards" [screenName]="group()?.groupName" [back]="back">
      <ion-buttons slot="end">
        <ion-button aria-label="Settings of this group" (click)="gotoThresholdSetting()">
          <ion-icon slot="icon-only" name="settings-outline" aria-hidden="true" />
        </ion-button>
      </ion-buttons>
    </app-page-header>
    <ion-content>
      <app-refresher [refresh]="get" />
      <div class="page two">
        <div class="side">
          <section class="panel">
            @if (!group() && details.failed()) {
              <app-failed what="The group could not be loaded" [text]="details.failure()" (retry)="details.load()" />
            } @else {
              <div class="who">
                <app-avatar listed [name]="group()?.groupName" />
                <div>
                  <h2>{{ group()?.groupName ?? '…' }}</h2>
                  <p>{{ group() ? group()?.groupDesc : '…' }}</p>
                </div>
              </div>
              <app-balance
                plain
                zero="₹0"
                label="Group account balance"
                [amount]="balance()"
                [failed]="details.failed()"
                [text]="details.failure()"
                (retry)="details.load()"
              />
              <ion-button expand="block" [disabled]="!group()" (click)="rechargePage()">
                <ion-icon slot="start" name="add-outline" aria-hidden="true" />Recharge
              </ion-button>
              <app-pairs none="–" [pairs]="counts()" />
            }
          </section>
          <app-tray name="transaction" heading="Transaction details" [(open)]="tray">
            <app-pairs none="-" [pairs]="pairs()" />
          </app-tray>
        </div>
        <section class="panel main">
          <h2>Recent transactions</h2>
          <app-transaction-list
            failed="The transactions could not be loaded"
            [list]="transactions"
            [chosen]="tray() ? chosen() : undefined"
            (opened)="getDetails($event)"
          />
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('o-group-details.page')
export class OGroupDetailsPage {
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(PrepaidCardGroupService);
  private readonly router = inject(Router);
  /**
   * Taken once, when the page is created. paramMap gives null for a missing parameter, and turning
   * that into undefined is what lets the check on entry recognise it.
   */
  private readonly addressed = inject(ActivatedRoute).snapshot.paramMap.get('id') ?? undefined;
  private readonly opened = received<{ id: Id }>();
  /**
   * The handed-over id wins over the address: with 7 handed over and "12" in the address, 7 is
   * used. With neither, this is undefined.
   */
  private readonly id = computed(() => this.opened()?.id ?? this.addressed);

  protected readonly back = wayBack(GROUPS);
  /**
   * The id is read inside the function, so each load asks for the group that is current then. The
   * assertion depends on the check made on entry.
   */
  protected readonly details = fetched(() =>
    this.commonService.request(this.groups.getGroupDetailsById(this.id()!)).then(withData),
  );
  /**
   * While this is empty, a failed load replaces the whole panel with a retry. Once a group is
   * there, the panel stays and the failure is passed to the balance alone.
   */
  protected readonly group = computed(() => this.details.value()?.data);
  /** Undefined while it is being read: after a payment the one before would pass for the present one. */
  protected readonly balance = computed(() =>
    this.details.loading() ? undefined : (this.group()?.currentBalance ?? null),
  );
  /**
   * Before the group is loaded the labels are already present with undefined values, for which the
   * template gives a dash.
   */
  protected readonly counts = computed((): Pair[] => [
    { label: 'Managers', value: this.group()?.managerCount },
    { label: 'Vehicles', value: this.group()?.vehicleCount },
    { label: 'Transactions', value: this.group()?.transactionCount },
  ]);
  protected readonly transactions = pagedList({
    // Asks by page for the same id as the details, so both halves of the screen describe one
    // group.
    ask: (page) => this.groups.getTransactionByGroupId(this.id()!, page),
    // An answer without data or without a list counts as a page with no rows instead of throwing.
    rows: ({ data }) => data?.transactionDetailsList ?? [],
    row: transactionLine,
    size: 10,
  });
  /**
   * Holds the name of the open tray, and the empty string means closed. The list marks the chosen
   * row only while this is not empty, so closing the tray also removes the mark.
   */
  protected readonly tray = signal('');
  /**
   * Takes the rows of the list above, so transactions must be initialised first.
   */
  protected readonly chosen = chosenRow<Line>(this.transactions.rows);
  /**
   * Empty until a row is chosen. A DEBIT gives four pairs; a CREDIT gives a fifth with the card
   * number, spaced for reading.
   */
  protected readonly pairs = computed((): Pair[] => {
    const row = this.chosen()?.record;
    if (!row) return [];
    return [
      { label: 'Transaction ID', value: row.transactionId, copy: true, wide: true },
      { label: 'Date', value: row.transactionDate },
      { label: 'Time', value: row.transactionTime },
      { label: 'Balance', value: rupees(row.closingBalance) },
      ...(row.txnType === 'CREDIT' ? [{ label: 'Card Details', value: cardSpace(row.cardNo) }] : []),
    ];
  });

  constructor() {
    addIcons({ addOutline, settingsOutline });
    // The tray closes first, so a transaction opened on an earlier visit does not stay open over
    // fresh rows. The id is compared with undefined, not tested for truth, so an id of 0 would
    // still load.
    onEnter(() => {
      this.tray.set('');
      return this.id() === undefined ? this.back() : this.get();
    });
  }

  /**
   * Runs both reads side by side and settles when both are done, which is also what the refresher
   * is given. Being an arrow function, it keeps its `this` when the template passes it on.
   */
  protected readonly get = async (): Promise<void> => {
    await Promise.all([this.details.load(), this.transactions.refresh()]);
  };

  /**
   * Sets the row together with the tray's name: the pairs come from the one, the opening from the
   * other.
   */
  protected getDetails(line: Line): void {
    this.chosen.set(line);
    this.tray.set('transaction');
  }

  /**
   * Type 'groupDetails' with an id tells the settings page where it was opened from; the groups
   * tab opens the same route with type 'Group' and no id.
   */
  protected gotoThresholdSetting(): void {
    const opened: GroupThresholdHandoff = { type: 'groupDetails', id: this.id()! };
    void this.commonService.openWith('/o-group-threshold-setting', opened);
  }

  protected rechargePage(): void {
    // Two different returns are handed over: leaving the amount page leads back to this page,
    // while the payment is given the groups list as its way back.
    const back = pathOf(this.router.url); // it may name the group
    const opened: RechargeHandoff = { id: this.id()!, kind: 'group', back, result: GROUPS };
    void this.commonService.openWith('/o-recharge', opened);
  }
}
