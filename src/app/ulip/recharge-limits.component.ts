/*
 * Edits the smallest and the largest balance for one vehicle's tag, either for the first time or
 * as a change. Two requests feed the form: the issuer's smallest recharge, and, for a change only,
 * the limits saved so far. Typed amounts win over saved ones that arrive later. On submit the
 * limits are checked against the smallest recharge, and only then is the request built and given
 * to the parent's save function, which has to carry it out.
 */
import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  model,
  type OnInit,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToggle } from '@ionic/angular/ion-toggle';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { coverWhile } from '../../services/core/loaders';
import { fetched } from '../../services/core/request/fetched';
import type { FastagVehicleRow } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { AmountDirective } from '../../ui/forms/amount.directive';
import { ActionDirective } from '../../ui/page/action.directive';
import { parametersOf } from './fastag-parameters';
import { limitsProblem } from './threshold-rules';

/** Of issuers that name no smallest recharge. */
const USUAL_RECHARGE = 500;

/** What a vehicle is set up with where the issuer has not answered yet: nobody has to wait for it. */
const LEAST_RECHARGE = 100;

/** The limits between which one vehicle's tag recharges itself. Another vehicle gets another form. */
@Component({
  selector: 'app-recharge-limits',
  host: { class: 'fields' },
  imports: [ActionDirective, AmountDirective, IonButton, IonInput, IonToggle],
  styles: `
    p {
      margin: 0;
    }
    .note {
      margin-top: -6px;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    <p>
      {{ setup() ? 'Set threshold limit for the vehicle' : 'Define threshold limit of your vehicle' }}
      <strong>{{ vehicle().vehicleNumber }}</strong>
    </p>
    <p role="status">
      The minimum recharge amount for <strong>{{ vehicle().billerName }}</strong> should be
      <strong>₹{{ vehicleRechargeData() ?? '…' }}</strong>
    </p>
    <ion-input label="Minimum Threshold" labelPlacement="stacked" [(appAmount)]="minThresholdAmt">
      <span slot="start" aria-hidden="true">₹</span>
    </ion-input>
    <p class="note">Note: Funds will be auto swept from virtual wallet once wallet balance breaches the amount</p>
    <ion-input label="Maximum Threshold" labelPlacement="stacked" [(appAmount)]="maxThresholdAmt">
      <span slot="start" aria-hidden="true">₹</span>
    </ion-input>
    <p class="note">Note: The FASTag wallet will not cross beyond defined maximum threshold</p>
    @if (setup()) {
      <ion-toggle
        justify="space-between"
        [checked]="isCommercial()"
        (ionChange)="isCommercial.set($event.detail.checked)"
      >
        Master Vehicle <strong>{{ isCommercial() ? 'Yes' : 'No' }}</strong>
      </ion-toggle>
      <p class="note">
        Note: For a wallet linked to multiple vehicles, designate one vehicle as the master vehicle to enable FASTag
        auto recharge.
      </p>
    }
    <ion-button expand="block" [disabled]="!complete()" [appAction]="updateThreshold">
      {{ setup() ? 'Setup Threshold' : 'Update Threshold' }}
    </ion-button>
  `,
})
@Guarded('recharge-limits.component')
export class RechargeLimitsComponent implements OnInit {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly life = inject(DestroyRef);
  readonly vehicle = input.required<FastagVehicleRow>();
  /** The vehicle has no limits yet. They save its issuer too. */
  readonly setup = input(false, { transform: booleanAttribute });
  /** Whether a vehicle that is set up becomes the master of its wallet. */
  readonly isCommercial = model(true);
  /**
   * Receives the request as an observable; subscribing to it and telling the user how it went are
   * up to the parent.
   */
  readonly save = input.required<(asked: Observable<SuccessReply | LocalReply>) => Promise<unknown>>();

  /**
   * Loaded only for a vehicle that has limits. During setup it stays without a value, so both
   * fields begin empty.
   */
  private readonly saved = fetched(() =>
    this.commonService.request(this.onboardingService.getThresholdData(this.vehicle().vehicleId)),
  );
  protected readonly minThresholdAmt = this.amountOf('minThreshold');
  protected readonly maxThresholdAmt = this.amountOf('maxThreshold');
  private readonly parameters = fetched(
    () => this.commonService.request(this.onboardingService.getVehicleListForMinRecharge(parametersOf(this.vehicle()))),
    { still: true },
  );
  /** Nothing while the issuer is being asked. */
  protected readonly vehicleRechargeData = computed(() =>
    this.parameters.loading() ? undefined : this.parameters.value()?.data?.minimumRechargeAmount || USUAL_RECHARGE,
  );
  /**
   * An empty field, a zero and a text that is no number all make this false. Whether the limits
   * suit each other is found out only on submit, where the reason can be told.
   */
  protected readonly complete = computed(() => !!(Number(this.minThresholdAmt()) && Number(this.maxThresholdAmt())));

  ngOnInit(): void {
    // Asked in both modes, and before the early return, because the template shows the amount in
    // both.
    const asked = this.parameters.load();
    // A vehicle being set up has no limits to read, and updateThreshold can do without the
    // issuer's answer, so nothing is covered.
    if (this.setup()) return;
    void coverWhile(asked); // what is saved is checked against it
    void this.getThresholdData();
  }

  private async getThresholdData(): Promise<void> {
    const waits = this.commonService.patience();
    await this.saved.load();
    const problem = this.saved.failure();
    // The template has no place for this failure, hence the toast. The fields stay usable, and the
    // user can type both limits anew.
    if (problem && !this.life.destroyed && waits()) await this.commonService.errorToast(problem);
  }

  /** As saved, however late that is read, until the user types another. */
  private amountOf(limit: 'minThreshold' | 'maxThreshold') {
    // Both limits share this logic. The previous source is kept beside the previous value, and
    // comparing the two tells whether the user has typed something.
    return linkedSignal<number | string, number | string>({
      // A missing limit and a limit of 0 both give an empty field.
      source: () => this.saved.value()?.data?.[limit] || '',
      // Untouched, the field holds "" with the source "": when 300 arrives, the two are equal and
      // the field becomes 300. If the user typed 250 in the meantime, 250 differs from "" and
      // stays.
      computation: (saved, before) => (before && before.value !== before.source ? before.value : saved),
    });
  }

  protected readonly updateThreshold = async (): Promise<void> => {
    const { vehicleId, billerIinNumber } = this.vehicle();
    // The fields may hold text. As strings, "1000" would sort before "900", so both are made
    // numbers before they are compared.
    const minThreshold = Number(this.minThresholdAmt());
    const maxThreshold = Number(this.maxThresholdAmt());
    // Still undefined if the issuer has not answered. A change then counts with 500, while a setup
    // goes on without a least amount. Limits of 100 and 150 therefore pass during setup, as the
    // gap is compared with 0, but are refused for a change, where 50 is less than 500.
    const least = this.vehicleRechargeData() ?? (this.setup() ? undefined : USUAL_RECHARGE);
    const problem = limitsProblem({ min: minThreshold, max: maxThreshold }, least);
    if (problem) return this.commonService.errorToast(problem);
    // Without an answer from the issuer, a setup sends 100 as the smallest recharge. Only a setup
    // sends the master flag and the issuer: otherwise false is spread, which adds no keys.
    await this.save()(
      this.onboardingService.updateThresholdData({
        vehicleId,
        minThreshold,
        maxThreshold,
        minimumRechargeAmount: least ?? LEAST_RECHARGE,
        ...(this.setup() && { masterVehicleFlag: this.isCommercial(), billerIinNumber }),
      }),
    );
  };
}
