/*
 * Lists the user's vehicles, each row leading to its details page, with a link to add one where
 * the menu allows it. wholeList holds the vehicles as read from the service, and sliced hands them
 * to the template in pages. Each entry to the page and each stale signal goes through load, which
 * picks the kind of reading by whether the list is known to be empty. The pull-down refresher
 * works on the same list.
 */
import { Component, computed, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, chevronForward } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { getMenuFeatures } from '../../services/core/session/menu-gate';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { sliced } from '../../ui/lists/sliced';
import { wholeList } from '../../ui/lists/whole-list';
import { addVehicleIcons, vehicleIcon } from '../../ui/vehicles/vehicle-icon';

/**
 * The frame with its own empty text is left out only when the add link already says that there is
 * no vehicle. A user who may not add sees no such link, so the frame is kept even for an empty
 * list.
 */
@Component({
  selector: 'app-fastag-vehicle-list',
  imports: [IonContent, IonIcon, ListFrameComponent, PageHeaderComponent, RefresherComponent, RouterLink],
  styleUrl: './fastag-vehicle-list.page.scss',
  template: `
    <app-page-header heading="My Vehicles" back="/tabs/home" />
    <ion-content>
      <app-refresher [refresh]="list.refresh" />
      <div class="page">
        <section class="panel">
          @if (mayAdd) {
            <a class="row add" routerLink="/fastag-add-vehicle">
              <span class="badge"><ion-icon name="add" aria-hidden="true" /></span>
              <span>
                <strong>Add Vehicle</strong>
                @if (none()) {
                  <small>No vehicle added. Click to add a vehicle</small>
                }
              </span>
            </a>
          }
          @if (!mayAdd || !none()) {
            <app-list-frame [list]="shown" empty="No vehicle added." failed="Your vehicles could not be loaded">
              @for (page of shown.pages(); track $index) {
                <div class="rows">
                  @for (vehicle of page; track vehicle.id) {
                    <a class="row" [routerLink]="['/fastag-vehicle-details', vehicle.id]">
                      <span class="badge"><ion-icon aria-hidden="true" [name]="icon(vehicle.vehicleClass)" /></span>
                      <span>
                        <strong class="plate">{{ vehicle.vrn }}</strong>
                        <small>
                          @if (vehicle.billerName && vehicle.billerLogo) {
                            <img alt="" [src]="vehicle.billerLogo" />
                          }
                          {{ vehicle.billerName || 'NA' }}
                        </small>
                      </span>
                      <ion-icon name="chevron-forward" aria-hidden="true" />
                    </a>
                  }
                </div>
              }
            </app-list-frame>
          }
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('fastag-vehicle-list.page')
export class FastagVehicleListPage {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);

  /**
   * Read once when the page is created; a menu that changes later does not alter this page.
   */
  protected readonly mayAdd = getMenuFeatures('add', 'Manage Vehicles');
  protected readonly list = wholeList(() => this.fastagService.getFasTagVehicleListService());
  /**
   * The template walks these pages, while none and the refresher keep to the whole list
   * underneath.
   */
  protected readonly shown = sliced(this.list);
  /**
   * True only for a list that was read and found empty. Before the first reading rows() is
   * undefined, and undefined === 0 is false; after a failure the list is not called empty either,
   * so the frame can show its failure text.
   */
  protected readonly none = computed(() => this.list.rows()?.length === 0 && !this.list.failed());
  protected readonly icon = vehicleIcon;

  constructor() {
    // The template names these icons as strings, and ion-icon finds them by name only once they
    // are registered.
    addIcons({ add, chevronForward });
    addVehicleIcons();
    onEnter(() => this.load());
    onStale(() => this.load());
  }

  /** That there were none may be no longer so: nothing says it while they are read again. */
  private load(): Promise<void> {
    // On the first entry nothing has been read, so none is false and refresh does the first
    // reading. With vehicles on display it is refresh again; only a list known to be empty is
    // restarted.
    return this.none() ? this.list.restart() : this.list.refresh();
  }
}
