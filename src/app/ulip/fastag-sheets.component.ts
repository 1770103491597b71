import { booleanAttribute, Component, inject, input, output, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page/page-life';
import type { Biller, FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { TrayComponent } from '../../ui/page/tray.component';
import { IssuingBankComponent } from './issuing-bank.component';
import { RechargeLimitsComponent } from './recharge-limits.component';

/**
 * The limits between which a vehicle's tag recharges itself, and the bank that issued the tag. A vehicle that is set up gets
 * its bank first; it is saved with the limits.
 */
@Component({
  selector: 'app-fastag-sheets',
  imports: [IssuingBankComponent, RechargeLimitsComponent, TrayComponent],
  template: `
    <app-tray
      name="bank"
      [heading]="setup() ? 'Select FASTag Issuing Bank' : 'Change FASTag Issuing Bank'"
      [(open)]="tray"
    >
      @for (vehicle of opened('bank'); track vehicle) {
        <app-issuing-bank [vehicle]="vehicle" [setup]="setup()" [taken]="changeFastag" (turnedAway)="tray.set('')" />
      }
    </app-tray>
    <app-tray name="threshold" [heading]="setup() ? 'Set Threshold' : 'Update Threshold'" [(open)]="tray">
      @for (vehicle of opened('threshold'); track vehicle) {
        <app-recharge-limits [vehicle]="vehicle" [setup]="setup()" [(isCommercial)]="isCommercial" [save]="save" />
      }
    </app-tray>
  `,
})
@Guarded('fastag-sheets.component')
export class FastagSheetsComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  /** The page's vehicles have no limits yet. */
  readonly setup = input(false, { transform: booleanAttribute });
  /** Gives the vehicle as it is now; nothing where it is not known whether it has changed. */
  readonly saved = output<FastagVehicleRow | undefined>();

  protected readonly tray = signal<'' | 'bank' | 'threshold'>('');
  private readonly vehicle = signal<FastagVehicleRow | undefined>(undefined);
  /** Whether the vehicle becomes the master of its wallet; the next one starts with the same answer. */
  protected readonly isCommercial = signal(true);

  constructor() {
    onEnter(() => this.tray.set(''));
  }

  openThresholdModel(vehicle: FastagVehicleRow): void {
    this.vehicle.set({ ...vehicle });
    this.tray.set('threshold');
  }

  openFastagTray(vehicle: FastagVehicleRow): void {
    this.vehicle.set({ ...vehicle });
    this.tray.set('bank');
  }

  /** The vehicle for the form: each opening makes another, so no amount and no late reply passes from one to the next. */
  protected opened(sheet: 'bank' | 'threshold'): FastagVehicleRow[] {
    return this.tray() === sheet ? [this.vehicle()!] : [];
  }

  protected readonly changeFastag = async (bank: Biller): Promise<void> => {
    const vehicle = this.vehicle()!;
    if (this.setup()) return this.openThresholdModel({ ...vehicle, ...bank });
    await this.save(
      this.onboardingService.changeFastag({ vehicleId: vehicle.vehicleId, billerId: bank.billerIinNumber }),
      { ...vehicle, ...bank, billerLogo: undefined },
    );
  };

  protected readonly save = async (
    asked: Observable<SuccessReply | LocalReply>,
    changed = this.vehicle()!,
  ): Promise<void> => {
    const change = await this.commonService.change(asked, { toast: true, about: this.vehicle()!.vehicleNumber });
    if (change.state === 'refused' || !change.awaited) return;
    this.tray.set('');
    this.saved.emit(change.state === 'done' ? changed : undefined);
  };
}
