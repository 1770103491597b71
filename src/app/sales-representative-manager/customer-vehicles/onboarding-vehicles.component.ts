/*
 * Fits the shared vehicle list to customers still being onboarded: it supplies what each card says
 * and offers, and projects the document trays into the list. A card's actions either open one of
 * those trays through the papers child or leave for /add-vehicle. Adding and editing take the same
 * way there and differ only in whether a vehicle id goes along. Sales agents may do all of this,
 * other users only view documents.
 */
import { Component, inject, input, viewChild } from '@angular/core';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import type { Id } from '../../../services/records/records';
import { BackToTopComponent } from '../../../ui/lists/back-to-top.component';
import type { Pair } from '../../../ui/page/pairs.component';
import type { VehicleAction, VehicleNote } from '../../../ui/vehicles/vehicle-card.component';
import { type CustomerVehicles, isSalesAgent, type OnboardingVehicle } from './customer-vehicles';
import { CustomerVehiclesComponent } from './customer-vehicles.component';
import type { AddVehicleHandoff } from './hand-offs';
import { VehiclePapersComponent } from './vehicle-papers.component';

/** A customer's vehicles that the issuing bank does not have yet. Representatives add to them and correct them. */
@Component({
  selector: 'app-onboarding-vehicles',
  imports: [BackToTopComponent, CustomerVehiclesComponent, VehiclePapersComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @let shown = vehicles();
    <app-customer-vehicles
      [vehicles]="shown"
      [screenName]="screenName()"
      [back]="back()"
      [noteOf]="vehicleClass"
      [details]="details"
      [actions]="actions"
      [addable]="addable() && agent"
      (added)="addVehicle()"
    >
      <app-vehicle-papers [(tray)]="shown.tray" />
      @if (!shown.tray()) {
        <app-back-to-top [past]="70" [raised]="addable() && agent" />
      }
    </app-customer-vehicles>
  `,
})
@Guarded('onboarding-vehicles.component')
export class OnboardingVehiclesComponent {
  private readonly commonService = inject(CommonService);
  /**
   * Can be read only once the view exists, so the actions ask for it when they run, not when they
   * are built.
   */
  private readonly papers = viewChild.required(VehiclePapersComponent);
  readonly vehicles = input.required<CustomerVehicles<OnboardingVehicle>>();
  readonly screenName = input.required<string>();
  /**
   * Has no vehicleId, because edit() puts that in itself.
   */
  readonly customer = input.required<Omit<AddVehicleHandoff, 'vehicleId'>>();
  readonly back = input.required<() => unknown>();
  readonly addable = input(false);
  /**
   * Read once, when the component is created; a later change in the session is not noticed here.
   */
  protected readonly agent = isSalesAgent();

  constructor() {
    addIcons({ createOutline });
  }

  /**
   * An empty tagClassId shows as NA too, not just a missing one.
   */
  protected readonly vehicleClass = ({ tagClassId }: OnboardingVehicle): VehicleNote => ({
    label: 'Vehicle Class',
    lines: [{ text: tagClassId || 'NA', hue: 'var(--green)' }],
  });
  protected readonly details = ({ engineNumber, chasisNumber, tagSequnceNumber }: OnboardingVehicle): Pair[] => [
    { label: 'Engine Number', value: engineNumber },
    { label: 'Chassis Number', value: chasisNumber },
    { label: 'Tag Sequence Number', value: tagSequnceNumber },
  ];
  /**
   * An arrow function, since it is passed on as a value and must keep its `this`.
   */
  protected readonly actions = (vehicle: OnboardingVehicle): VehicleAction[] => {
    const view = { text: 'View Docs', icon: 'eye-outline', run: () => this.papers().openTray(vehicle, 'documents') };
    // Anyone but a sales agent ends up with this single action; an agent gets three, viewing
    // first.
    if (!this.agent) return [view];
    return [
      view,
      { text: 'Upload', icon: 'cloud-upload-outline', run: () => this.papers().openTray(vehicle, 'upload') },
      { text: 'Edit', icon: 'create-outline', run: () => this.edit(vehicle.vehicleId) },
    ];
  };

  protected addVehicle(): void {
    void this.edit();
  }

  /**
   * Without an id the hand-off carries vehicleId as undefined, which stands for a new vehicle. The
   * customer is read at the tap, so the current input counts.
   */
  private async edit(vehicleId?: Id): Promise<void> {
    await this.commonService.openWith('/add-vehicle', { ...this.customer(), vehicleId } satisfies AddVehicleHandoff);
  }
}
