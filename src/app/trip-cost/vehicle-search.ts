import { map, type Observable, tap } from 'rxjs';
import { isYes } from '../../services/core/request/answer';
import type { TripVehicle } from '../../services/records/trip.records';
import type { TripService } from '../../services/trip.service';
import type { Suggestion } from './suggest-field.component';

type Query = Parameters<TripService['getVehicleService']>[0];

/** Vehicles by a part of their number; those without a driver are faded. */
export const vehiclesLike = (trips: TripService, { vrn, ...window }: Query): Observable<Suggestion<TripVehicle>[]> =>
  trips.getVehicleService({ vrn: vrn.trim(), ...window }).pipe(
    tap((reply) => {
      if (!isYes(reply)) throw reply; // or a refusal would read as "no vehicle"
    }),
    map(({ data }) =>
      (data ?? []).filter(Boolean).map((value) => ({ value, text: value.vehicleNumber, faded: !value.driverAssigned })),
    ),
  );
