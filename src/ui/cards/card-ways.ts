import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { sessionStore } from '../../services/core/session/session-store';
import { PrepaidCardWalletService } from '../../services/prepaid-card-wallet.service';
import type { KycStatus } from '../../services/records/prepaid.records';
import type { LocalReply } from '../../services/records/replies';
import { SETTINGS } from '../../services/settings';
import { readCardFeatures } from './card-features';

/** Where the user stands with the identity check, in the backend's words. */
export interface KycHandoff {
  kycStatus: KycStatus;
  message?: string;
}

/** The states that the page of the identity check can show. */
const KYC_STATES: readonly unknown[] = [
  'FULL',
  'PENDING',
  'CALL_NOT_COMPLETE',
  'REJECTED',
  'CALL_COMPLETED',
] satisfies KycStatus[];

/**
 * Decides by consent, card and identity check which page a user of M2P cards comes to, and opens it. Each way gives the
 * text of the question that failed or led nowhere, and nothing where a page was opened or the user has left meanwhile.
 */
@Service()
@Guarded('card-ways')
export class CardWays {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly wallet = inject(PrepaidCardWalletService);

  readonly ownerHome = (): string =>
    `/tabs/prepaid-cards-owner/${readCardFeatures().corporateAccount ? 'wallet' : 'cards'}`;

  /** For whoever runs the company's cards. */
  checkOwnerConsent(): Promise<string | undefined> {
    return this.afterConsent(() => this.checkCard());
  }

  /** After the consent: the identity check comes first where the card needs one. */
  checkCard(): Promise<string | undefined> {
    return this.ask(this.wallet.checkCardService(), ({ data }) =>
      data === true ? this.checkKYCStatus() : this.open(this.ownerHome()),
    );
  }

  checkKYCStatus(): Promise<string | undefined> {
    return this.ask(this.wallet.checkKYCStatusService(), ({ data }) => {
      if (data?.kycStatus !== 'FULL') return this.goToKyc(data);
      return this.open(sessionStore.get('customerType') === 'CORPORATE_CUSTOMER' ? this.ownerHome() : '/home/cards');
    });
  }

  /** For who has no card yet. */
  async goToKyc(state?: KycHandoff | null): Promise<string | undefined> {
    if (!state || !KYC_STATES.includes(state.kycStatus)) return state?.message || SETTINGS.NO_WORDS_MSG;
    const open = async (): Promise<undefined> => void (await this.commonService.openWith('/tabs/prepaid-kyc', state));
    return state.kycStatus === 'PENDING' ? this.afterConsent(open) : open();
  }

  private afterConsent(next: () => Promise<string | undefined>): Promise<string | undefined> {
    return this.ask(this.wallet.checkConsentService(), ({ data }) =>
      data?.isAvailable === true ? next() : this.open('/tabs/intro-prepaid-cards'),
    );
  }

  /** `next` goes on from the answer, for a user who still waits. */
  private async ask<T>(
    asked: Observable<T>,
    next: (reply: Exclude<T, LocalReply>) => Promise<string | undefined>,
  ): Promise<string | undefined> {
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(asked);
    if (!waits()) return undefined;
    return answer.ok ? next(answer.reply) : answer.text;
  }

  private async open(path: string): Promise<undefined> {
    await this.nav.navigateForward(path);
  }
}
