/*
 * Shows the tray in which the limit of one vehicle is typed and sent. The desk says which vehicle
 * it is, whether the tray is open and what threshold is known, and `amount` joins that with what
 * the user types. Sending goes through `setLowBalance`, after which the desk closes the tray and
 * reads the figures anew. The form and the page around it must share one desk.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { Visits } from '../../services/core/page/page-life';
import { numericOnly } from '../../services/core/text/validators';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../page/action.directive';
import { ProblemDirective } from '../forms/problem.directive';
import { TrayComponent } from '../page/tray.component';
import { ThresholdDesk } from './threshold-desk';

/**
 * The highest amount that is accepted, itself included. The helper text and the error message
 * spell it out on their own and have to change with it.
 */
const LIMIT = 200_000;

/** The tray that sets the amount below which a vehicle goes under low balance. */
@Component({
  selector: 'app-threshold-form',
  imports: [ActionDirective, IonButton, IonInput, ProblemDirective, TrayComponent],
  styles: `
    p {
      margin: 0 0 12px;
    }
    .note {
      margin: 12px 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    <app-tray name="threshold" heading="Low balance threshold" [(open)]="desk.tray">
      <p>
        Define threshold limit of your vehicle <strong>{{ desk.lowBalVrn() }}</strong>
      </p>
      <ion-input
        class="digits"
        label="Enter balance"
        labelPlacement="stacked"
        inputmode="numeric"
        helperText="Maximum limit is 2 lakhs INR"
        [value]="amount()"
        [appProblem]="amountErr()"
        (ionInput)="amount.set($event.detail.value ?? '')"
      >
        <span slot="start" aria-hidden="true">₹</span>
      </ion-input>
      <p class="note">Please Note: Vehicle will go under low balance once breached this amount</p>
      <ion-button expand="block" [disabled]="!amount() || !!amountErr()" [appAction]="setLowBalance">
        Set Limit
      </ion-button>
    </app-tray>
  `,
})
@Guarded('threshold-form.component')
export class ThresholdFormComponent {
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  private readonly visits = inject(Visits);
  protected readonly desk = inject(ThresholdDesk);

  /** The vehicle's own threshold, until the user types. */
  protected readonly amount = linkedSignal<{ opened: string; known: string }, string>({
    source: () => {
      const vrn = this.desk.lowBalVrn();
      const known = this.desk.threshold(vrn)?.thresholdLimit;
      // `opened` is empty while the tray is shut, so opening a vehicle again counts as a new
      // start. A limit of 0 shows as an empty field, like one that is not known.
      return { opened: this.desk.tray() === 'threshold' ? vrn : '', known: known ? String(known) : '' };
    },
    computation: ({ opened, known }, before) => {
      // The amount counts as typed when the same vehicle is still open and the field differs from
      // the threshold known before. With nothing known and 900 typed, a late 5000 leaves 900 in
      // place. An untouched field equals the old value and takes 5000. For another vehicle
      // `opened` differs, so its own threshold is used.
      const typed = before?.source.opened === opened && before.value !== before.source.known;
      return typed ? before.value : known;
    },
  });
  protected readonly amountErr = computed(() => {
    // Comes first so that the comparison below is made with digits: 200000 passes and 200001 does
    // not.
    if (numericOnly(this.amount())) return 'Enter whole rupees, in digits only';
    return Number(this.amount()) > LIMIT ? 'Maximum limit is 2 lakhs INR' : undefined;
  });

  /** Ends when the user goes back: the button serves the next vehicle too. */
  protected readonly setLowBalance = (): Promise<void> => this.visits.whileAwaited(() => this.send());

  private async send(): Promise<void> {
    // Taken once, before the waiting: by the time the answer comes the desk may be at another
    // vehicle, and `renew` must still read this one.
    const vrn = this.desk.lowBalVrn();
    const asked = this.vehicleService.setLowBalanceService(vrn, this.amount());
    const change = await this.commonService.change(asked, { toast: true, about: vrn });
    // Leaves the tray open with the typed amount, to be corrected and sent again.
    if (change.state === 'refused') return;
    // If the user has moved on, the open tray may belong to another vehicle and is left alone.
    if (change.awaited) this.desk.closeLowBalModel();
    // Not awaited, so the button does not hang on the new figures.
    void this.desk.renew(vrn);
  }
}
