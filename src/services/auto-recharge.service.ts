import { ApiService, enc } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type { AutoRechargeConfig, AutoRechargeRequest } from './records/prepaid.records';
import type { Id } from './records/records';
import type { SuccessReply } from './records/replies';

/** Cards of every provider are recharged by the same rules, each below its own path. */
@Guarded('auto-recharge.service')
export abstract class AutoRechargeService<Card> extends ApiService {
  protected abstract readonly provider: 'prepaid' | 'pinelab';

  /** Whether the customer has a configuration. */
  checkConfigService() {
    return this.get<SuccessReply<boolean>>(this.path('config-exists'));
  }

  getConfigurationListService() {
    return this.get<SuccessReply<AutoRechargeConfig<Card>[]>>(this.path('config')).pipe(saidByData());
  }

  getConfigurationDetailsService(configId: Id) {
    return this.get<SuccessReply<AutoRechargeConfig<Card>>>(this.path('card-details', configId));
  }

  /** The cards that belong to no configuration. */
  getUnassignedCardListService() {
    return this.get<SuccessReply<Card[]>>(this.path('cards'));
  }

  /**
   * Puts the cards under the configuration, or under a new one where the request names none: its `configId` is the empty
   * text from then on.
   */
  autoRechargeEnableService(request: AutoRechargeRequest, cardIds: Id[]) {
    request.configId ??= '';
    return this.saveConfig(request, cardIds);
  }

  /** Changes the amounts; the cards stay as they are. */
  autoRechargeEditService(request: AutoRechargeRequest) {
    return this.saveConfig(request, []);
  }

  /** Takes the cards out of their configuration. */
  deleteCardService(cardIds: Id[]) {
    return this.http.put<SuccessReply>(this.path('delete-cards'), cardIds);
  }

  deleteConfigService(configId: Id) {
    return this.send<SuccessReply>('put', this.path('config', configId));
  }

  protected path(...parts: Id[]): string {
    return `${CONSTANTS.GLOBAL_URL}${this.provider}/auto-recharge/${parts.map(enc).join('/')}`;
  }

  private saveConfig({ threshold, rechargeUpto, configId }: AutoRechargeRequest, cardId: Id[]) {
    return this.send<SuccessReply>('post', this.path('config', configId ?? ''), { threshold, rechargeUpto, cardId });
  }
}
