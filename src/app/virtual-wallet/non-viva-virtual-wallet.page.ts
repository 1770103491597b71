/*
 * Shows a customer's virtual account with its details, a low-balance warning and the ledger.
 * Entering the page and its data going stale both run enter, which fetches details and ledger
 * anew. The fetched details feed both the account component and the warning, while a refresh from
 * the template loads them again without clearing them first.
 */
import { Component, computed, inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { sessionStore } from '../../services/core/session/session-store';
import { ProfileService } from '../../services/profile.service';
import { AccountDetailsComponent } from '../../ui/ledger/account-details.component';
import { clockTime } from '../../ui/ledger/account-list';
import { customerLedger } from './lists';
import { VirtualAccountComponent } from './virtual-account.component';

/** The virtual account of a customer with tags of other banks. */
@Component({
  selector: 'app-non-viva-virtual-wallet',
  imports: [AccountDetailsComponent, VirtualAccountComponent],
  styles: `
    p {
      min-height: 2lh; /* kept free, for the warning may come late */
      margin: 8px 0 0;
      font: var(--t-note);
      color: var(--orange-red);
    }
  `,
  template: `
    <app-virtual-account [account]="virtualDetails" [lists]="lists" (refreshed)="virtualDetails.load()">
      <p>{{ low() }}</p>
      <app-account-details [account]="account" />
    </app-virtual-account>
  `,
})
@Guarded('non-viva-virtual-wallet.page')
export class NonVivaVirtualWalletPage {
  private readonly commonService = inject(CommonService);
  private readonly profileService = inject(ProfileService);

  protected readonly lists = [customerLedger()];
  /**
   * Read once, at construction; it is undefined if the session holds no user details.
   */
  protected readonly account = sessionStore.getJson('userDetails')?.accountDetail;
  protected readonly virtualDetails = fetched(() =>
    this.commonService.request(this.profileService.getVirtualDetails()).then(withData),
  );
  /**
   * Until the details arrive, the empty object leaves both fields undefined and the warning is an
   * empty text. If no time can be shown, only the "since" part falls away.
   */
  protected readonly low = computed(() => {
    const { lowBalance, lowBalanceDateTime } = this.virtualDetails.value()?.data ?? {};
    const since = clockTime(lowBalanceDateTime);
    return lowBalance ? `Vehicle is under low balance${since && ` since ${since}`}` : '';
  });

  constructor() {
    onEnter(() => this.enter());
    onStale(() => this.enter());
  }

  private enter(): void {
    this.virtualDetails.clear(); // an old balance would pass for the present one
    // Neither call is awaited, so ledger and details load side by side and one does not hold up
    // the other.
    void this.lists[0].list.reload();
    void this.virtualDetails.load();
  }
}
