/*
 * Shows a company account from the model passed in as `account`: its balance, the bank details for
 * loading money, the cashback and the recent transactions. Nothing is requested here: pull to
 * refresh and both retry buttons run the model's `load`, and the template redraws as the model's
 * signals change. Both trays and the transaction list are bound to the same `model.tray` signal,
 * which holds one name at a time, so opening one tray takes the place of another.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { giftOutline } from 'ionicons/icons';
import { rupees } from '../../services/core/text/amounts';
import { AccountDetailsComponent } from '../ledger/account-details.component';
import { RefresherComponent } from '../lists/refresher.component';
import { BalanceComponent } from '../money/balance.component';
import { TrayComponent } from '../page/tray.component';
import type { CompanyAccount } from './company-account';
import { RecentTransactionsComponent } from './statement/recent-transactions.component';
import { TransactionTrayComponent } from './statement/transaction-tray.component';

/** The account that funds a company's cards: what it holds, how money comes into it, and where it went. */
@Component({
  selector: 'app-company-account',
  imports: [
    AccountDetailsComponent,
    BalanceComponent,
    IonButton,
    IonContent,
    IonIcon,
    RecentTransactionsComponent,
    RefresherComponent,
    TransactionTrayComponent,
    TrayComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    p {
      margin: 4px 0 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    .cashback {
      display: flex;
      align-items: center;
      gap: 12px;
      margin-top: var(--gap);
      color: var(--ink);
    }
    ion-icon {
      font-size: 24px;
    }
  `,
  template: `
    @let model = account();
    @let cards = model.platform;
    <ion-content>
      <app-refresher [refresh]="model.load" />
      <div class="page two">
        <div class="side">
          <section class="panel">
            <app-balance
              plain
              label="Total balance"
              [amount]="model.balance()"
              [failed]="model.failed()"
              [text]="model.failure()"
              (retry)="model.load()"
            />
            <p>This is the total balance in your {{ cards.accountName }}.</p>
            <div class="buttons">
              <ion-button fill="outline" (click)="model.tray.set('load')">Load money</ion-button>
              <ion-button (click)="transferMoney()">Transfer money</ion-button>
            </div>
            @if (cards.cashback) {
              <p class="cashback" [class.away]="!cashback()">
                <ion-icon name="gift-outline" aria-hidden="true" /><strong>{{ cashback() }}</strong> Lifetime cashback
              </p>
            }
          </section>
          <app-tray name="load" heading="Load money" [(open)]="model.tray">
            <app-account-details
              [account]="details()"
              [loading]="!model.wallet()"
              [failed]="!model.wallet() && model.failed()"
              [wording]="wording"
              (retry)="model.load()"
            />
          </app-tray>
          <app-transaction-tray [row]="model.recent.chosen()" [kind]="model.recent.kind" [(open)]="model.tray" />
        </div>
        <app-recent-transactions class="main" [recent]="model.recent" [(open)]="model.tray" (all)="model.viewAll()" />
      </div>
    </ion-content>
  `,
})
export class CompanyAccountComponent {
  private readonly nav = inject(NavController);
  readonly account = input.required<CompanyAccount>();
  /**
   * Words handed unchanged to the account details in the "Load money" tray.
   */
  protected readonly wording = {
    account: 'Taleso corporate account',
    wallet: 'corporate wallet',
    title: 'Account Details',
  };
  /**
   * Before the wallet has been read, `?? {}` lets the destructuring pass and the result is an
   * object with three undefined fields, so the tray's content can be bound from the start. The
   * template tells loading and failure apart by `model.wallet()`, not by these fields: once a
   * wallet is there, a later failure does not replace its details.
   */
  protected readonly details = computed(() => {
    const { name: accountName, accountNumber, ifscCode } = this.account().wallet() ?? {};
    return { accountName, accountNumber, ifscCode };
  });
  /**
   * An undefined figure gives an empty string, which puts the class `away` on the row while the
   * row itself stays in the page. A cashback of 0 is not undefined, so it is formatted and shown
   * like any other amount.
   */
  protected readonly cashback = computed(() => {
    const { cashbackInfo } = this.account().wallet() ?? {};
    return cashbackInfo === undefined ? '' : rupees(cashbackInfo);
  });

  /**
   * The template asks for the icon by the name `gift-outline`; Ionicons finds it under that name
   * once `giftOutline` is registered here.
   */
  constructor() {
    addIcons({ giftOutline });
  }

  /**
   * The tray is emptied before leaving, because Ionic can keep this page alive beneath the next
   * one and an open tray would stay with it.
   */
  protected transferMoney(): void {
    this.account().tray.set('');
    void this.nav.navigateForward(this.account().platform.paths.transfer);
  }
}
