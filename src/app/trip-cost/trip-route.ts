import type { RoutePoint, TripAddress, TripEstimate, TripPlaza, TripRecord } from '../../services/records/trip.records';

/** Latitude, longitude. */
export type Place = [number, number];

export interface MapPlaza {
  at: Place;
  name: string;
  city?: string;
  state?: string;
  fare?: number | string;
}

/** What a map shows of a trip; the first place is its start. */
export interface TripRoute {
  places: { at: Place; name: string }[];
  planned: Place[];
  driven: Place[];
  plazas: MapPlaza[];
}

/** What stands beside a trip's map. */
export const ROUTE_TABS = [
  { name: 'details', label: 'Details' },
  { name: 'tolls', label: 'Toll on Route' },
] as const;

type Coordinate = string | number | undefined;

/** Nothing where a coordinate is missing: the map cannot draw that. */
function placeAt(lat: Coordinate, lng: Coordinate): Place | undefined {
  const place: Place = [parseFloat(String(lat)), parseFloat(String(lng))];
  return place.some(Number.isNaN) ? undefined : place;
}

const line = (points?: RoutePoint[] | null): Place[] => (points ?? []).flatMap(({ x, y }) => located(y, x, (at) => at));

function located<T>(lat: Coordinate, lng: Coordinate, make: (at: Place) => T): T[] {
  const at = placeAt(lat, lng);
  return at ? [make(at)] : [];
}

const planned = (plazas?: TripPlaza[]): MapPlaza[] =>
  (plazas ?? []).flatMap(({ plazaLatitude, plazaLongitude, plazaName: name, fareAmount: fare, city, state }) =>
    located(plazaLatitude, plazaLongitude, (at) => ({ at, name, city, state, fare })),
  );

export const plannedRoute = (places: TripAddress[], estimate?: Partial<TripEstimate> | null): TripRoute => ({
  places: places.flatMap(({ lat, lng, place: name }) => located(lat, lng, (at) => ({ at, name }))),
  planned: line(estimate?.route),
  driven: [],
  plazas: planned(estimate?.plazaDetail),
});

export const placesOf = ({ sourceAddress, tripStopPoints, destinationAddress }: TripRecord): TripAddress[] =>
  [sourceAddress, ...(tripStopPoints ?? []), destinationAddress].filter((place) => !!place);

/** With what was met on the road: those plazas stand above the planned ones. */
export function drivenRoute(trip: TripRecord): TripRoute {
  const route = plannedRoute(placesOf(trip), trip.tripEstimationData);
  const passed = (trip.tripActualExpenseData?.tripActualExpenseData ?? []).flatMap((plaza) =>
    located(plaza.plazaLatitude, plaza.plazaLongitude, (at): MapPlaza => {
      const known = plazaNear(at, route.plazas);
      const { tollPlazaName: name, actualFare: fare, city = known?.city } = plaza;
      return { at, name, fare, city, state: known?.state };
    }),
  );
  return { ...route, driven: line(trip.tripActualExpenseData?.route), plazas: [...route.plazas, ...passed] };
}

/** Cells of 0.01 degree, about a kilometre wide. */
const cell = (place: Place): string => place.map((degrees) => degrees.toFixed(2)).join();

/** The plaza in the cell of a tap; of several the last. */
export const plazaNear = (at: Place, plazas: MapPlaza[]): MapPlaza | undefined =>
  plazas.filter((plaza) => cell(plaza.at) === cell(at)).at(-1);
