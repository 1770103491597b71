import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { type Answer, withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { sessionStore } from '../../services/core/session/session-store';
import { PrepaidCardWalletService } from '../../services/prepaid-card-wallet.service';
import type { KycStatus } from '../../services/records/prepaid.records';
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
  async checkOwnerConsent(): Promise<string | undefined> {
    const waits = this.commonService.patience();
    const consent = await this.ask(this.wallet.checkConsentService());
    if (!waits()) return undefined;
    if (!consent.ok) return consent.text;
    if (consent.reply.data?.isAvailable !== true) return this.open('/tabs/intro-prepaid-cards');
    return this.checkCard();
  }

  /** After the consent: the identity check comes first where the card needs one. */
  async checkCard(): Promise<string | undefined> {
    const waits = this.commonService.patience();
    const needed = await this.ask(this.wallet.checkCardService());
    if (!waits()) return undefined;
    if (!needed.ok) return needed.text;
    return needed.reply.data === true ? this.checkKYCStatus() : this.open(this.ownerHome());
  }

  async checkKYCStatus(): Promise<string | undefined> {
    const waits = this.commonService.patience();
    const status = withData(await this.ask(this.wallet.checkKYCStatusService()));
    if (!waits()) return undefined;
    if (!status.ok) return status.text;
    const state = status.reply.data;
    if (state.kycStatus === 'FULL')
      return this.open(sessionStore.get('customerType') === 'CORPORATE_CUSTOMER' ? this.ownerHome() : '/home/cards');
    return this.goToKyc(state);
  }

  /** For who has no card yet. */
  async goToKyc(state: KycHandoff): Promise<string | undefined> {
    const waits = this.commonService.patience();
    if (!KYC_STATES.includes(state.kycStatus)) return state.message || SETTINGS.NO_WORDS_MSG;
    if (state.kycStatus === 'PENDING') {
      const consent = await this.ask(this.wallet.checkConsentService());
      if (!waits()) return undefined;
      if (!consent.ok) return consent.text;
      if (consent.reply.data?.isAvailable !== true) return this.open('/tabs/intro-prepaid-cards');
    }
    await this.commonService.openWith('/tabs/prepaid-kyc', state);
    return undefined;
  }

  private ask<T>(asked: Observable<T>): Promise<Answer<T>> {
    return this.commonService.request(asked) as Promise<Answer<T>>;
  }

  private async open(path: string): Promise<undefined> {
    await this.nav.navigateForward(path);
  }
}
