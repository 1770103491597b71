import { Service } from '@angular/core';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { sessionStore } from './core/session-store';
import type { VirtualAccount } from './records';
import type { StatusReply, SuccessReply } from './replies';
import type { LowBalance, TagVehicleRow, VehicleCount } from './vehicle.records';

@Service()
@Guarded('vehicle.service')
export class VehicleService extends ApiService {
  vehicleCount() {
    return this.send<StatusReply<VehicleCount[]>>('get', this.legacy('VEHICLE_STATUS_COUNT'));
  }

  /** The customer's vehicles with an active tag; their registration numbers are the keys. */
  activeVehicle() {
    return this.send<StatusReply<Record<string, unknown>>>('post', this.legacy('ACTIVE_VEHICLE_API'), {});
  }

  setLowBalanceService(vrn: string, balance: string | number) {
    return this.send<SuccessReply>('post', CONSTANTS.SET_LOW_BALANCE_LIMIT, { vehicleNumber: vrn, balance });
  }

  getLowBalanceService(vrn: string) {
    return this.get<SuccessReply<LowBalance>>(CONSTANTS.GET_LOW_BALANCE_LIMIT + enc(vrn));
  }

  /** The vehicle of the signed-in driver, or a `message` why there is none. */
  getVehicleNumber() {
    const driver = sessionStore.get('prepaidCardUserId') ?? '';
    return this.get<SuccessReply<{ vehicleNumber?: string; message?: string }>>(
      CONSTANTS.GET_VEHICLE_NUMBER + enc(driver),
    );
  }

  getVehicleClass(vrn: string) {
    return this.get<StatusReply<TagVehicleRow[]>>(
      `${CONSTANTS.GET_VEHICLE_CLASS}${enc(vrn)}&${query({ page: 0, size: 10 })}`,
    );
  }

  /** Whether the driver may see the balance of the fleet's wallet. */
  getBalance() {
    return this.get<SuccessReply<boolean>>(CONSTANTS.GET_BALANCE);
  }

  getWalletBalanceService() {
    return this.get<SuccessReply<{ balance?: number; message?: string }>>(CONSTANTS.WALLET_BALANCE_FOR_DRIVER);
  }

  getWalletBalance() {
    return this.get<SuccessReply<VirtualAccount>>(CONSTANTS.GET_VIRTUAL_DETAILS);
  }
}
