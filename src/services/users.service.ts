/*
 * Reads and changes fleet participants, their vehicles and the pairing of the two through the
 * backend's HTTP API. Each method joins a path from `CONSTANTS` with its arguments and hands the
 * request to the inherited `get` or `send`, so no state is kept here. Values that become part of
 * an address pass through `enc`; request objects go unchanged as the body.
 */
import { Service } from '@angular/core';
import { ApiService, enc } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type {
  DriverVerifyRequest,
  FleetParticipant,
  FleetParticipantDetails,
  FleetVehicle,
  FleetVehicleDetails,
  ParticipantRequest,
  ulipDriverDetails,
  VehicleDriverMappingRequest,
} from './records/fleet.records';
import type { Id } from './records/records';
import type { SuccessReply } from './records/replies';

@Service()
@Guarded('users.service')
export class UsersService extends ApiService {
  getAllUser() {
    return this.get<SuccessReply<FleetParticipant[]>>(CONSTANTS.USER_LIST).pipe(saidByData());
  }

  addParticipant(request: ParticipantRequest) {
    return this.send<SuccessReply>('post', CONSTANTS.Add_PARTICIPANT, request);
  }

  /** Looks the driving licence up in the registry. */
  verifyDriver(request: DriverVerifyRequest) {
    return this.send<SuccessReply<ulipDriverDetails>>('post', CONSTANTS.VERIFY_DRIVER, request);
  }

  /**
   * The encoded id is appended directly, so the constant has to end with whatever separates it
   * from the id. `getDetailsVehicle` relies on the same.
   */
  getDetailsUser(userId: Id) {
    return this.get<SuccessReply<FleetParticipantDetails>>(CONSTANTS.DETAILS_PARTICIPANT + enc(userId)).pipe(
      saidByData(),
    );
  }

  getDetailsVehicle(vehicleId: Id) {
    return this.get<SuccessReply<FleetVehicleDetails>>(CONSTANTS.DETAILS_VEHICLE + enc(vehicleId)).pipe(saidByData());
  }

  /**
   * Unlike the other reads here, this one has no `saidByData` step, so its reply reaches the
   * caller as `get` delivers it.
   */
  getVehiclesWithoutDrivers() {
    return this.get<SuccessReply<FleetVehicle[]>>(CONSTANTS.VEHICLES_WITHOUT_DRIVERS);
  }

  getDriversWithoutVehicles() {
    return this.get<SuccessReply<FleetParticipant[]>>(CONSTANTS.DRIVER_WITHOUT_VEHICLE).pipe(saidByData());
  }

  VehicleDriverMapping(request: VehicleDriverMappingRequest) {
    return this.send<SuccessReply>('post', CONSTANTS.VEHICLES_DRIVER_MAPPING, request);
  }

  /** The same, as the vehicle's side calls it. */
  assignDriverService(request: VehicleDriverMappingRequest) {
    // Delegates, so that both names keep sending one and the same request.
    return this.VehicleDriverMapping(request);
  }

  /** Whether a new user may have this mobile number. */
  alreadyExistsMobService(mobile: string) {
    // The number travels in the address; the body is just an empty object.
    return this.send<SuccessReply>('post', CONSTANTS.ALREADY_EXISTS_Mob + enc(mobile), {});
  }

  /** Whether a new user may have this e-mail address. */
  alreadyExistsMailService(email: string) {
    return this.send<SuccessReply>('post', CONSTANTS.ALREADY_EXISTS_Mail + enc(email), {});
  }
}
