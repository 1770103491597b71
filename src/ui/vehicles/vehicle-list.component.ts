import { booleanAttribute, Component, input, output } from '@angular/core';
import { SearchListComponent } from '../lists/search-list.component';
import type { VehicleSearch } from './vehicle-search';

/**
 * Vehicles to search. Between the tags go their cards, buttons beside the search, a section below it, and for the side column
 * a header and the page's trays.
 */
@Component({
  selector: 'app-vehicle-list',
  imports: [SearchListComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @let shown = vehicles();
    <app-search-list
      capitals
      failed="The vehicles could not be loaded"
      [label]="label()"
      [empty]="empty()"
      [tooShort]="keepsShort() ? 'Enter minimum 4 characters' : 'Enter first 4 characters of vehicle number, Eg: MH02.'"
      [hintFor]="keepsShort() ? undefined : 3000"
      [hides]="hides()"
      [list]="shown.list"
      [chips]="shown.chips()"
      [text]="shown.vrn()"
      (typed)="typed.emit()"
      (searched)="shown.search($event)"
      (reload)="shown.refresh()"
    >
      <ng-content select="header" ngProjectAs="header" />
      <ng-content select="ion-buttons" ngProjectAs="ion-buttons" />
      <ng-content select="section" ngProjectAs="p" />
      <ng-content select="app-vehicle-card" />
      <ng-content ngProjectAs="app-tray" />
    </app-search-list>
  `,
})
export class VehicleListComponent {
  readonly vehicles = input.required<VehicleSearch>();
  readonly label = input('Search by VRN');
  readonly empty = input('No record found');
  /** A text that is too short for a search stays, to be completed. */
  readonly keepsShort = input(false, { transform: booleanAttribute });
  /** The search goes when there is nothing to search. */
  readonly hides = input(false, { transform: booleanAttribute });
  /** The text of the search is changed. */
  readonly typed = output();
}
