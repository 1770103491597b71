import { Service } from '@angular/core';
import { tap } from 'rxjs';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidByData } from './core/request/answer';
import type {
  FastagBillDetails,
  FastagBiller,
  FastagDocument,
  FastagPayment,
  FastagPaymentBegun,
  FastagPaymentStatus,
  FastagTransaction,
  FastagVehicle,
  FastagVehicleClass,
  FastagVehicleDocuments,
} from './records/fastag.records';
import { onSessionEnd } from './core/session/session';
import type { Id } from './records/records';
import { isLocalReply, type SuccessReply } from './records/replies';

/** Vehicles with a tag of any bank, their documents and recharges. */
@Service()
@Guarded('fastag-vehicle-service.service')
export class FastagVehicleServiceService extends ApiService {
  /** A tag may get another id with its new bank. Under the former one its former bank's bill is still to be had. */
  private readonly nextIds = new Map<string, Id>();

  constructor() {
    super();
    onSessionEnd(() => this.nextIds.clear());
  }

  getFasTagVehicleListService() {
    return this.get<SuccessReply<FastagVehicle[]>>(CONSTANTS.FASTAG_VEHICLE_LIST).pipe(saidByData());
  }

  getFasTagVehicleDetailsService(vehicleId: Id) {
    return this.get<SuccessReply<FastagVehicle>>(CONSTANTS.FASTAG_VEHICLE_DETAILS + enc(vehicleId));
  }

  /** Ten at a time, from page 0. */
  getFasTagTransactionsService(vehicleId: Id, page: number) {
    return this.get<
      SuccessReply<{ vehicleTransactionsList?: FastagTransaction[]; pageData?: { totalPages?: number } } | null>
    >(`${CONSTANTS.FASTAG_TRANSACTIONS}${enc(vehicleId)}&${query({ page, size: 10 })}`).pipe(saidByData());
  }

  /** Only who has a prepaid card can recharge a tag. */
  checkPrepaidCardService() {
    return this.get<SuccessReply<boolean>>(CONSTANTS.CHECK_PREPAID_CARD);
  }

  getFasTagRechargeDetailsService(vehicleId: Id) {
    const id = this.presentId(vehicleId);
    return this.get<SuccessReply<FastagBillDetails>>(CONSTANTS.FASTAG_RECHARGE_DETAILS + enc(id)).pipe(
      saidByData(),
      tap(({ data }) => this.learnId(id, data)),
    );
  }

  getFasTagDocsService(vehicleId: Id) {
    return this.get<SuccessReply<FastagVehicleDocuments>>(CONSTANTS.FASTAG_VEHICLE_DOCS + enc(vehicleId));
  }

  getVehicleClassService() {
    return this.get<SuccessReply<FastagVehicleClass[]>>(CONSTANTS.FASTAG_VEHICLE_CLASS);
  }

  getFasTagProvidersListService() {
    return this.get<SuccessReply<FastagBiller[]>>(CONSTANTS.FASTAG_PROVIDERS_LIST).pipe(saidByData());
  }

  /** `vehicleId`: the `id` of the vehicle's class. */
  fasTagAddVehicleService(vehicle: { vrn: string; vehicleId: Id; billerId: Id; isCommercial: boolean }) {
    const { vrn, vehicleId, billerId, isCommercial } = vehicle;
    return this.send<SuccessReply>('post', CONSTANTS.FASTAG_ADD_VEHICLE, { vrn, vehicleId, billerId, isCommercial });
  }

  /** The document belongs to no vehicle until `uploadVehicleDocsService` names it. */
  uploadPreviewDocsService({ type, file }: { type: 'RCBOOK' | 'VEHICLEIMAGE'; file: File }) {
    return this.upload<SuccessReply<FastagDocument>>(CONSTANTS.FASTAG_PREVIEW_DOCS + type, { file });
  }

  uploadVehicleDocsService(ids: { vehicleId: Id; rcDocId?: Id; vehicleFrontDocId?: Id; vehicleBackDocId?: Id }) {
    return this.send<SuccessReply>('post', CONSTANTS.FASTAG_VEHICLE_DOCS_UPLOAD, ids);
  }

  deleteVehicleService(vehicleId: Id) {
    return this.send<SuccessReply>('put', CONSTANTS.FASTAG_DELETE_VEHICLE + enc(vehicleId));
  }

  /** Gives the bill details under the new issuer. */
  changeFasTagService({ vehicleId, billerId }: { vehicleId: Id; billerId: Id }) {
    const id = this.presentId(vehicleId);
    return this.send<SuccessReply<FastagBillDetails>>(
      'put',
      `${CONSTANTS.FASTAG_CHANGE_FASTAG}${enc(id)}/${enc(billerId)}`,
    ).pipe(tap((reply) => !isLocalReply(reply) && this.learnId(id, reply.data)));
  }

  /** What the bank's page is opened with. */
  makePaymentApiService({ vehicleId, validationId, validationDate, validationUntil, ...payment }: FastagPayment) {
    return this.send<SuccessReply<FastagPaymentBegun | null>>('post', CONSTANTS.MAKE_PAYMENT_API + enc(vehicleId), {
      ...payment,
      validationid: validationId,
      validation_date: validationDate,
      validation_until: validationUntil,
    });
  }

  getFasTagResponseService(bbpsTransId: string) {
    return this.send<SuccessReply<FastagPaymentStatus | null>>('post', CONSTANTS.RESPONSE_API, { bbpsTransId });
  }

  /** Under which id the vehicle is kept by now. */
  presentId(vehicleId: Id): Id {
    const next = this.nextIds.get(String(vehicleId));
    return next === undefined ? vehicleId : this.presentId(next);
  }

  private learnId(asked: Id, bill?: FastagBillDetails | null): void {
    const present = bill?.vehicleId;
    if (!present || String(present) === String(asked)) return;
    this.nextIds.delete(String(present)); // it may have come back to its first bank
    this.nextIds.set(String(asked), present);
  }

  /** Saves a document from its address, and tells the user how it went. */
  async downloadFileAndStore(address: string, fileName: string): Promise<void> {
    await this.commonService.saveAddress(address, fileName);
  }
}
