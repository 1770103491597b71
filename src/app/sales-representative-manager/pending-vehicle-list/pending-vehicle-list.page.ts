/*
 * Shows one customer's pending vehicles through the shared onboarding list and supplies what is
 * particular to them: the request, where its rows sit and how a row becomes a vehicle. On
 * entering, the customer handed over decides the way: with one, the list is entered under that
 * customer's id; without one, the user is sent back to the approved customers.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import { onboardingService } from '../../../services/onboarding.service';
import { customerVehicles, onboardingVehicle } from '../customer-vehicles/customer-vehicles';
import type { IssuerCustomerHandoff } from '../customer-vehicles/hand-offs';
import { OnboardingVehiclesComponent } from '../customer-vehicles/onboarding-vehicles.component';

/** An approved customer's vehicles that have not gone to the issuing bank. */
@Component({
  selector: 'app-pending-vehicle-list',
  imports: [OnboardingVehiclesComponent],
  template: `<app-onboarding-vehicles
    screenName="Pending"
    [vehicles]="vehicles"
    [customer]="{ status: 'APPROVED' }"
    [back]="back"
  />`,
})
@Guarded('pending-vehicle-list.page')
export class PendingVehicleListPage {
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  private readonly customer = received<IssuerCustomerHandoff>();
  protected readonly vehicles = customerVehicles({
    // The list is entered only when a customer is there, which the assertion relies on. It is
    // entered by id, but the backend is asked by mobile number.
    ask: (page) => this.onboardingService.getPendingVehicleList({ ...page, mobNo: this.customer()!.mobNo }),
    rows: ({ data }) => data.vehicles ?? [],
    // Only the exact text 'Yes' counts as commercial; a missing value does not.
    row: (row) => onboardingVehicle(row, row.is_commercial === 'Yes'),
  });

  constructor() {
    onEnter(() => {
      const customer = this.customer();
      return customer ? this.vehicles.enter(customer.id) : this.back();
    });
  }

  protected readonly back = (): unknown => this.nav.navigateBack('/approved-customers');
}
