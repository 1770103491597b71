/*
 * Builds the requests for listing, planning, changing and reporting on trips. Reads mostly go out
 * through the inherited `get`, while calls with a body use `send`; values placed in an address
 * pass through `enc` or `query`, so reserved characters cannot break it. Creating and editing
 * share `tripSaveRequest`, which turns the form's fields into the body the backend takes. The
 * methods keep no state between calls.
 */
import { Service } from '@angular/core';
import { ApiService, enc, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import { saidBy, saidByAnswer } from './core/request/answer';
import { report, type ReportReply } from './core/request/report-runner';
import type { Id } from './records/records';
import type { StatusReply, SuccessReply } from './records/replies';
import type {
  CloneTripRequest,
  TripCounts,
  TripEstimate,
  TripPage,
  TripRecord,
  TripReportQuery,
  TripSaveInput,
  TripStatus,
  TripVehicle,
} from './records/trip.records';

/** Trips: their lists, one trip, planning with toll estimates, and reports. */
@Service()
@Guarded('trip.service')
export class TripService extends ApiService {
  getTripCountService() {
    return this.get<SuccessReply<TripCounts>>(CONSTANTS.GET_TRIP_COUNT);
  }

  /** Fifteen at a time, of one vehicle or of all. */
  getTripsService({ tripStatus, vrn }: { tripStatus: TripStatus; vrn?: string }, page: number) {
    // The vehicle part is either empty or a full `vrn=...`, and the ampersand after it is fixed.
    // `MH12&A` on page 2 gives `vrn=MH12%26A&tripStatus=PENDING&page=2&size=15`. The page number
    // is sent as given, 0 included.
    const ofVehicle = vrn ? query({ vrn }) : '';
    return this.get<SuccessReply<TripPage | null>>(
      `${CONSTANTS.GET_FILTER_TRIP}${ofVehicle}&${query({ tripStatus, page, size: 15 })}`,
    );
  }

  getTripByIdService(id: number) {
    return this.get<SuccessReply<TripRecord>>(CONSTANTS.GET_TRIP_BY_ID + enc(id));
  }

  // Planning

  /** The vehicles whose number contains the text; with a window, those that are free then. */
  getVehicleService({ vrn, startDate, endDate }: { vrn: string; startDate?: string; endDate?: string }) {
    // The start date decides alone: without it an end date is dropped and the search covers
    // vehicles whatever their trips.
    const window = startDate ? { startDate, endDate } : {};
    return this.get<SuccessReply<TripVehicle[]>>(CONSTANTS.GET_VEHICLE + query({ vrn, ...window }));
  }

  /**
   * The trip's id goes into the path and the window into the query, under the longer names the
   * backend reads.
   */
  checkDateService({ id, startDate, endDate, vehicleId }: TripWindow) {
    const window = { plannedTripStartTime: startDate, plannedTripEndTime: endDate, vehicleId };
    return this.get<SuccessReply<{ dateAvailable?: boolean; message?: string } | null>>(
      `${CONSTANTS.VALIDATE_DATE}${enc(id)}?${query(window)}`,
    );
  }

  /**
   * The number is part of the path here, so a slash in it must be escaped: `MH1/2` is sent as
   * `MH1%2F2`.
   */
  getVehicleBalance({ vrn }: { vrn: string }) {
    return this.get<SuccessReply>(CONSTANTS.GET_VEHICLE_CHECK_BALANCE + enc(vrn));
  }

  /** Places as [latitude, longitude], in travel order. */
  getTripRoutesService(coordinates: (string | number)[][], vehicleClass?: Id) {
    return this.send<SuccessReply<TripEstimate>>('post', CONSTANTS.ESTIMATE_TRIP, { vehicleClass, coordinates });
  }

  createTripService(trip: TripSaveInput) {
    return this.send<SuccessReply>('post', CONSTANTS.CREATE_TRIP, tripSaveRequest(trip));
  }

  /**
   * `tripId` goes into the address alone. The default replaces only undefined, so a trip that
   * comes without an id is sent to an address ending in 0.
   */
  editTripService({ tripId = 0, ...trip }: TripSaveInput) {
    return this.send<SuccessReply>('put', CONSTANTS.EDIT_TRIP + enc(tripId), tripSaveRequest(trip));
  }

  /**
   * Unlike a created or edited trip, the clone's data is sent unchanged; `id` names the trip to
   * copy from.
   */
  createCloneTripService(trip: CloneTripRequest, id: number) {
    return this.send<SuccessReply>('post', CONSTANTS.CREATE_CLONE_TRIP + enc(id), trip);
  }

  /** Cancels a pending trip. */
  deleteTripService(id: number) {
    return this.send<SuccessReply>('patch', CONSTANTS.DELETE_TRIP + enc(id)).pipe(saidByAnswer());
  }

  /** Ends an active trip. */
  deleteActiveTripService(id: number) {
    return this.get<SuccessReply>(CONSTANTS.DELETE_ACTIVE_TRIPS + enc(id));
  }

  // Reports

  /** Which filters the report of all trips takes. */
  getTripReportService() {
    return this.get<StatusReply & { filters?: { filtertype: string }[] }>(CONSTANTS.TRIP_REPORT_API);
  }

  /**
   * Each filter is spread in only when its value is truthy, so an empty field leaves no key
   * behind. The end date travels with the start date and is ignored without one. Status `ACTIVE`
   * and code `LR 1` give `trip_status: ['ACTIVE']` and `'trip.lr_code': ['LR 1']`, which `report`
   * places under `filterparams`.
   */
  runReportService({ reportStartDate, reportEndDate, status, lrCode, userId, roleId }: TripReportQuery) {
    return this.send<ReportReply>(
      'post',
      CONSTANTS.RUN_A_REPORT_API,
      report({
        name: 'tripreport',
        params: { user_id: userId, role_id: roleId },
        filters: {
          ...(reportStartDate && { planned_start_date: [reportStartDate, reportEndDate] }),
          ...(status && { trip_status: [status] }),
          ...(lrCode && { 'trip.lr_code': [lrCode] }),
        },
        format: 'CSV',
      }),
    );
  }

  /** The address of one trip's report is the reply's `message`. */
  downloadReport(id: number) {
    // The predicate ties the answer to a non-empty `message`, because without an address there is
    // nothing to download.
    return this.get<SuccessReply>(CONSTANTS.DOWNLOAD_REPORT + enc(id)).pipe(saidBy(({ message }) => !!message));
  }
}

/**
 * Both dates carry a time, as in `2024-03-07 10:00:00`, and are passed on without conversion.
 */
interface TripWindow {
  id: number;
  startDate: string;
  endDate: string;
  vehicleId?: Id;
}

/**
 * Copies field by field, so anything else on the form, such as `tripId`, stays out of the body.
 * The amount becomes a list with one expense whose id is fixed at 1. A missing `isLowBalance`
 * gives an undefined `lowBalance`, which JSON leaves out. A new form field reaches the backend
 * only once it is added here.
 */
const tripSaveRequest = (trip: TripSaveInput) => ({
  sourceCityAddress: trip.sourceObj,
  destinationCityAddress: trip.destObj,
  expenseDetail: [{ amount: trip.amount, id: 1 }],
  plannedTripEndTime: trip.plannedTripEndTime,
  plannedTripStartTime: trip.plannedTripStartTime,
  tripDesc: trip.tripDesc,
  tripName: trip.tripName,
  vehicleId: trip.vehicleId,
  lrCode: trip.lrCode,
  lowBalance: trip.isLowBalance,
  stopPointAddress: trip.stopPoints,
  tripEstimationData: {
    totalFareAmount: trip.totalFareAmount,
    plazaDetail: trip.plazaDetails,
    route: trip.route,
  },
});
