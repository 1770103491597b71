import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward, speedometerOutline } from 'ionicons/icons';
import { Guarded } from '../../services/core/faults';
import { ChipsComponent } from '../lists/chips.component';
import type { Chip } from '../lists/filter-state';
import { ListFrameComponent } from '../lists/list-frame.component';
import type { PagedList } from '../lists/paged-list';
import type { Pair } from '../page/pairs.component';
import { SearchBoxComponent } from '../lists/search-box.component';
import { TrayComponent } from '../page/tray.component';
import { ThresholdFormComponent } from './threshold-form.component';
import {
  type ListedVehicle,
  type VehicleAction,
  VehicleCardComponent,
  type VehicleNote,
} from './vehicle-card.component';
import { VehicleDesk } from './vehicle-desk';

/** Vehicles to search and to open. Buttons beside the search and the page's own trays go between the tags. */
@Component({
  selector: 'app-vehicle-list',
  imports: [
    ChipsComponent,
    IonIcon,
    ListFrameComponent,
    RouterLink,
    SearchBoxComponent,
    ThresholdFormComponent,
    TrayComponent,
    VehicleCardComponent,
  ],
  host: { class: 'page two' },
  styleUrl: './vehicle-list.component.scss',
  template: `
    <div class="side">
      <section class="panel">
        @if (path(); as path) {
          <a class="bulk" [routerLink]="path + '/bulk-threshold'">
            <ion-icon name="speedometer-outline" aria-hidden="true" />
            <span>
              <strong>Bulk Low Balance Threshold</strong>
              <small>Allocate limit to your vehicle in bulk.</small>
            </span>
            <ion-icon name="chevron-forward" aria-hidden="true" />
          </a>
        }
        <div class="find">
          <app-search-box
            [label]="label()"
            tooShort="Enter first 4 characters of vehicle number, Eg: MH02."
            [least]="4"
            [hintFor]="3000"
            [text]="searchTerm()"
            (textChange)="type($event)"
            (searched)="search($event)"
          >
            <ng-content select="ion-buttons" />
          </app-search-box>
        </div>
        <app-chips [chips]="shownChips()" />
      </section>
      <app-tray name="threshold" heading="Low balance threshold" [(open)]="desk.tray">
        <app-threshold-form />
      </app-tray>
      <ng-content />
    </div>
    <div class="main">
      <app-list-frame empty="No record found" failed="Your vehicles could not be loaded" [list]="list()">
        @for (vehicle of list().rows(); track vehicle.plate) {
          <app-vehicle-card
            [vehicle]="vehicle"
            [noteOf]="noteOf()"
            [details]="details()"
            [actions]="actions()"
            (toggled)="toggled(vehicle, $event)"
          />
        }
      </app-list-frame>
    </div>
  `,
})
@Guarded('vehicle-list.component')
export class VehicleListComponent<V extends ListedVehicle> {
  protected readonly desk = inject(VehicleDesk);
  readonly list = input.required<PagedList<V>>();
  /** The list's own address, where its vehicles have thresholds. */
  readonly path = input<string>();
  readonly label = input('Search by VRN');
  readonly chips = input.required<Chip[]>();
  /** The number that is searched for. */
  readonly vrn = input.required<string>();
  readonly noteOf = input.required<(vehicle: V) => VehicleNote>();
  readonly details = input.required<(vehicle: V) => Pair[]>();
  readonly actions = input.required<(vehicle: V) => VehicleAction[]>();
  /** Another number, or none. */
  readonly searched = output<string>();
  /** The user opened a vehicle. */
  readonly opened = output<V>();
  /** The way out of a search that found nothing. */
  readonly reload = output();

  protected readonly searchTerm = linkedSignal(() => this.vrn());
  protected readonly shownChips = computed(() => {
    const none = this.chips().length > 0 && this.list().rows()?.length === 0;
    return none ? [...this.chips(), { text: 'No record found', clear: () => this.reload.emit() }] : this.chips();
  });

  constructor() {
    addIcons({ chevronForward, speedometerOutline });
  }

  protected type(text: string): void {
    this.searchTerm.set(text);
    if (this.desk.tray() === 'threshold') this.desk.tray.set('');
  }

  protected search(vrn: string): void {
    if (vrn || this.vrn()) this.searched.emit(vrn);
  }

  protected toggled(vehicle: V, open: boolean): void {
    if (this.desk.tray() === 'threshold') this.desk.tray.set('');
    if (open) this.opened.emit(vehicle);
  }
}
