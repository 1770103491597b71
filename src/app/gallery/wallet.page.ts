/*
 * A sample wallet page on fixed data, with a list of payments, filter chips and two trays. The
 * tray signal ties it together: the filter button and the rows write a tray's name into it, and
 * both trays are bound to it. Filter values are edited first and reach the chips only when Apply
 * is pressed. Closing the details clears the chosen row, so the mark in the list and the tray go
 * together.
 */
import { Component, computed, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { alertCircleOutline, downloadOutline, optionsOutline, shareSocialOutline } from 'ionicons/icons';
import { ChipsComponent } from '../../ui/lists/chips.component';
import { filterState } from '../../ui/lists/filter-state';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';
import { TransactionRowComponent } from '../../ui/money/transaction-row.component';
import { TrayComponent } from '../../ui/page/tray.component';

@Component({
  selector: 'app-gallery-wallet',
  imports: [
    ChipsComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    PadKeyComponent,
    PageHeaderComponent,
    PairsComponent,
    TransactionRowComponent,
    TrayComponent,
  ],
  template: `
    <app-page-header heading="Recent Transactions" back="/gallery">
      <ion-buttons slot="end">
        <ion-button
          aria-label="Filter"
          (click)="filter.edit({ from: '2027-04-10', to: '2027-07-09' }); tray.set('filter')"
        >
          <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
        </ion-button>
      </ion-buttons>
    </app-page-header>
    <ion-content>
      <div class="page two">
        <div class="side">
          <section class="panel">
            Available Balance
            <div class="amount">₹48,250<small>.75</small></div>
          </section>
          <app-tray name="filter" heading="Filter" [(open)]="tray">
            <ion-button expand="block" (click)="filter.apply(); tray.set('')">Apply</ion-button>
          </app-tray>
          <app-tray name="details" heading="Transaction Details" [(open)]="tray" (closed)="chosen.set(-1)">
            <app-pairs [pairs]="pairs" />
            <div class="pad" style="margin-top: 16px">
              <button appPadKey icon="share-social-outline">Share</button>
              <button appPadKey icon="download-outline">Download Receipt</button>
              <button appPadKey icon="alert-circle-outline">Dispute</button>
            </div>
          </app-tray>
        </div>
        <section class="panel main">
          <app-chips [chips]="chips()" />
          <div style="margin-inline: -16px">
            @for (row of rows; track row) {
              <button
                appTransactionRow
                type="DEBIT"
                heading="MH12AB4471"
                note="Toll at Khalapur Toll Plaza"
                amount="₹315.00"
                date="9 Jul 2027 14:12"
                [chosen]="chosen() === row"
                (click)="chosen.set(row); tray.set('details')"
              ></button>
            }
          </div>
        </section>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar><ion-button expand="block">Add Money</ion-button></ion-toolbar>
    </ion-footer>
  `,
})
export class WalletPage {
  /**
   * The rows differ only in their index, which serves as track key and as the mark of the chosen
   * one.
   */
  protected readonly rows = Array.from({ length: 12 }, (_, index) => index);
  /**
   * Here -1 means no row, since 0 is the first one.
   */
  protected readonly chosen = signal(-1);
  /**
   * Holds the name of the open tray, or an empty text for none. As one signal serves both trays,
   * opening one closes the other.
   */
  protected readonly tray = signal<'' | 'filter' | 'details'>('');
  /**
   * The second argument does nothing here: the rows are fixed, so a new filter has nothing to
   * load.
   */
  protected readonly filter = filterState({ from: '', to: '', type: 'DEBIT' }, () => undefined);
  /**
   * Worked out again when the applied filter changes. At first the dates are empty and DEBIT is
   * the only text; after Apply the first chip reads "from 2027-04-10 to 2027-07-09".
   */
  protected readonly chips = computed(() => {
    const { from, to, type } = this.filter.applied();
    // After its text, an entry names the fields it covers, so the two dates share one chip. An
    // empty start date makes the whole text empty.
    return this.filter.chips([from && `from ${from} to ${to}`, 'from', 'to'], [type, 'type']);
  });
  /**
   * The figures agree with the page: 48,565.75 less the row's 315.00 leaves the 48,250.75 shown as
   * the balance. The deposit is the number 0, which lets the block be seen with a value that
   * counts as false.
   */
  protected readonly pairs: Pair[] = [
    { label: 'Opening Balance', value: '₹48,565.75' },
    { label: 'Closing Balance', value: '₹48,250.75' },
    { label: 'Security Deposit', value: 0 },
    { label: 'TXN ID', value: 'TXN2707091412088841', copy: true },
    { label: 'Plaza Name', value: 'Khalapur Toll Plaza', copy: true },
  ];

  constructor() {
    // The icons must be registered before the template asks for them by name, where
    // shareSocialOutline is written share-social-outline.
    addIcons({ alertCircleOutline, downloadOutline, optionsOutline, shareSocialOutline });
  }
}
