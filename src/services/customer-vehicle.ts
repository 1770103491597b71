import type { CustomerVehicleRequest, Id } from './records/records';

/** The documents that are kept of a customer's vehicle, in the order in which they are offered. */
export const VEHICLE_DOCUMENTS = [
  {
    text: 'Registration book',
    value: 'Registration book',
    type: 'CO_RCBOOK',
    id: 'rcDocId',
    name: 'rcDocName',
  },
  {
    text: 'Additional document',
    value: 'Additional document',
    type: 'CO_ADDITIONALDOC',
    id: 'additionalDocId',
    name: 'additionalDocName',
  },
  {
    text: 'Vehicle front picture',
    value: 'Vehicle front picture',
    type: 'CO_VEHICLEIMG',
    id: 'frontImgDocId',
    name: 'frontImgDocName',
  },
  {
    text: 'Vehicle side picture',
    value: 'Vehicle back picture',
    type: 'CO_VEHICLEIMG',
    id: 'rearImgDocId',
    name: 'rearImgDocName',
  },
  {
    text: 'FASTag',
    value: 'FASTag',
    type: 'CO_FASTAGDOC',
    id: 'fastagImgDocId',
    name: 'fastagImgDocName',
  },
] as const;

export type VehicleDocument = (typeof VEHICLE_DOCUMENTS)[number];

/** A vehicle without a registration is known by this number. */
export const placeholderNumber = (chassisNumber: string): string => `XXXX${chassisNumber.slice(-6)}`;

/** What a vehicle is called: without a registration, by its chassis number. */
export const plateText = (vehicleNumber?: string | null, chassisNumber?: string | null): string =>
  ((!vehicleNumber || vehicleNumber.startsWith('XXXX')) && chassisNumber) || (vehicleNumber ?? '');

/** The body that saves a customer's vehicle with one of its documents. */
export function customerVehicleRequest(
  vehicle: Omit<CustomerVehicleRequest, VehicleDocument['id']>,
  document: VehicleDocument | undefined,
  docId: Id | undefined,
): CustomerVehicleRequest {
  const { vehicleNumber, chasisNumber } = vehicle;
  const idOf = (slot: VehicleDocument['id']): Id | null => (document?.id === slot ? (docId ?? null) : null);
  return {
    customerId: vehicle.customerId,
    vehicleId: vehicle.vehicleId,
    vehicleNumber: vehicleNumber || (chasisNumber ? placeholderNumber(chasisNumber) : undefined),
    tagClassId: vehicle.tagClassId,
    engineNumber: vehicle.engineNumber,
    chasisNumber,
    isCommercial: vehicle.isCommercial,
    rcDocId: idOf('rcDocId'),
    frontImgDocId: idOf('frontImgDocId'),
    rearImgDocId: idOf('rearImgDocId'),
    additionalDocId: idOf('additionalDocId'),
    fastagImgDocId: idOf('fastagImgDocId'),
    tagSequenceNumber: vehicle.tagSequenceNumber,
    ulipVehicleVerificationResponse: vehicle.ulipVehicleVerificationResponse,
  };
}
