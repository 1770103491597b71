import { Service } from '@angular/core';
import { ApiService } from './api.service';
import { Guarded } from './core/faults';
import type { StatusReply } from './replies';
import type { WalletBalance } from './wallet.records';

@Service()
@Guarded('wallet.service')
export class WalletService extends ApiService {
  checkBalance({ mode }: { mode: 'BAL' }) {
    const body = { customer_id: this.getLocalUserId(), amount: '0', mode };
    return this.send<StatusReply<WalletBalance>>('post', this.legacy('WALLET_TOPUP_BAL_ENQ'), body);
  }
}
