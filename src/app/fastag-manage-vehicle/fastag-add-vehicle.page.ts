/*
 * Takes a vehicle's number, class, tag issuer and whether it is commercial, and sends them to be
 * added. One signal holds the entries: the form writes into it and checks it, and the button stays
 * disabled until all rules are met. The class and the issuer are chosen from two lists that are
 * requested as soon as the page is built. What is sent is the signal's content at the time of the
 * tap.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormField, pattern, required } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import type { Id } from '../../services/records/records';
import { ActionDirective } from '../../ui/page/action.directive';
import { FieldProblemDirective } from '../../ui/forms/field-problem.directive';
import { KeepDirective, lettersAndDigits } from '../../ui/forms/keep.directive';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';

/** State, district, series and number: the older ones are shorter. */
const VRN = /^[a-z]{2}\d{1,2}[a-z]{0,3}\d{4}$/i;

@Component({
  selector: 'app-fastag-add-vehicle',
  imports: [
    ActionDirective,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonToggle,
    IonToolbar,
    KeepDirective,
    PageHeaderComponent,
    PickerFieldComponent,
  ],
  styles: `
    .panel {
      display: grid;
      gap: 12px;
    }
    strong {
      margin-inline-start: 8px;
    }
  `,
  template: `
    <app-page-header heading="Add Vehicle" [back]="list" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <ion-input
            label="Vehicle number *"
            labelPlacement="stacked"
            autocapitalize="characters"
            [appKeep]="tenCharacters"
            [formField]="fields.vrn"
          />
          <ion-toggle justify="space-between" [formField]="fields.isCommercial">
            Commercial Vehicle * <strong>{{ vehicle().isCommercial ? 'Yes' : 'No' }}</strong>
          </ion-toggle>
          <app-picker-field
            label="Vehicle class *"
            placeholder="Select Vehicle Class"
            [options]="classes()"
            [source]="classList"
            [formField]="fields.vehicleId"
          />
          <app-picker-field
            label="FasTag Issuer *"
            placeholder="Select Your FASTag Bank"
            [options]="issuers()"
            [source]="issuerList"
            [formField]="fields.billerId"
          />
        </section>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!fields().valid()" [appAction]="add">Add Vehicle</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('fastag-add-vehicle.page')
export class FastagAddVehiclePage {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);
  private readonly nav = inject(NavController);

  protected readonly list = '/fastag-vehicle-list';
  /**
   * The form keeps no copy of its own: what is typed or picked lands here, and this object is what
   * gets sent. Its keys are therefore also the names that the service receives. Class and issuer
   * start empty, so `required` holds the button back until both are picked.
   */
  protected readonly vehicle = signal<{ vrn: string; isCommercial: boolean; vehicleId: Id; billerId: Id }>({
    vrn: '',
    isCommercial: true,
    vehicleId: '',
    billerId: '',
  });
  /**
   * The number has one message for both of its rules, as a missing and a misspelt one need the
   * same hint. 'ZZ09B4321' passes, and so does 'ZZ94321' with one district digit and no series;
   * 'ZZ0943' fails, because at least five digits are needed. The toggle has no rule, since both of
   * its positions are valid.
   */
  protected readonly fields = form(this.vehicle, (path) => {
    const message = 'Enter valid vehicle number (eg.- ZZ09B4321)';
    required(path.vrn, { message });
    pattern(path.vrn, VRN, { message });
    required(path.vehicleId, { message: 'Select Vehicle Class' });
    required(path.billerId, { message: 'Select Your FASTag Bank' });
  });

  /**
   * The template hands this to the picker as its source, next to the options derived from it in
   * `classes`.
   */
  protected readonly classList = fetched(() => this.commonService.request(this.fastagService.getVehicleClassService()));
  protected readonly issuerList = fetched(() =>
    this.commonService.request(this.fastagService.getFasTagProvidersListService()),
  );
  /**
   * Empty until the list has been read. The id is what the form keeps; the text is for the eye
   * only: class 'VC4' with the description 'Car' reads 'VC4 - Car'.
   */
  protected readonly classes = computed(() =>
    (this.classList.value()?.data ?? []).map((one) => ({
      value: one.id,
      text: `${one.vehicleClass} - ${one.vehicleDesc}`,
    })),
  );
  /**
   * Keeps the `billerId` as the value, which the form stores under the same name.
   */
  protected readonly issuers = computed(() =>
    (this.issuerList.value()?.data ?? []).map((one) => ({
      value: one.billerId,
      text: one.billerName,
      logo: one.billerLogo,
    })),
  );
  protected readonly tenCharacters = (text: string): string => lettersAndDigits(text).slice(0, 10);
  /**
   * An arrow function, because the template passes it to the button as a value and `this` must
   * still be the page when it is called.
   */
  protected readonly add = (): Promise<void> => this.fasTagAddVehicle();

  constructor() {
    // Neither list waits for the other, and the number can be typed before they arrive.
    void this.classList.load();
    void this.issuerList.load();
  }

  private async fasTagAddVehicle(): Promise<void> {
    const asked = this.fastagService.fasTagAddVehicleService(this.vehicle());
    // The number goes along as `about`, to name the vehicle that the change concerns. A refusal
    // keeps the page open with its entries, so they can be corrected and sent again.
    const added = await this.commonService.change(asked, { loader: 'fastag', toast: true, about: this.vehicle().vrn });
    // Without an answer, the list tells whether the vehicle is there.
    if (added.state !== 'refused' && added.awaited) await this.nav.navigateRoot(this.list);
  }
}
