import { Component, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { onboardingService } from '../../../services/onboarding.service';
import { TripService } from '../../../services/trip.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { isCost } from '../cost';
import { TripCostFieldComponent } from '../trip-cost-field.component';
import { saveInput } from '../trip-draft';
import { tripForm } from '../trip-form';
import { listPath } from '../trip-rows';
import { wizardStep } from '../wizard-page';

/** Names a trip and saves it. */
@Component({
  selector: 'app-new-trip-save',
  imports: [
    ActionDirective,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonTextarea,
    IonToolbar,
    PageHeaderComponent,
    TripCostFieldComponent,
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
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly trips = inject(TripService);
  protected readonly step = wizardStep('new-trip-map');
  protected readonly draft = this.step.draft;

  protected readonly fields = tripForm(this.draft);
  protected readonly usual = computed(() => this.draft().before?.amount ?? this.draft().estimate?.totalFareAmount);
  protected readonly complete = computed(() => this.fields().valid() && isCost(this.draft().expenseAmount));

  protected readonly tripCreate = async (): Promise<void> => {
    const trip = saveInput(this.draft());
    const asked = trip.tripId ? this.trips.editTripService(trip) : this.trips.createTripService(trip);
    const answer = await this.commonService.request(asked, { loader: true });
    if (!answer.ok) {
      const { tripName, tripDesc, lrCode } = answer.errors ?? {};
      return this.commonService.errorToast(tripName || tripDesc || lrCode || answer.text);
    }
    void this.commonService.simpleToast(answer.reply.message ?? '');
    this.onboardingService.dataToSend.next({ clearFil: 'clearFil' });
    await this.nav.navigateBack(listPath(trip.tripId ? 'PENDING' : undefined));
  };
}
