/*
 * Lists a customer's vehicles during onboarding and offers to add more until the customer is
 * approved. The customer comes from the page before or, failing that, from an id that the vehicle
 * form left in the session store. Each entering looks for that id first, then enters the list for
 * whichever customer is known, or goes back to the customer info when there is none.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import { customerVehicles, onboardingVehicle } from '../customer-vehicles/customer-vehicles';
import type { CustomerVehiclesHandoff } from '../customer-vehicles/hand-offs';
import { OnboardingVehiclesComponent } from '../customer-vehicles/onboarding-vehicles.component';

/** The vehicles of a customer in the pipeline. */
@Component({
  selector: 'app-vehicle-management',
  imports: [OnboardingVehiclesComponent],
  template: `
    <app-onboarding-vehicles
      [vehicles]="vehicles"
      screenName="Onboarding"
      [customer]="{ customerId: customer()?.id, status: customer()?.status }"
      [back]="backFromVehicleList"
      [addable]="customer()?.status !== 'APPROVED'"
    />
  `,
})
@Guarded('vehicle-management.page')
export class VehicleManagementPage {
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  private readonly handed = received<CustomerVehiclesHandoff>();
  /** Left by the form for a vehicle, should the client be started anew there. */
  private readonly left = signal<CustomerVehiclesHandoff | undefined>(undefined);
  /**
   * What was handed over wins; the id left by the form counts only when nothing was.
   */
  protected readonly customer = computed(() => this.handed() ?? this.left());
  protected readonly vehicles = customerVehicles({
    ask: (page) => this.onboardingService.getVehicleList({ ...page, customerId: this.customer()!.id }),
    rows: ({ data }) => data.vehicles ?? [],
    row: (row) => onboardingVehicle(row, row.isCommercial),
  });

  constructor() {
    onEnter(() => this.enter());
  }

  private enter(): void {
    const id = sessionStore.getJson('customerIdFromAddVehicle') as Id | null | undefined;
    // Removed as soon as it is read, so that a later entering does not take it for a new one. The
    // signal keeps it for as long as this page lives.
    sessionStore.remove('customerIdFromAddVehicle');
    // Only the id is known here. The status is then undefined, which differs from 'APPROVED', so
    // vehicles can be added.
    if (id) this.left.set({ id });
    const customer = this.customer();
    if (customer) void this.vehicles.enter(customer.id, customer.added);
    else this.backFromVehicleList();
  }

  /**
   * An arrow property keeps its this when the template passes it on as an input.
   */
  protected readonly backFromVehicleList = (): void => void this.nav.navigateBack('/customer-info');
}
