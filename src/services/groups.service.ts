import { Service, signal } from '@angular/core';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { onSessionEnd } from './core/session/session';
import type {
  FleetGroup,
  FleetParticipant,
  FleetVehicle,
  GroupRequest,
  GroupTexts,
  GroupVehicleMappingRequest,
  MemberKind,
  MoveFleetManagerRequest,
} from './records/fleet.records';
import type { Id } from './records/records';
import type { SuccessReply } from './records/replies';

/** What one fleet screen gives to the next: a group or "addGrp" for a new one, a user's id, or a vehicle. */
export type FleetHandoff = FleetGroup | 'addGrp' | Id | FleetVehicle | Record<string, never>;

@Service()
@Guarded('groups.service')
export class GroupsService extends ApiService {
  /** To be written before the next screen is opened. */
  readonly dataToPass = signal<FleetHandoff>({});

  constructor() {
    super();
    onSessionEnd(() => this.dataToPass.set({}));
  }

  getGroupList() {
    return this.get<SuccessReply<FleetGroup[] | null>>(CONSTANTS.GROUP_lIST);
  }

  /** The groups that the fleet manager can move to. */
  getGroupListWithoutUser(userId: Id) {
    return this.get<SuccessReply<FleetGroup[]>>(CONSTANTS.WITHOUT_USER + targets(userId, 'FLEET_MANAGER'));
  }

  /** The groups that the vehicle can move to. */
  getGroupListWithoutVehicle(vehicleId: Id) {
    return this.get<SuccessReply<FleetGroup[]>>(CONSTANTS.WITHOUT_VEHICLE + targets(vehicleId, 'VEHICLE'));
  }

  createGroup(group: GroupRequest) {
    return this.send<SuccessReply>('post', CONSTANTS.CREATE_GROUP, group);
  }

  editGroup(texts: GroupTexts, groupId: Id) {
    return this.send<SuccessReply>('put', `${CONSTANTS.CREATE_GROUP}/${enc(groupId)}`, texts);
  }

  /** All fleet managers. */
  getManagerInGroup() {
    return this.get<SuccessReply<FleetParticipant[]>>(CONSTANTS.USER_MANAGER);
  }

  /** All vehicles, with their drivers. */
  getVehicleInGroup() {
    return this.get<SuccessReply<FleetVehicle[]>>(CONSTANTS.VEHICLE_IN_GROUP);
  }

  getManagerByGroupId(groupId: Id) {
    return this.get<SuccessReply<FleetParticipant[]>>(members(groupId, 'FLEET_MANAGER'));
  }

  getVehicleByGroupId(groupId: Id) {
    return this.get<SuccessReply<FleetVehicle[]>>(members(groupId, 'VEHICLE'));
  }

  /** The fleet managers who are not in this group. */
  getUnassignedManager(groupId: Id) {
    return this.get<SuccessReply<FleetParticipant[]>>(`${CONSTANTS.UNASSIGNED_MANG_LIST}/${enc(groupId)}`);
  }

  /** The vehicles that are in no group. */
  getUnassignedVehicle() {
    return this.get<SuccessReply<FleetVehicle[]>>(CONSTANTS.UNASSIGNED_Vehicle_LIST);
  }

  addParticipantInGroup(ids: Id[], groupId: Id, kind: MemberKind) {
    return this.http.post<SuccessReply>(members(groupId, kind), ids);
  }

  moveUserToAnotherGroup(request: MoveFleetManagerRequest) {
    return this.http.post<SuccessReply>(CONSTANTS.MOVE_FLEET_MANAGER, request);
  }

  moveVehicleToAnotherGroup(groupId: Id, newGroupId: Id, vehicleId: Id) {
    const move: GroupVehicleMappingRequest = { actionType: 'MOVE', vehicleIds: [vehicleId], groupId, newGroupId };
    return this.send<SuccessReply>('post', CONSTANTS.REMOVE_VEHICLE_FROM_GROUP, move);
  }

  removeUser(groupId: Id, userId: Id) {
    return this.http.post<SuccessReply>(`${CONSTANTS.REMOVE_USER_FROM_GROUP}/${enc(groupId)}/${enc(userId)}`, {});
  }

  removeVehicle(groupId: Id, vehicleId: Id) {
    const removal: GroupVehicleMappingRequest = { actionType: 'REMOVE', vehicleIds: [vehicleId], groupId };
    return this.send<SuccessReply>('post', CONSTANTS.REMOVE_VEHICLE_FROM_GROUP, removal);
  }

  /** Whether the texts may be used. With its id, a group's own name does not count as taken. */
  nameAlreadyExistsService({ groupName, groupDesc }: GroupTexts, groupId?: Id | null) {
    const path = groupId === undefined || groupId === null ? '' : `/${enc(groupId)}`;
    return this.send<SuccessReply>('post', CONSTANTS.ALREADY_EXISTS_GROUP_NAME + path, { groupName, groupDesc });
  }
}

const targets = (id: Id, fleetType: MemberKind): string =>
  `${enc(id)}?${query({ fleetType, moduleName: 'FLEET_MANAGEMENT' })}`;

const members = (groupId: Id, fleetType: MemberKind): string =>
  `${CONSTANTS.GROUP_PARTICIPANT}/${enc(groupId)}?${query({ fleetType })}`;
