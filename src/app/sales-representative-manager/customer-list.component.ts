/*
 * Draws the page around a list of customers: header, pull to refresh, search with chips, and a
 * tray that holds the filter. It keeps no list state of its own; the template reads the signals of
 * the object handed in as customers and calls its methods. A search by name goes straight to
 * filter.apply, while the other fields pass through the tray, which openFilter opens and
 * filterData closes before it applies them. The filter form exists only while the tray is open, so
 * it is built anew each time.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { onHardwareBack } from '../../services/core/page/page-life';
import type { Option } from '../../ui/forms/picker-field.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { SearchListComponent } from '../../ui/lists/search-list.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { CustomerFilterComponent, type NumberField } from './customer-filter.component';
import type { CustomerList } from './customer-list';

/** The page around customers. Their cards go between the tags, and more buttons beside the search. */
@Component({
  selector: 'app-customer-list',
  imports: [
    CustomerFilterComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    RefresherComponent,
    SearchListComponent,
    TrayComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    /* The button below so many fields is in sight. */
    app-tray {
      max-height: 90%;
    }
  `,
  template: `
    @let shown = customers();
    <app-page-header [heading]="heading()" [back]="back()" />
    <ion-content>
      <app-refresher [refresh]="shown.refresh" />
      <app-search-list
        hides
        label="Search by Customer Name"
        tooShort="please enter minimum 4 caharcters"
        empty="No customers found."
        failed="Your customers could not be loaded"
        [list]="shown.list"
        [chips]="shown.chips()"
        [text]="shown.filter.applied().name"
        (searched)="shown.filter.apply({ name: $event })"
        (reload)="shown.refresh()"
      >
        <ion-buttons>
          <ng-content select="ion-button" />
          <ion-button aria-label="Filter" (click)="shown.openFilter()">
            <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
        <ng-content select="p" ngProjectAs="p" />
        <app-tray name="filter" heading="Filter" [(open)]="shown.tray">
          @if (shown.tray()) {
            <app-customer-filter
              [filter]="shown.filter"
              [number]="number()"
              [agents]="choosesAgent() ? shown.agents : undefined"
              [statuses]="statuses()"
              (applied)="shown.filterData()"
            />
          }
        </app-tray>
        <ng-content />
      </app-search-list>
    </ion-content>
  `,
})
export class CustomerListComponent<T> {
  /**
   * The template binds the tray signal of this object both ways, so closing the tray here also
   * changes it for the page that owns the object.
   */
  readonly customers = input.required<CustomerList<T>>();
  readonly heading = input.required<string>();
  /**
   * Serves the button in the header and the hardware button alike, so both leave the page the same
   * way.
   */
  readonly back = input.required<() => unknown>();
  readonly number = input.required<NumberField>();
  /**
   * When false, the filter form gets undefined in place of the agents. The list object keeps them
   * all the same, since its chips look up an agent's text there.
   */
  readonly choosesAgent = input.required<boolean>();
  /** Without them the list is not filtered by status. */
  readonly statuses = input<readonly Option<string>[]>();

  constructor() {
    // The template asks for this icon by name, and a name that was not registered would show
    // nothing.
    addIcons({ optionsOutline });
    // The input is read inside the callback because a required input has no value yet while the
    // constructor runs; reading it there would throw.
    onHardwareBack(() => this.back()());
  }
}
