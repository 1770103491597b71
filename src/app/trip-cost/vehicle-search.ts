import { map, type Observable } from 'rxjs';
import type { TripVehicle } from '../../services/records/trip.records';
import type { TripService } from '../../services/trip.service';
import type { Suggestion } from './suggest-field.component';

type Query = Parameters<TripService['getVehicleService']>[0];

/** Vehicles by a part of their number; those without a driver are faded. */
export const vehiclesLike = (trips: TripService, { vrn, ...window }: Query): Observable<Suggestion<TripVehicle>[]> =>
  trips
    .getVehicleService({ vrn: vrn.trim(), ...window })
    .pipe(
      map(({ data }) =>
        (data ?? []).map((value) => ({ value, text: value.vehicleNumber, faded: !value.driverAssigned })),
      ),
    );
