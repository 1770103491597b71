import { Component, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { TrayComponent } from '../page/tray.component';
import type { AccountList } from './account-list';
import { LedgerComponent } from './ledger.component';

/** The whole page of a virtual account. The balance and the account's details go between the tags. */
@Component({
  selector: 'app-virtual-account',
  imports: [IonButton, LedgerComponent, TrayComponent],
  styles: `
    :host {
      display: contents;
    }
    .actions {
      display: flex;
      gap: 8px;
      margin-top: 14px;
    }
    ion-button {
      flex: 1 1 auto;
    }
  `,
  template: `
    <app-ledger
      heading="Virtual Account"
      back="/tabs/home"
      [lists]="lists()"
      [(tray)]="tray"
      (refreshed)="refreshed.emit()"
    >
      <section class="panel">
        <ng-content />
        <div class="actions">
          <ion-button [fill]="upi() ? 'outline' : 'solid'" (click)="tray.set('account')">Account Details</ion-button>
          @if (upi()) {
            <ion-button (click)="pay.emit()">Pay Using UPI</ion-button>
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
  /** The account can be topped up by UPI. */
  readonly upi = input(false);
  readonly pay = output();
  /** The user asks for everything anew; the list is on its way already. */
  readonly refreshed = output();
  protected readonly tray = signal('');
}
