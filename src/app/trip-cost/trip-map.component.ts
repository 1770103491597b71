/*
 * Draws a trip's route, toll plazas and places on a Leaflet map. An effect on the route imports
 * Leaflet; once its signal is set, a render effect opens the map and draws, and later routes
 * replace the drawing on that same map. A tap on or near a plaza stores it in a signal and opens
 * the tray, whose name is shared with the page through the `tray` model.
 */
import {
  afterRenderEffect,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  input,
  model,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { locationSharp } from 'ionicons/icons';
import type * as Leaflet from 'leaflet';
import { environment } from '../../environments/environment';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';
import { toll } from '../../ui/vehicles/toll-icon';
import { TrayComponent } from '../../ui/page/tray.component';
import { type MapPlaza, plazaNear, type TripRoute } from './trip-route';
import { plainMoney } from '../../services/core/text/amounts';

const { host, accessToken, credit } = environment.mapProvider;
/**
 * Leaflet fills in the parts in braces for each tile.
 */
const TILES = `${host}/styles/v1/mapbox/streets-v11/tiles/512/{z}/{x}/{y}{r}?access_token=${accessToken}`;
const ZOOM = 10;

/** Draws a trip; a tap on a toll plaza tells its fare. What draws it is heavy, and comes after the page's text. */
@Component({
  selector: 'app-trip-map',
  imports: [PairsComponent, TrayComponent],
  encapsulation: ViewEncapsulation.None, // the map makes its own elements
  styleUrl: './trip-map.component.scss',
  template: `
    <div #canvas class="canvas">
      @if (lost()) {
        <p>The map could not be loaded.</p>
      }
    </div>
    <app-tray name="toll" [heading]="plaza()?.name ?? ''" [(open)]="tray">
      <app-pairs [pairs]="details()" />
    </app-tray>
  `,
})
export class TripMapComponent<Name extends string> {
  private readonly canvas = viewChild.required<ElementRef<HTMLElement>>('canvas');
  readonly route = input.required<TripRoute>();
  /** The page's signal for its open tray. */
  readonly tray = model.required<Name | 'toll' | ''>();
  /**
   * The plaza tapped last. It is not cleared when the tray closes.
   */
  protected readonly plaza = signal<MapPlaza | undefined>(undefined);
  /**
   * Until a plaza is tapped the values are empty. Details need a city: a state alone gives none,
   * and a city without a state stands without a comma.
   */
  protected readonly details = computed((): Pair[] => {
    const { fare, city, state } = this.plaza() ?? {};
    return [
      { label: 'Toll Fare', value: plainMoney(fare), hue: 'var(--green)' },
      { label: 'Toll Details', value: city && [city, state].filter(Boolean).join(', ') },
    ];
  });
  protected readonly lost = signal(false);
  /**
   * Empty before the import and also after a failed one; `lost` tells the two apart.
   */
  private readonly leaflet = signal<typeof Leaflet | undefined>(undefined);
  private map?: Leaflet.Map;
  private drawing?: Leaflet.LayerGroup;

  constructor() {
    addIcons({ locationSharp, toll });
    effect(() => {
      this.route(); // the next one asks again for a script that was lost on the way
      // Read untracked, so that only a new route runs this effect and not the arrival of the
      // script.
      if (!untracked(this.leaflet)) void this.fetch();
    });
    // Waits for rendering because Leaflet needs the canvas element in the page. It runs again when
    // either the script or the route changes.
    afterRenderEffect(() => {
      const leaflet = this.leaflet();
      if (leaflet) this.draw(leaflet, this.route());
    });
    inject(DestroyRef).onDestroy(() => this.map?.remove());
  }

  private async fetch(): Promise<void> {
    // A failed import becomes undefined instead of an unhandled rejection, and the template then
    // shows its message.
    const file = await import('leaflet/dist/leaflet-src.esm.js').catch(() => undefined);
    this.leaflet.set(file);
    this.lost.set(!file);
  }

  private draw(leaflet: typeof Leaflet, route: TripRoute): void {
    const [start] = route.places;
    // Without a place there is no point to centre on, and no map is opened.
    if (!start) return;
    const map = (this.map ??= this.open(leaflet));
    map.setView(start.at, ZOOM);
    // The layers of the route before go as one group; otherwise both routes would lie over each
    // other.
    this.drawing?.remove();
    // Plazas answer to a click and, when focused, to a key. The signs of places do neither.
    this.drawing = leaflet.layerGroup([
      leaflet.polyline(route.planned, { className: 'planned', weight: 3 }),
      leaflet.polyline(route.driven, { className: 'driven', weight: 1 }),
      ...route.plazas.map((plaza) =>
        leaflet
          .marker(plaza.at, { icon: leaflet.divIcon(icon('toll', 35)), title: plaza.name, alt: plaza.name })
          .on('click keypress', () => this.show(plaza)),
      ),
      ...route.places.map(({ at, name }) =>
        leaflet.marker(at, {
          icon: leaflet.divIcon(icon('location-sharp', 30)),
          title: name,
          interactive: false,
          keyboard: false,
        }),
      ),
    ]);
    this.drawing.addTo(map);
  }

  private open(leaflet: typeof Leaflet): Leaflet.Map {
    const element = this.canvas().nativeElement;
    // The attribution control exists only where there is a credit to show, hence the optional call
    // below.
    const map = leaflet.map(element, { scrollWheelZoom: false, attributionControl: !!credit });
    map.attributionControl?.setPrefix(false);
    if (accessToken)
      leaflet.tileLayer(TILES, { tileSize: 512, zoomOffset: -1, maxZoom: 20, attribution: credit }).addTo(map);
    // Over a map that nobody has touched, the wheel goes on scrolling the page.
    map.on('focus', () => map.scrollWheelZoom.enable());
    map.on('blur', () => map.scrollWheelZoom.disable());
    map.on('click', ({ latlng: { lat, lng } }) => {
      // Reads the route at the time of the tap, so this listener, added once, also serves routes
      // that come later.
      const near = plazaNear([lat, lng], this.route().plazas);
      if (near) this.show(near);
    });
    // Leaflet remembers the size of its element and has to be told when that changes. Removing the
    // map fires 'unload', which ends the watching.
    const resized = new ResizeObserver(() => map.invalidateSize());
    resized.observe(element);
    map.on('unload', () => resized.disconnect());
    return map;
  }

  private show(plaza: MapPlaza): void {
    this.plaza.set(plaza);
    this.tray.set('toll');
  }
}

/**
 * Given a size, Leaflet centres the sign on its point: one of 35 reaches 17.5 pixels to each side.
 */
function icon(name: string, size: number): Leaflet.DivIconOptions {
  const html = document.createElement('ion-icon');
  html.setAttribute('name', name);
  html.setAttribute('aria-hidden', 'true');
  return { html, className: `sign ${name}`, iconSize: [size, size] };
}
