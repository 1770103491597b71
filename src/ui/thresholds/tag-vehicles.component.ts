/*
 * Lays out the vehicle page for any kind of listed vehicle: header, refresher, the link to the
 * bulk file, one card for each row and the threshold tray. The rows and the refreshing come from
 * the `VehicleSearch` that the page hands in, and what a card says and offers comes from the
 * functions beside it. Typing in the list closes the threshold tray through the desk, since the
 * vehicle it was opened for may no longer be the one looked for.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { RefresherComponent } from '../lists/refresher.component';
import { PageHeaderComponent } from '../page/page-header.component';
import type { Pair } from '../page/pairs.component';
import { BulkLinkComponent } from './bulk-link.component';
import { ThresholdDesk } from './threshold-desk';
import { ThresholdFormComponent } from './threshold-form.component';
import {
  type ListedVehicle,
  type VehicleAction,
  VehicleCardComponent,
  type VehicleNote,
} from '../vehicles/vehicle-card.component';
import { VehicleListComponent } from '../vehicles/vehicle-list.component';
import type { VehicleSearch } from '../vehicles/vehicle-search';

/** The whole page of vehicles with tags and thresholds. Its buttons, its trays and what floats over it go between the tags. */
@Component({
  selector: 'app-tag-vehicles',
  imports: [
    BulkLinkComponent,
    IonButtons,
    IonContent,
    PageHeaderComponent,
    RefresherComponent,
    ThresholdFormComponent,
    VehicleCardComponent,
    VehicleListComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-page-header heading="My Vehicles" back="/tabs/home" />
    <ion-content>
      <app-refresher [refresh]="vehicles().refresh" />
      <app-vehicle-list [vehicles]="vehicles()" (typed)="desk.closeLowBalModel()">
        <header role="none" [appBulkLink]="here()"></header>
        <ion-buttons><ng-content select="ion-button" /></ion-buttons>
        @for (vehicle of vehicles().list.rows(); track vehicle.key ?? vehicle.plate) {
          <app-vehicle-card
            [vehicle]="vehicle"
            [noteOf]="noteOf()"
            [details]="details()"
            [actions]="actions()"
            (toggled)="toggled.emit({ vehicle, open: $event })"
          />
        }
        <app-threshold-form />
        <ng-content select="app-tray" />
      </app-vehicle-list>
      <ng-content select="ion-fab" />
    </ion-content>
  `,
})
export class TagVehiclesComponent<V extends ListedVehicle> {
  /**
   * Not provided here or by the root: the page has to provide it. The form in the template injects
   * it as well, and both must get the same one, or closing the tray here would not reach the form.
   */
  protected readonly desk = inject(ThresholdDesk);
  /** The page's own address. */
  readonly here = input.required<string>();
  /**
   * Cards are tracked by a row's `key`, or by its `plate` when there is no key, so that value has
   * to be unique in the list.
   */
  readonly vehicles = input.required<VehicleSearch<V>>();
  readonly noteOf = input.required<(vehicle: V) => VehicleNote>();
  readonly details = input.required<(vehicle: V) => Pair[]>();
  readonly actions = input.required<(vehicle: V) => VehicleAction[]>();
  /**
   * Is passed on and nothing more. Opening a card reads no threshold unless the page answers this
   * event, for instance with the desk's `toggle`.
   */
  readonly toggled = output<{ vehicle: V; open: boolean }>();
}
