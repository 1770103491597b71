import { Service } from '@angular/core';
import { enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidBy } from './core/request/answer';
import type { ReportReply, ReportRequest } from './core/request/report-runner';
import { sessionStore } from './core/session/session-store';
import { CsvReportService } from './csv-report.service';
import type { ViewedDocument } from './records/onboarding.records';
import type { CustomerVehicleRequest, Id, VirtualAccount } from './records/records';
import type { StatusReply, SuccessReply } from './records/replies';
import type {
  FleetVehicleRow,
  LowBalance,
  TagStatus,
  TagVehicleQuery,
  TagVehicleRow,
  VehicleAddRequest,
  VehicleStatusCount,
  VehicleDocumentIds,
  VehicleDocumentSet,
  VehicleRegistryRecord,
  VehicleVerification,
} from './records/vehicle.records';

@Service()
@Guarded('vehicle.service')
export class VehicleService extends CsvReportService {
  // Lists and lookups

  /** Ten at a time; a shorter page is the last. */
  getVehicleList({ tagStatus, vehicleNumber, pageNo = 0 }: TagVehicleQuery = {}) {
    const filter = { tagStatus: tagStatus || 'ALL', vehicleNumber: vehicleNumber || undefined };
    return this.get<StatusReply<TagVehicleRow[]>>(
      CONSTANTS.VEHICLE_BY_TAG_STATUS + query({ ...filter, page: pageNo, size: 10 }),
    );
  }

  getVehicleWiseList({ vehicleNumber }: { vehicleNumber: string }) {
    return this.get<StatusReply<TagVehicleRow[]>>(
      CONSTANTS.VEHICLE_BY_TAG_STATUS + query({ tagStatus: 'ALL', vehicleNumber, page: 0, size: 1000 }),
    );
  }

  getFleetVehicleList({ page = 0, vehicleNo }: { page?: number; vehicleNo?: string } = {}) {
    return this.get<SuccessReply<{ fleetVehicleResponse: FleetVehicleRow[] }>>(
      CONSTANTS.FETCH_VEHICLE_LIST + query({ page, size: 10, vehicleNo: vehicleNo || undefined }),
    );
  }

  getStatusService(vrn: string) {
    return this.get<StatusReply<{ tag_status?: string; tag_id?: string } | null>>(
      CONSTANTS.VEHICLE_TAG_STATUS_FOR_ISSUER + enc(vrn),
    );
  }

  vehicleCount() {
    return this.send<StatusReply<VehicleStatusCount[]>>('get', this.legacy('VEHICLE_STATUS_COUNT'));
  }

  /** The customer's vehicles with an active tag; their registration numbers are the keys. */
  activeVehicle() {
    return this.send<StatusReply<Record<string, unknown>>>('post', this.legacy('ACTIVE_VEHICLE_API'), {});
  }

  /** Class codes with their descriptions. */
  vehicleClass() {
    return this.send<StatusReply<Record<string, string>>>('post', this.legacy('VEHICLE_CLASS_API'), {});
  }

  // Changes of a vehicle's status

  /** Suspends an active tag, and takes any other back into use. */
  suspendVehicle({ tag_id, tag_status }: { tag_id: string; tag_status: string }) {
    const path = this.legacy(tag_status === 'Active' ? 'VEHICLE_SUSPEND_API' : 'VEHICLE_UNSUSPEND_API');
    return this.http.post<StatusReply>(path + enc(tag_id), {});
  }

  suspendUnsuspendVehicle({ tag_id, action }: { tag_id: string; action: 'SUSPEND' | 'UNSUSPEND' }) {
    return this.http.post<SuccessReply>(
      `${CONSTANTS.SUSPEND_UNSUSPEND_VEHICLE}${enc(tag_id)}?${query({ action })}`,
      {},
    );
  }

  changeStatus(vehicleId: Id, status: 'ACTIVE' | 'SUSPENDED') {
    return this.send<SuccessReply>(
      'post',
      `${CONSTANTS.CHANGE_STATUS}${enc(vehicleId)}&${query({ customerVehicleStatus: status })}`,
    );
  }

  /** `billerId`: the `billerIinNumber` of the new issuer. */
  changeFastag(vehicleId: Id, billerId: Id) {
    return this.send<SuccessReply>('post', `${CONSTANTS.CHANGE_FASTAG}${enc(vehicleId)}&${query({ billerId })}`, {});
  }

  delVehicle(vrn: string) {
    return this.send<StatusReply>('post', this.legacy('DEL_VEHICLE_API'), { vehicle_num: vrn });
  }

  // Adding a vehicle

  vehicleVerification(request: VehicleVerification) {
    return this.send<SuccessReply<VehicleRegistryRecord>>('post', CONSTANTS.VEHICLE_VERIFICATION, request);
  }

  /** The first document goes up under the reply's `docKey`. */
  confirmAddVehicle(request: VehicleAddRequest) {
    return this.send<SuccessReply<{ docKey?: string }>>('post', CONSTANTS.CONFIRM_ADD_VEHICLE, request);
  }

  confirmAddVehicleReseller(request: CustomerVehicleRequest) {
    return this.send<SuccessReply>('post', CONSTANTS.CONFIRM_ADD_VEHICLE_RESELLER, request);
  }

  // Documents

  /** Document keys with their labels. */
  getVehicleDocList() {
    return this.send<StatusReply<Record<string, string>>>('get', this.legacy('VEHICLE_DOC_TYPE_API'));
  }

  /** Likewise for disputes. */
  getDisputeDocList() {
    return this.send<StatusReply<Record<string, string>>>('get', this.legacy('DISPUTE_DOC_TYPE_API'));
  }

  uploadVehicleDoc({ file, vrn, docKey }: { file: File; vrn: string; docKey: string }) {
    return this.upload<StatusReply>(`${this.legacy('VEHICLE_DOC_UPLOAD_API')}${enc(vrn)}/${enc(docKey)}`, {
      file,
      customer_id: this.getLocalUserId() ?? '',
      vrn,
      doc_type: docKey,
    });
  }

  /** The path of each kind of document; "NA" where it is missing. */
  attachment(vrn: string) {
    return this.send<StatusReply<Record<string, string>>>(
      'get',
      this.legacy('VEHICLE_ATTACHMENT_LISTS_API') + enc(vrn),
    );
  }

  viewDocument(documentId: Id) {
    return this.send<SuccessReply<ViewedDocument>>('post', CONSTANTS.VIEW_DOCUMENT_API + enc(documentId), {});
  }

  getSpecificDataOfNonViva(vehicleId: Id) {
    return this.get<SuccessReply<VehicleDocumentSet>>(CONSTANTS.VEHICLE_FOR_NONVIVA + enc(vehicleId));
  }

  /** Saves all four ids: one that is left out is lost. */
  addVehicleForNonVIVA(ids: VehicleDocumentIds) {
    return this.send<SuccessReply>('post', CONSTANTS.ADD_VEHICLE_FOR_NONVIVA, ids);
  }

  deleteNonVivaDoc(vehicleId: Id, docId: Id) {
    return this.send<SuccessReply>(
      'DELETE',
      `${CONSTANTS.DELETE_NONVIVA_DOC}${enc(vehicleId)}&${query({ documentId: docId })}`,
    );
  }

  // Low-balance thresholds

  setLowBalanceService(vrn: string, balance: string | number) {
    return this.send<SuccessReply>('post', CONSTANTS.SET_LOW_BALANCE_LIMIT, { vehicleNumber: vrn, balance });
  }

  getLowBalanceService(vrn: string) {
    return this.get<SuccessReply<LowBalance>>(CONSTANTS.GET_LOW_BALANCE_LIMIT + enc(vrn));
  }

  /** The file to fill in for `bulkUpload`: its text is the reply's `message`, which `downloadCsvReport` saves. */
  downloadVehicleList() {
    return this.get<SuccessReply>(CONSTANTS.DOWNLOAD_VEHICLE_THRESHOLD).pipe(saidBy(({ message }) => !!message));
  }

  bulkUpload({ file }: { file: File }) {
    return this.upload<SuccessReply>(CONSTANTS.UPLOAD_VEHICLE_THRESHOLD, { file });
  }

  // The driver's home, and balances

  /** The vehicle of the signed-in driver, or a `message` why there is none. */
  getVehicleNumber() {
    const driver = sessionStore.get('prepaidCardUserId') ?? '';
    return this.get<SuccessReply<{ vehicleNumber?: string; message?: string } | null>>(
      CONSTANTS.GET_VEHICLE_NUMBER + enc(driver),
    );
  }

  getVehicleClass(vrn: string) {
    return this.get<StatusReply<TagVehicleRow[] | null>>(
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

  // Reports and files

  getVehicleThresholdReport(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.RUN_A_REPORT_API, request);
  }

  downloadConsolidationService(request: ReportRequest) {
    return this.send<ReportReply>('post', CONSTANTS.RUN_A_REPORT_API, request);
  }

  downloadList(tagStatus?: TagStatus | '') {
    return this.get<ReportReply>(
      CONSTANTS.VEHICLE_BY_TAG_STATUS + query({ tagStatus: tagStatus || 'ALL', format: 'csv' }),
    );
  }

  /** Lets the server make the challan's PDF; the reply, which names it, is for `downloadPdf`. */
  generatePdf({ vrn }: { vrn: string }) {
    return this.send<StatusReply<string>>('get', `${this.legacy('VEHICLE_GENERATE_CHALLAN_PDF_API')}/${enc(vrn)}`);
  }

  downloadPdf({ data: name }: Pick<StatusReply<string>, 'data'>) {
    const path = enc(name).replaceAll('.', '%2E'); // the server wants its dots encoded too
    return this.getFile(`${this.legacy('VEHICLE_DOWNLOAD_CHALLAN_PDF_API')}/${path}/`);
  }

  async downloadCsvReport(reply: SuccessReply, fileName: string): Promise<void> {
    await this.commonService.showLoader();
    await this.commonService.saveCsv({ ...reply, respData: reply.message }, fileName);
  }
}
