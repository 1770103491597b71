/*
 * Shows the account that money is to be sent to and lets the user pass its details on. The
 * template tries the states in a fixed order: failed, loading, number unknown, and only then the
 * details. The parent owns the data and reacts to `retry`; nothing is loaded here. The pairs on
 * the screen and the text to share are derived separately from the same account, so a new detail
 * has to be added to both.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import type { UserDetails } from '../../services/records/records';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { type Pair, PairsComponent } from '../page/pairs.component';

/** The bank details that money is sent to, to be copied or shared. */
@Component({
  selector: 'app-account-details',
  host: { class: 'fields' },
  imports: [IonButton, PairsComponent, SkeletonRowsComponent],
  styles: `
    p {
      margin: 0;
    }
    .note {
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    @if (failed()) {
      <p role="alert">Your account details could not be read.</p>
      <ion-button expand="block" fill="outline" (click)="retry.emit()">Try again</ion-button>
    } @else {
      <p>
        Below are your {{ wording().account }} details. Load money in this account using NEFT/RTGS service of any bank.
      </p>
      @if (loading()) {
        <app-skeleton-rows [rows]="2" />
      } @else if (!account()?.accountNumber) {
        <p role="status">The number of this account is not known yet.</p>
      } @else {
        <app-pairs none="" [pairs]="pairs()" />
        @if (onPhone) {
          <ion-button expand="block" fill="outline" (click)="shareTo()">Share details</ion-button>
        } @else {
          <ion-button expand="block" fill="outline" (click)="copyAll()">Copy details</ion-button>
        }
      }
      <p class="note">
        NOTE: Fund transfer via NEFT/RTGS may take up to 2 hours to reflect in your {{ wording().account }}.
      </p>
    }
  `,
})
@Guarded('account-details.component')
export class AccountDetailsComponent {
  private readonly commonService = inject(CommonService);
  /**
   * May be missing or lack its number, even after loading; the user is then told that the number
   * is not known yet.
   */
  readonly account = input<UserDetails['accountDetail']>();
  /** What the account is called, on the screen and in the text that is passed on. */
  readonly wording = input({ account: 'virtual account', wallet: 'virtual wallet', title: 'Virtual Account Details' });
  /**
   * Has no effect while `failed` is set, so a parent that tries again has to reset that one to
   * show the skeleton.
   */
  readonly loading = input(false);
  readonly failed = input(false);
  readonly retry = output();
  /**
   * Read once, as the platform does not change while the page is open. Phones get the share
   * button, the web gets the copy button.
   */
  protected readonly onPhone = platformName() !== 'web';
  /**
   * Drawn only when there is an account number; otherwise `String(undefined)` would show as
   * 'UNDEFINED'. The name gets a capital at the start of each word, 'verma roadlines' becoming
   * 'Verma Roadlines', and its other letters stay as they are.
   */
  protected readonly pairs = computed((): Pair[] => {
    const { accountName, accountNumber, ifscCode } = this.account() ?? {};
    return [
      { label: 'Account Name', value: accountName?.replace(/(^|\s)\S/g, (start) => start.toUpperCase()) },
      { label: 'Account Number', value: String(accountNumber).toUpperCase(), copy: 'Account number copied' },
      { label: 'IFSC Code', value: ifscCode?.toUpperCase() },
      { label: 'Account Type', value: 'Current account' },
    ];
  });

  /**
   * One text for both sharing and copying, a detail to a line. A missing name or IFSC code leaves
   * its place empty, while the number is taken as given, because the buttons appear only when
   * there is one.
   */
  private readonly accountDetailsShareText = computed(() => {
    const { accountName, accountNumber, ifscCode } = this.account() ?? {};
    return [
      `Hi, Here are my account details to transfer funds into my ${this.wording().wallet}: `,
      `Beneficiary Name : ${accountName ?? ''}, `,
      `Account No : ${accountNumber}, `,
      `IFSC Code : ${ifscCode ?? ''}, `,
      'Account Type : Current',
    ].join('\n');
  });

  /**
   * The title follows `wording`, so it names the same account as the text.
   */
  protected async shareTo(): Promise<void> {
    await this.commonService.share(this.accountDetailsShareText(), { title: this.wording().title });
  }

  protected async copyAll(): Promise<void> {
    await this.commonService.copy(this.accountDetailsShareText(), 'Account details copied');
  }
}
