/*
 * Checks the body that saves a customer's vehicle: which slot a document id lands in, which number
 * the vehicle is sent under, and which fields survive serialization. The cases vary one shared
 * vehicle by copying it, so none of them affects another.
 */
import { customerVehicleRequest, VEHICLE_DOCUMENTS } from './customer-vehicle';

const vehicle = { customerId: 7, vehicleNumber: 'mh12ab4471', tagClassId: '4', chasisNumber: 'MAT4481234' };
/**
 * Looks the document up by its value, not by the text shown. An unknown value such as "" finds no
 * kind, so all five slots stay null even though an id is given.
 */
const documents = (value: string, docId?: number) => {
  const kind = VEHICLE_DOCUMENTS.find((one) => one.value === value);
  const { rcDocId, frontImgDocId, rearImgDocId, additionalDocId, fastagImgDocId } = customerVehicleRequest(
    vehicle,
    kind,
    docId,
  );
  // This order is the one the expected rows use; it differs from the order of VEHICLE_DOCUMENTS.
  return [rcDocId, frontImgDocId, rearImgDocId, additionalDocId, fastagImgDocId];
};

describe('customerVehicleRequest', () => {
  it.each([
    ['Registration book', [9, null, null, null, null]],
    ['Vehicle front picture', [null, 9, null, null, null]],
    ['Vehicle back picture', [null, null, 9, null, null]],
    ['Additional document', [null, null, null, 9, null]],
    ['FASTag', [null, null, null, null, 9]],
    ['', [null, null, null, null, null]],
  ])('files the document "%s" alone', (kind, ids) => {
    expect(documents(kind, 9)).toEqual(ids);
  });

  it.each([
    ['mh12ab4471', 'MAT4481234', 'mh12ab4471'],
    ['', 'MAT4481234', 'XXXX481234'],
    ['', 'MAT44', 'XXXXMAT44'],
    ['', '', undefined],
  ])('names a vehicle "%s" with the chassis "%s" %s', (vehicleNumber, chasisNumber, sent) => {
    const request = customerVehicleRequest({ ...vehicle, vehicleNumber, chasisNumber }, undefined, undefined);
    // A number that is given goes out unchanged. Otherwise XXXX precedes the last six signs of the
    // chassis number: "MAT4481234" gives "481234", and the shorter "MAT44" is used whole.
    expect(request.vehicleNumber).toBe(sent);
  });

  it('leaves out what is not known, but for the documents', () => {
    // The trip through JSON drops keys that are undefined but keeps null, so the document ids are
    // sent even when empty.
    const sent = JSON.parse(JSON.stringify(customerVehicleRequest(vehicle, undefined, undefined))) as object;
    const none = {
      rcDocId: null,
      frontImgDocId: null,
      rearImgDocId: null,
      additionalDocId: null,
      fastagImgDocId: null,
    };
    expect(sent).toEqual({ ...vehicle, ...none });
  });
});
