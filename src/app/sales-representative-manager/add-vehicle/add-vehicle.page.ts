import { Component, computed, effect, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import type { AddVehicleHandoff, CustomerVehiclesHandoff } from '../customer-vehicles/hand-offs';
import { customerVehicleForm } from './customer-vehicle-form';
import { CustomerVehicleFormComponent } from './customer-vehicle-form.component';

const LIST = '/vehicle-list';

/** Adds a vehicle to a customer who is being taken on, or corrects one. */
@Component({
  selector: 'app-sales-add-vehicle',
  imports: [CustomerVehicleFormComponent],
  template: ` <app-customer-vehicle-form [vehicle]="vehicle" [back]="backFromAddVehicle" (saved)="leave(true)" /> `,
})
@Guarded('add-vehicle.page')
export class AddVehiclePage {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly handed = received<AddVehicleHandoff>()();
  protected readonly vehicle = customerVehicleForm(this.handed ?? {}, { showsKnown: true });
  /** Whose list is shown again: the vehicle's own record may call the same customer by another id. */
  private readonly listed = computed(() => this.handed?.customerId ?? this.vehicle.customerId());

  constructor() {
    if (!this.handed) onEnter(() => this.nav.navigateBack(LIST));
    // From this the list knows whose vehicles it is to show when the client was started anew here.
    effect(() => {
      const id = this.listed();
      if (id !== undefined) sessionStore.setJson('customerIdFromAddVehicle', id);
    });
  }

  protected readonly backFromAddVehicle = (): void => this.leave();

  protected leave(saved = false): void {
    const id = this.listed();
    if (id === undefined) return void this.nav.navigateBack('/pending-vehicle-list'); // the vehicle was never read
    const { vehicleId, status } = this.handed!;
    const added = saved && vehicleId === undefined;
    this.nav.setDirection('back');
    void this.commonService.openWith(LIST, { id, status, added } satisfies CustomerVehiclesHandoff);
  }
}
