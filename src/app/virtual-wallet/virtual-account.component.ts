import { Component, computed, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { Amount } from '../../services/core/text/amounts';
import type { Fetched } from '../../services/core/request/fetched';
import { BalanceComponent } from '../../ui/money/balance.component';
import { TrayComponent } from '../../ui/page/tray.component';
import type { AccountList } from '../../ui/ledger/account-list';
import { LedgerComponent } from '../../ui/ledger/ledger.component';

/** The whole page of a virtual account. What else belongs to the balance, and the account's details, go between the tags. */
@Component({
  selector: 'app-virtual-account',
  imports: [BalanceComponent, IonButton, LedgerComponent, TrayComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-ledger
      heading="Virtual Account"
      back="/tabs/home"
      [lists]="lists()"
      [places]="places()"
      [(tray)]="tray"
      (refreshed)="refreshed.emit()"
    >
      <section class="panel">
        <app-balance
          label="Available Balance"
          plain
          zero="₹0"
          [amount]="balance()"
          [failed]="account().failed()"
          [text]="account().failure()"
          (retry)="account().load()"
        />
        <ng-content />
        <div class="buttons">
          <ion-button [fill]="upi() ? 'outline' : 'solid'" (click)="tray.set('account')">Account Details</ion-button>
          @if (upi() !== undefined) {
            <ion-button [class.away]="!upi()" (click)="pay.emit(balance())">Pay Using UPI</ion-button>
          }
        </div>
      </section>
      <app-tray name="account" heading="Virtual Account Details" [(open)]="tray">
        <ng-content select="app-account-details" />
      </app-tray>
    </app-ledger>
  `,
})
export class VirtualAccountComponent {
  /** One, or several behind tabs. */
  readonly lists = input.required<readonly AccountList[]>();
  readonly account = input.required<Fetched<{ data: { currentBalance?: Amount } }>>();
  /** Where a list may come late: how many there can be. */
  readonly places = input(0);
  /** The account can be topped up by UPI. Where that is not known yet, the button's place is kept. */
  readonly upi = input<boolean>();
  /** Gives the balance. */
  readonly pay = output<Amount>();
  /** The user asks for everything anew; the list is on its way already. */
  readonly refreshed = output();
  protected readonly tray = signal('');
  /** Nothing after a failure: an old figure would tell that a top-up was lost. */
  protected readonly balance = computed((): Amount => {
    const reply = this.account().failed() ? undefined : this.account().value();
    return reply && (reply.data.currentBalance ?? null);
  });
}
