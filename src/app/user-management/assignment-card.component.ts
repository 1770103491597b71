import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { CommonService } from '../../services/common.service';
import type { VehicleDriverMappingRequest } from '../../services/records/fleet.records';
import { UsersService } from '../../services/users.service';
import { VehicleDriverComponent } from '../../models/vehicle-driver.component';
import { BadgeRowComponent } from '../../ui/lists/badge-row.component';
import { Modals } from '../../ui/page/modals';
import type { FleetRights } from './fleet-rights';

/** The vehicle of a driver, or the driver of a vehicle, and what the role may change about that. */
@Component({
  selector: 'app-assignment-card',
  imports: [BadgeRowComponent, IonButton],
  host: { class: 'panel' },
  styles: `
    :host {
      display: block;
    }
    [appBadgeRow] {
      min-height: 0;
      padding: 0 0 var(--gap);
      border: 0;
      --name-case: none;
    }
  `,
  template: `
    <div appBadgeRow [icon]="icon()" [plate]="plate()" [name]="name()" [note]="note()"></div>
    <ng-content />
    <div class="buttons">
      @if (rights().assignment) {
        <ion-button fill="outline" (click)="openModal()"
          >{{ assigned() ? 'Change' : 'Assign' }} {{ what() }}</ion-button
        >
      }
      @if (removal(); as removal) {
        <ion-button fill="outline" color="danger" (click)="confirmRemove(removal)">Remove {{ what() }}</ion-button>
      }
    </div>
  `,
})
export class AssignmentCardComponent {
  private readonly modals = inject(Modals);
  private readonly commonService = inject(CommonService);
  private readonly users = inject(UsersService);
  readonly rights = input.required<FleetRights>();
  /** What is assigned here. */
  readonly what = input.required<'vehicle' | 'driver'>();
  readonly icon = input.required<string>();
  readonly name = input.required<string>();
  readonly plate = input(false, { transform: booleanAttribute });
  readonly note = input<string>();
  readonly assigned = input(false);
  /** Whom or what the question names before it is taken away. */
  readonly about = input<string | null>();
  readonly driverId = input<VehicleDriverMappingRequest['driverId'] | null>();
  readonly vehicleId = input<VehicleDriverMappingRequest['vehicleId'] | null>();
  /** The record is to be read again, and no longer to be offered as it was. */
  readonly changed = output();
  /** Takes the one from the other, where the role may and the record names both. */
  protected readonly removal = computed((): VehicleDriverMappingRequest | undefined => {
    const [driverId, vehicleId] = [this.driverId(), this.vehicleId()];
    const removable = this.assigned() && this.rights().unassignment && driverId && vehicleId;
    return removable ? { actionType: 'REMOVE', driverId, vehicleId } : undefined;
  });

  protected async openModal(): Promise<void> {
    const forDriver = this.what() === 'vehicle';
    const done = await this.modals.open<'confirm'>(async () => VehicleDriverComponent, `Assign ${this.what()}`, {
      modalFor: forDriver ? 'user' : 'vehicle',
      userId: this.driverId() ?? '',
      vehicleId: this.vehicleId() ?? '',
    });
    if (done) this.changed.emit();
  }

  protected async confirmRemove(removal: VehicleDriverMappingRequest): Promise<void> {
    const forDriver = this.what() === 'vehicle';
    const header = forDriver ? 'Unassign vehicle from driver?' : 'Unassign driver from vehicle?';
    const message = this.about() ?? undefined;
    if (!(await this.commonService.ask({ header, message, yes: 'Yes', no: 'No', danger: true, stays: true }))) return;
    const waits = this.commonService.patience();
    await this.commonService.carryOut(
      forDriver ? this.users.VehicleDriverMapping(removal) : this.users.assignDriverService(removal),
    );
    if (waits()) this.changed.emit(); // also after a refusal: somebody else may have changed it
  }
}
