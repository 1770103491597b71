/*
 * Finds the banks that may have issued a vehicle's tag and passes the chosen one to the parent.
 * What the form shows follows from the last reply in found: a picker of banks, a question for the
 * chassis number, or an error with a way to try again. The first load, the Next button and the
 * retry run the same method, and ask decides from the previous reply which number to send.
 * Choosing a bank changes nothing here: the parent's function does the rest.
 */
import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  inject,
  input,
  linkedSignal,
  type OnInit,
  output,
} from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { CommonService } from '../../services/common.service';
import { type Answer, OFFLINE, withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import type { Biller, FastagVehicleRow, VehicleBillers } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import type { SuccessReply } from '../../services/records/replies';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { ActionDirective } from '../../ui/page/action.directive';

/** Chooses the bank that issued one vehicle's tag. Another vehicle gets another form. */
@Component({
  selector: 'app-issuing-bank',
  host: { class: 'fields' },
  imports: [ActionDirective, IonButton, IonInput, PickerFieldComponent],
  styles: `
    p {
      margin: 0;
    }
  `,
  template: `
    @if (found.failed()) {
      <p class="error-text" role="alert">{{ found.failure() || offline }}</p>
    }
    @if (chassisVerify()) {
      <h3>Verrify With Chassis Number</h3>
      <p>{{ found.value()?.data?.message }}</p>
      <ion-input
        label="Chassis Number"
        labelPlacement="stacked"
        autocapitalize="characters"
        [maxlength]="50"
        [value]="chassisNo()"
        (ionInput)="chassisNo.set($event.detail.value ?? '')"
      />
      <ion-button expand="block" [appAction]="getFastagList">Next</ion-button>
    } @else if (found.value() || found.loading()) {
      <app-picker-field
        label="Fastag account"
        placeholder="Select Fastag Issuing Bank"
        [options]="options()"
        [source]="found"
        [(value)]="fastag"
      />
      <ion-button expand="block" [disabled]="!bank()" [appAction]="changeFastag">
        {{ setup() ? 'Select Fastag' : 'Submit' }}
      </ion-button>
    } @else {
      <ion-button expand="block" fill="outline" [appAction]="getFastagList">Try again</ion-button>
    }
  `,
})
@Guarded('issuing-bank.component')
export class IssuingBankComponent implements OnInit {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly life = inject(DestroyRef);
  readonly vehicle = input.required<FastagVehicleRow>();
  /** The vehicle has no limits yet. */
  readonly setup = input(false, { transform: booleanAttribute });
  /**
   * Gets the whole record of the bank, not just its number, and is an input instead of an output
   * so that its promise can be handed back to the button.
   */
  readonly taken = input.required<(bank: Biller) => Promise<unknown>>();
  /** The vehicle cannot be set up. The user has been told why. */
  readonly turnedAway = output();

  protected readonly offline = OFFLINE;
  protected readonly found = fetched(() => this.ask(), { still: true });
  /**
   * An empty array until banks have arrived, so that options and bank need no checks of their own.
   */
  private readonly fastagList = computed(() => this.found.value()?.data?.billerData ?? []);
  /**
   * The value is the number that bank searches by, the text is for the user: a name of "Some Bank"
   * with the id 7 reads "Some Bank (7)".
   */
  protected readonly options = computed(() =>
    this.fastagList().map(({ billerIinNumber, billerName, billerId }) => ({
      value: billerIinNumber,
      text: `${billerName} (${billerId})`,
    })),
  );
  /**
   * Begins with the issuer on the vehicle's record. The picker overwrites it, and another issuer
   * on the vehicle input sets it back to the record.
   */
  protected readonly fastag = linkedSignal(() => this.vehicle().billerIinNumber);
  /**
   * Undefined when the number is not among the banks on offer, which can also happen to the issuer
   * on record. The submit button is then disabled.
   */
  protected readonly bank = computed(() =>
    this.fastagList().find(({ billerIinNumber }) => billerIinNumber === this.fastag()),
  );
  /** The banks know the vehicle by its chassis number only. */
  protected readonly chassisVerify = computed(() => !(this.found.value()?.success ?? true));
  /**
   * A chassis number of exactly "NA" becomes an empty field. The pattern spans the whole text, so
   * "NA123" stays as it is.
   */
  protected readonly chassisNo = linkedSignal(() => (this.vehicle().chassisNumber ?? '').replace(/^NA$/, ''));

  ngOnInit(): void {
    // Required inputs cannot be read in the constructor yet, and ask needs the vehicle.
    void this.getFastagList();
  }

  protected readonly getFastagList = async (): Promise<void> => {
    const waits = this.commonService.patience();
    await this.found.load();
    const reply = this.found.value();
    // During setup, a successful reply that carries a message means that the vehicle is turned
    // away. In the other cases the template shows the outcome by itself. The check for destroyed
    // comes first, since emitting from an output of a destroyed component throws an error.
    if (this.life.destroyed || !waits() || !this.setup() || !reply?.success || !reply.data?.message) return;
    void this.commonService.errorToast(reply.data.message);
    this.turnedAway.emit();
  };

  /**
   * The assertion holds because the button is disabled while bank is undefined.
   */
  protected readonly changeFastag = (): Promise<unknown> => this.taken()(this.bank()!);

  private async ask(): Promise<Answer<SuccessReply<VehicleBillers>>> {
    // The chassis number counts only after a reply that asked for it. With " AB12 " in the field
    // "AB12" is sent; with blanks only, the trimmed text is empty and the vehicle number goes out
    // again.
    const number = (this.chassisVerify() && this.chassisNo().trim()) || this.vehicle().vehicleNumber;
    const answer = await this.commonService.request(this.onboardingService.getVehicleRequestDetails(number));
    // A failed answer that wants the chassis number is passed on as a good one, so that its reply
    // lands in found and chassisVerify can see that success is false. As a failure it would show
    // an error instead of the question.
    if (answer.ok || !answer.reply?.data?.retryWithChassisNumber) return withData(answer);
    return { ok: true, reply: answer.reply }; // a question, not a failure
  }
}
