import type { TagStatus } from '../../services/records/vehicle.records';

/** The statuses that the list can be asked for. Vehicles may have others, such as "Suspend". */
const TAG_STATUSES: readonly (readonly [name: string, code: TagStatus])[] = [
  ['Active', 'ACTIVE'],
  ['Low Balance', 'LOW_BALANCE'],
  ['KYC Pending', 'KYC_PENDING'],
  ['Tag allocation pending', 'TAG_ALLOCATION_PENDING'],
  ['BlackList', 'BLACKLIST'],
  ['HotList', 'HOTLIST'],
  ['Closed', 'CLOSED'],
  ['Exempt', 'EXEMPT'],
];

export const tagStatusList = TAG_STATUSES.map(([text, value]) => ({ value, text }));

export const getTagStatus = (name: string): TagStatus | undefined =>
  TAG_STATUSES.find(([known]) => known === name)?.[1];
export const getName = (code: TagStatus | ''): string | undefined =>
  TAG_STATUSES.find(([, known]) => known === code)?.[0];
