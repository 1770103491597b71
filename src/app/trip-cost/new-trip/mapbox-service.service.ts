/*
 * Looks up places by text through the Mapbox geocoding service and turns what it finds into trip
 * addresses. `search_word` gives the features as they come, and `placeOf` maps one of them, so a
 * caller chains the two.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { environment } from '../../../environments/environment';
import { enc } from '../../../services/api.service';
import type { TripAddress } from '../../../services/records/trip.records';

export interface PlaceFeature {
  place_name: string;
  text: string;
  place_type: string[];
  /** Enclosing areas, innermost first. */
  context?: { text: string }[];
  geometry: { coordinates: [lng: number, lat: number] };
}

/** Finds towns and villages in India. */
@Service()
export class MapboxServiceService {
  private readonly http = inject(HttpClient);

  search_word(term: string): Observable<PlaceFeature[]> {
    const { host, accessToken } = environment.mapProvider;
    const address = `${host}/geocoding/v5/mapbox.places/${enc(term.toLowerCase())}.json`;
    return this.http
      .get<{ features: PlaceFeature[] }>(
        `${address}?country=in&types=place%2Clocality&access_token=${enc(accessToken)}`,
      )
      .pipe(map(({ features }) => features));
  }
}

export function placeOf({ place_name, text, place_type, context = [], geometry }: PlaceFeature): TripAddress {
  // The pair comes longitude first.
  const [lng, lat] = geometry.coordinates;
  const areas = context.map((area) => area.text);
  const inner = { place: 0, locality: 1 }[place_type[0]];
  // A place takes city, state and country from its areas as they stand. A locality skips the
  // innermost: areas A, B, C, D give city B, state C, country D. Other types keep only their own
  // text as city.
  const [city, state, country] = inner === undefined ? [text] : areas.slice(inner);
  return { place: place_name, lat: String(lat), lng: String(lng), city, state, country };
}
