/*
 * Draws a customer's vehicles as a searchable list of cards and leaves what differs between lists
 * to the component around it. The object given as vehicles brings the rows, the refresh and the
 * open tray, while three functions turn a row into the note, details and actions of its card.
 * Projected content lands in the list ahead of the cards, except app-back-to-top, which gets its
 * own place after the list. A press on the button only emits, so the parent decides where adding
 * leads.
 */
import { Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline } from 'ionicons/icons';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import type { Pair } from '../../../ui/page/pairs.component';
import {
  type ListedVehicle,
  type VehicleAction,
  VehicleCardComponent,
  type VehicleNote,
} from '../../../ui/vehicles/vehicle-card.component';
import { VehicleListComponent } from '../../../ui/vehicles/vehicle-list.component';
import type { CustomerVehicles } from './customer-vehicles';

/** The page around a customer's vehicles. Its trays go between the tags, and the way back to the top. */
@Component({
  selector: 'app-customer-vehicles',
  imports: [
    IonContent,
    IonFab,
    IonFabButton,
    IonIcon,
    PageHeaderComponent,
    RefresherComponent,
    VehicleCardComponent,
    VehicleListComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @let shown = vehicles();
    <app-page-header heading="Vehicles" [screenName]="screenName()" [back]="back()" />
    <ion-content>
      <app-refresher [refresh]="shown.refresh" />
      <app-vehicle-list keepsShort hides label="Search by Vehicle Number" empty="No vehicles found." [vehicles]="shown">
        <ng-content />
        @for (vehicle of shown.list.rows(); track vehicle.key ?? vehicle.plate) {
          <app-vehicle-card [vehicle]="vehicle" [noteOf]="noteOf()" [details]="details()" [actions]="actions()" />
        }
      </app-vehicle-list>
      <ng-content select="app-back-to-top" />
      @if (addable() && !shown.tray()) {
        <ion-fab slot="fixed" vertical="bottom" horizontal="end">
          <ion-fab-button aria-label="Add vehicle" (click)="added.emit()">
            <ion-icon name="add-outline" aria-hidden="true" />
          </ion-fab-button>
        </ion-fab>
      }
    </ion-content>
  `,
})
export class CustomerVehiclesComponent<V extends ListedVehicle> {
  readonly vehicles = input.required<CustomerVehicles<V>>();
  /** Which of a customer's vehicles. */
  readonly screenName = input.required<string>();
  /**
   * Shared by the header and the hardware button, so both lead to the same place.
   */
  readonly back = input.required<() => unknown>();
  readonly noteOf = input.required<(vehicle: V) => VehicleNote>();
  readonly details = input.required<(vehicle: V) => Pair[]>();
  readonly actions = input.required<(vehicle: V) => VehicleAction[]>();
  /**
   * Not enough by itself: the button also waits until no tray is open.
   */
  readonly addable = input(false);
  /** The user wants to add a vehicle. */
  readonly added = output();

  constructor() {
    addIcons({ addOutline });
    // The first call reads the input, the second goes back. The read must wait for the press,
    // because a required input has no value yet in the constructor and reading it there throws.
    onHardwareBack(() => this.back()());
  }
}
