import { Component, inject, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward, speedometerOutline } from 'ionicons/icons';
import { Guarded } from '../../services/core/faults';
import type { Chip } from '../lists/filter-state';
import type { PagedList } from '../lists/paged-list';
import type { Pair } from '../page/pairs.component';
import { SearchListComponent } from '../lists/search-list.component';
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
  imports: [IonIcon, RouterLink, SearchListComponent, ThresholdFormComponent, TrayComponent, VehicleCardComponent],
  styleUrl: './vehicle-list.component.scss',
  template: `
    <app-search-list
      tooShort="Enter first 4 characters of vehicle number, Eg: MH02."
      empty="No record found"
      failed="Your vehicles could not be loaded"
      [label]="label()"
      [hintFor]="3000"
      [list]="list()"
      [chips]="chips()"
      [text]="vrn()"
      (typed)="closeThreshold()"
      (searched)="searched.emit($event)"
      (reload)="reload.emit()"
    >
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
      <ng-content select="ion-buttons" ngProjectAs="ion-buttons" />
      <app-tray name="threshold" heading="Low balance threshold" [(open)]="desk.tray">
        <app-threshold-form />
      </app-tray>
      <ng-content ngProjectAs="app-tray" />
      @for (vehicle of list().rows(); track vehicle.plate) {
        <app-vehicle-card
          [vehicle]="vehicle"
          [noteOf]="noteOf()"
          [details]="details()"
          [actions]="actions()"
          (toggled)="toggled(vehicle, $event)"
        />
      }
    </app-search-list>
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

  constructor() {
    addIcons({ chevronForward, speedometerOutline });
  }

  protected closeThreshold(): void {
    if (this.desk.tray() === 'threshold') this.desk.tray.set('');
  }

  protected toggled(vehicle: V, open: boolean): void {
    this.closeThreshold();
    if (open) this.opened.emit(vehicle);
  }
}
