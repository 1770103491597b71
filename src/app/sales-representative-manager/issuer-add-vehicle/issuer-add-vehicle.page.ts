/*
 * Puts the shared vehicle form on a page for an approved customer, who comes from the hand-off.
 * Going back leads to the customer's vehicles, but saving leads to the list of approved customers.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import { CHASSIS_TAKEN, customerVehicleForm } from '../add-vehicle/customer-vehicle-form';
import { CustomerVehicleFormComponent } from '../add-vehicle/customer-vehicle-form.component';
import type { IssuerAddVehicleHandoff } from '../customer-vehicles/hand-offs';

/** Adds a vehicle to a customer whom the issuing bank has approved. */
@Component({
  selector: 'app-issuer-add-vehicle',
  imports: [CustomerVehicleFormComponent],
  template: `<app-customer-vehicle-form [vehicle]="vehicle" [back]="back" (saved)="leave()" />`,
})
@Guarded('issuer-add-vehicle.page')
export class IssuerAddVehiclePage {
  private readonly nav = inject(NavController);
  private readonly customer = received<IssuerAddVehicleHandoff>()();
  /**
   * The empty object lets the form be built even without a customer, when the page is about to be
   * left anyway.
   */
  protected readonly vehicle = customerVehicleForm(this.customer ?? {}, { leastVrn: 10, hint: CHASSIS_TAKEN });

  constructor() {
    // Fields are initialized before the constructor body, so back is ready although it is declared
    // further down.
    if (!this.customer) onEnter(this.back);
  }

  protected readonly back = (): void => void this.nav.navigateBack('/issuer-vehicle-list');

  protected leave(): void {
    void this.nav.navigateBack('/approved-customers');
  }
}
