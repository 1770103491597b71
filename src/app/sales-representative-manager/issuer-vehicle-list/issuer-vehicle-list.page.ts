/*
 * Shows an approved customer's vehicles in the shared list and finds out whether more may be
 * added. Each entry reads the handed-over customer, brings the list up to date and, for sales
 * agents, asks about adding anew. The customer id in that answer makes the add button appear and
 * later travels to the form. If the question fails, a footer offers to ask again while the list
 * stays usable. Documents open from the row itself, with no further request.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { received } from '../../../services/core/page/hand-off';
import { onEnter } from '../../../services/core/page/page-life';
import { fetched } from '../../../services/core/request/fetched';
import { plateText } from '../../../services/customer-vehicle';
import type { IssuerVehicleRow } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import type { Pair } from '../../../ui/page/pairs.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { TryAgainComponent } from '../../../ui/page/try-again.component';
import { statusNote } from '../../../ui/vehicles/tag-status';
import type { ListedVehicle, VehicleAction } from '../../../ui/vehicles/vehicle-card.component';
import { commercialLine, customerVehicles, isSalesAgent } from '../customer-vehicles/customer-vehicles';
import { CustomerVehiclesComponent } from '../customer-vehicles/customer-vehicles.component';
import { DocumentNamesComponent } from '../customer-vehicles/document-names.component';
import type { IssuerAddVehicleHandoff, IssuerCustomerHandoff } from '../customer-vehicles/hand-offs';

type Vehicle = ListedVehicle & IssuerVehicleRow;

/**
 * Brings a row into the shape of the shared cards. The key joins number and tag, so vehicle X1
 * with tags 7 and 8 gives 'X1 7' and 'X1 8', two separate cards. Any is_commercial other than
 * 'Yes', even a missing one, counts as non-commercial. An active of true or 'true' is green, false
 * or 'false' grey, and anything else gets the ink colour.
 */
const listed = (row: IssuerVehicleRow): Vehicle => ({
  ...row,
  plate: plateText(row.vrn, row.chassisNo),
  key: `${row.vrn} ${row.tag_id}`,
  ...commercialLine(row.is_commercial === 'Yes'),
  hue: { true: 'var(--green)', false: 'var(--grey)' }[String(row.active)] ?? 'var(--ink)',
  status: row.tag_status ?? '',
});

/** An approved customer's vehicles, as the issuing bank has them. */
@Component({
  selector: 'app-issuer-vehicle-list',
  imports: [CustomerVehiclesComponent, DocumentNamesComponent, IonFooter, IonToolbar, TrayComponent, TryAgainComponent],
  template: `
    <app-customer-vehicles
      [vehicles]="vehicles"
      screenName="Approved"
      [back]="back"
      [noteOf]="statusNote"
      [details]="details"
      [actions]="actions"
      [addable]="issuerCustomerId() !== undefined"
      (added)="addVehicle()"
    >
      <app-tray name="documents" heading="Document List" [(open)]="vehicles.tray">
        @if (chosen(); as vehicle) {
          <strong class="plate" [class.commercial]="vehicle.commercial">{{ vehicle.plate }}</strong>
        }
        <app-document-names [names]="documents()" />
      </app-tray>
    </app-customer-vehicles>
    @if (access.failed() && !access.value()) {
      <ion-footer>
        <ion-toolbar>
          <app-try-again
            [text]="'It is not known whether you can add vehicles. ' + access.failure()"
            (retry)="access.load()"
          />
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('issuer-vehicle-list.page')
export class IssuerVehicleListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);
  /**
   * Kept as a function and called at each use, not read once for the life of the page.
   */
  private readonly customer = received<IssuerCustomerHandoff>();

  protected readonly vehicles = customerVehicles({
    // The `!` relies on enter(), which turns back before the list is asked for if there is no
    // customer.
    ask: (page) => this.onboardingService.getIssuerVehicleList({ ...page, userId: this.customer()!.id }),
    rows: ({ data }) => data,
    row: listed,
  });
  /** Whether the bank lets vehicles be added. */
  protected readonly access = fetched(() => this.checkAddVehicle());
  /** The bank's id of the customer, if it does. */
  protected readonly issuerCustomerId = computed(() => this.access.value()?.data?.customerId || undefined);
  /**
   * Stays set after the tray closes, until another vehicle is chosen.
   */
  protected readonly chosen = signal<Vehicle | undefined>(undefined);
  /**
   * The order must match the labels of DocumentNamesComponent: otherDoc stands second, under
   * Additional Document. Before a choice all five are undefined.
   */
  protected readonly documents = computed(() => {
    const vehicle = this.chosen();
    return [vehicle?.rcBookPhoto, vehicle?.otherDoc, vehicle?.frontPhoto, vehicle?.backPhoto, vehicle?.fastagPhoto];
  });
  protected readonly statusNote = statusNote;

  constructor() {
    // Ionic can keep a page alive and show it again without a new constructor call, so the work
    // belongs to entering.
    onEnter(() => this.enter());
  }

  private enter(): void {
    const customer = this.customer();
    if (!customer) return void this.back();
    // Passes no `added`, so coming back to the same customer reloads the list and keeps the
    // search; another customer starts over.
    void this.vehicles.enter(customer.id);
    // Cleared before asking, so that an earlier customer's answer does not offer the button for
    // this one.
    this.access.clear();
    // For other users nothing is asked, so issuerCustomerId stays undefined and the button hidden.
    if (isSalesAgent()) void this.access.load();
  }

  /** A refusal is an answer: this customer gets no more vehicles. */
  private async checkAddVehicle() {
    const answer = await this.commonService.request(this.onboardingService.checkAddVehicle(this.customer()!.mobNo));
    // A refusal becomes a successful reply without a customerId: no button, and no footer either.
    // Other failures pass unchanged, and the footer then offers another try.
    return !answer.ok && answer.fate === 'refused'
      ? { ok: true as const, reply: { success: false, data: {} } }
      : answer;
  }

  protected readonly details = (vehicle: Vehicle): Pair[] => [
    { label: 'Engine Number', value: vehicle.engineNumber },
    { label: 'Chassis Number', value: vehicle.chasisNumber },
    { label: 'Tag Sequence Number', value: vehicle.barcode },
    { label: 'Tag Class', value: vehicle.tag_class },
    { label: 'Tag Id', value: vehicle.tag_id, wide: true },
  ];

  protected readonly actions = (vehicle: Vehicle): VehicleAction[] => [
    { text: 'View Docs', icon: 'eye-outline', run: () => this.openTray(vehicle) },
  ];

  /**
   * Sets the vehicle before the tray, so the plate and names in it belong to the card that was
   * tapped.
   */
  private async openTray(vehicle: Vehicle): Promise<void> {
    this.chosen.set(vehicle);
    this.vehicles.tray.set('documents');
  }

  /**
   * Runs only from the add button, which needs a defined issuerCustomerId; the second `!` rests on
   * that. Both ids go along, the one from the hand-off as customerId and the bank's as
   * issuerCustomerId.
   */
  protected addVehicle(): void {
    const { id: customerId, mobNo } = this.customer()!;
    const handOff = { customerId, mobNo, issuerCustomerId: this.issuerCustomerId()! };
    void this.commonService.openWith('/issuer-add-vehicle', handOff satisfies IssuerAddVehicleHandoff);
  }

  /**
   * Serves the header, the hardware button and an entry without a customer alike.
   */
  protected readonly back = (): unknown => this.nav.navigateBack('/approved-customers');
}
