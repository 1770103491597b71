import { GroupsService } from './groups.service';
import { checkRequests } from './testing/request-table';

const fleet = '/talesoapp/fleet';
const texts = { groupName: 'Pune', groupDesc: 'City runs' };
const mapping = `${fleet}/vehicles/groups/mapping`;

describe('GroupsService', () => {
  checkRequests(GroupsService, [
    ['getGroupList', [], 'direct GET', `${fleet}/group-list?fleetType=ALL&moduleName=FLEET_MANAGEMENT`],
    [
      'getGroupListWithoutUser',
      [7],
      'direct GET',
      `${fleet}/group-list/7?fleetType=FLEET_MANAGER&moduleName=FLEET_MANAGEMENT`,
    ],
    [
      'getGroupListWithoutVehicle',
      [8],
      'direct GET',
      `${fleet}/group-list/8?fleetType=VEHICLE&moduleName=FLEET_MANAGEMENT`,
    ],
    [
      'createGroup',
      [{ ...texts, fleetManagerIds: [3], fleetVehicleIds: [] }],
      'gateway POST',
      `${fleet}/group`,
      { ...texts, fleetManagerIds: [3], fleetVehicleIds: [] },
    ],
    ['editGroup', [texts, 5], 'gateway PUT', `${fleet}/group/5`, texts],
    ['getManagerInGroup', [], 'direct GET', `${fleet}/user?onboardUserType=FLEET_MANAGER`],
    ['getVehicleInGroup', [], 'direct GET', `${fleet}/vehicles/with/drivers`],
    ['getManagerByGroupId', [5], 'direct GET', `${fleet}/group/5?fleetType=FLEET_MANAGER`],
    ['getVehicleByGroupId', [5], 'direct GET', `${fleet}/group/5?fleetType=VEHICLE`],
    ['getUnassignedManager', [5], 'direct GET', `${fleet}/participant/5`],
    ['getUnassignedVehicle', [], 'direct GET', `${fleet}/vehicle`],
    [
      'addParticipantInGroup',
      [[4, 2], 5, 'FLEET_MANAGER'],
      'direct POST',
      `${fleet}/group/5?fleetType=FLEET_MANAGER`,
      [4, 2],
    ],
    ['addParticipantInGroup', [[], 5, 'VEHICLE'], 'direct POST', `${fleet}/group/5?fleetType=VEHICLE`, []],
    [
      'moveUserToAnotherGroup',
      [{ fromGroupId: 5, toGroupId: 6, fleetManagerId: 7 }],
      'direct POST',
      `${fleet}/group/move-fleetmanager`,
      { fromGroupId: 5, toGroupId: 6, fleetManagerId: 7 },
    ],
    [
      'moveVehicleToAnotherGroup',
      [5, 6, 8],
      'gateway POST',
      mapping,
      { actionType: 'MOVE', vehicleIds: [8], groupId: 5, newGroupId: 6 },
    ],
    ['removeUser', [5, 7], 'direct POST', `${fleet}/group/remove-fleetmanager/5/7`, {}],
    ['removeVehicle', [5, 8], 'gateway POST', mapping, { actionType: 'REMOVE', vehicleIds: [8], groupId: 5 }],
    ['nameAlreadyExistsService', [texts], 'gateway POST', `${fleet}/group-validate`, texts],
    ['nameAlreadyExistsService', [texts, null], 'gateway POST', `${fleet}/group-validate`, texts],
    ['nameAlreadyExistsService', [texts, 0], 'gateway POST', `${fleet}/group-validate/0`, texts],
  ]);
});
