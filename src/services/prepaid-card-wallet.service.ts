import { Service } from '@angular/core';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import type { CorporateWallet, ExpenseWalletSummary, KycStatus, PrepaidCard } from './records/prepaid.records';
import type { SuccessReply } from './records/replies';

const PREPAID = query({ moduleName: 'PREPAID' });

@Service()
@Guarded('prepaid-card-wallet.service')
export class PrepaidCardWalletService extends ApiService {
  getOwnerWalletDetailService() {
    return this.get<SuccessReply<CorporateWallet>>(CONSTANTS.GET_OWNER_WALLET_DETAILS);
  }

  /** Every active card, to send money to. */
  getOwnerCardListService() {
    return this.get<SuccessReply<PrepaidCard[]>>(CONSTANTS.GET_OWNER_CARD_LIST);
  }

  transferMoneyService(kitNumber: string, amount: number | string) {
    return this.send<SuccessReply>('post', CONSTANTS.TRANSFER_MONEY_API + enc(kitNumber), { amount });
  }

  getManagerTransactionsService(page: number) {
    return this.get<SuccessReply<ExpenseWalletSummary>>(
      CONSTANTS.GET_MANAGER_TRANS_LISTING_API + query({ page, size: 10 }),
    );
  }

  checkManagerAssignedService() {
    return this.get<SuccessReply<{ isGroupAssigned: boolean }>>(CONSTANTS.CHECK_MANAGER_ASSIGNED_API);
  }

  /** Whether the user has agreed to the terms of prepaid cards. */
  checkConsentService() {
    return this.get<SuccessReply<{ isAvailable: boolean }>>(`${CONSTANTS.GLOBAL_URL}consent/check?${PREPAID}`);
  }

  /** Addresses of the texts to agree to. */
  getConsentService() {
    return this.get<SuccessReply<{ termsConditionPath: string; privacyPolicyPath: string }>>(
      `${CONSTANTS.GLOBAL_URL}consent/get-consent?${PREPAID}`,
    );
  }

  updateConsentService() {
    return this.send<SuccessReply>('put', `${CONSTANTS.GLOBAL_URL}consent?${PREPAID}`);
  }

  /** Whether the user has to pass video KYC first. */
  checkCardService() {
    return this.get<SuccessReply<boolean>>(`${CONSTANTS.GLOBAL_URL}prepaid/redirect-to-vkyc`);
  }

  checkKYCStatusService() {
    return this.get<SuccessReply<{ kycStatus: KycStatus; message?: string }>>(
      `${CONSTANTS.GLOBAL_URL}prepaid/check-kyc-status`,
    );
  }

  /** The address of the video call. */
  kycService() {
    return this.get<SuccessReply<{ vciplink: string }>>(`${CONSTANTS.GLOBAL_URL}prepaid/vkycLink`);
  }
}
