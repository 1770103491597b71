/*
 * Takes the trip's names and cost and saves it as the end of the wizard. The form works on the
 * draft shared with the other steps, and saveInput turns that draft into what the service expects.
 * Whether the result has a tripId decides between editing a saved trip and creating a new one;
 * both go through TripChanges with the wizard's origin.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Guarded } from '../../../services/core/faults';
import { TripService } from '../../../services/trip.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { isCost } from '../cost';
import { TripCostFieldComponent } from '../trip-cost-field.component';
import { TripChanges } from '../trip-changes';
import { costOf, estimateOf, saveInput } from '../trip-draft';
import { tripForm } from '../trip-form';
import { TripNameFieldsComponent } from '../trip-name-fields.component';
import { listPath } from '../trip-rows';
import { wizardStep } from '../wizard-page';

/** Names a trip and saves it. */
@Component({
  selector: 'app-new-trip-save',
  imports: [
    ActionDirective,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    TripCostFieldComponent,
    TripNameFieldsComponent,
    WizardStepComponent,
  ],
  templateUrl: './new-trip-save.component.html',
  styles: `
    .panel {
      display: grid;
      gap: 12px;
    }
  `,
})
@Guarded('new-trip-save.component')
export class NewTripSaveComponent {
  private readonly changes = inject(TripChanges);
  private readonly trips = inject(TripService);
  protected readonly step = wizardStep('new-trip-map');
  protected readonly draft = this.step.draft;

  /**
   * The form is bound to the draft itself and not to a copy, so entries are still there after a
   * step back.
   */
  protected readonly fields = tripForm(this.draft, () => this.draft().before);
  protected readonly cost = computed(() => costOf(this.draft()));
  /**
   * The amount the trip had before editing goes ahead of the estimate, and `??` lets a 0 stand: 0
   * before and an estimate of 850 give 0, not 850.
   */
  protected readonly usual = computed(() => this.draft().before?.amount ?? estimateOf(this.draft())?.totalFareAmount);
  /**
   * A cost of 0 can be saved; a missing or half-typed one cannot.
   */
  protected readonly complete = computed(() => this.fields().valid() && isCost(this.cost()));

  protected readonly tripCreate = async (): Promise<void> => {
    const trip = saveInput(this.draft());
    const origin = this.step.origin();
    // An edit is given the address of the pending trips' list; a new trip instead hands over a
    // short summary of itself.
    if (trip.tripId) await this.changes.saveFrom(origin, this.trips.editTripService(trip), listPath('PENDING'));
    else {
      const { tripName, plannedTripStartTime } = trip;
      // Read from the draft because the summary needs the plate number, not just what is sent to
      // save the trip.
      const vrn = this.draft().vehicle?.vehicleNumber;
      // Wrapped in a function, so the request is built when create() calls for it.
      const asked = () => this.trips.createTripService(trip);
      await this.changes.create({ tripName, plannedTripStartTime, vrn }, origin, asked);
    }
  };
}
