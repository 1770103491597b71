/*
 * A sample onboarding form that shows the shared form controls at work. The entry signal holds the
 * values, form() ties its fields and rules to it, and the template binds the controls to those
 * fields. Edits flow back into the signal, the rules run again, and Next is enabled once the whole
 * form is valid. One of the two date windows stands outside the form, bound to a signal of its
 * own.
 */
import { Component, signal } from '@angular/core';
import { form, FormField, maxLength, minLength, pattern, required } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { onlyAmount } from '../../ui/forms/amount.directive';
import { DateWindowComponent } from '../../ui/forms/date-window.component';
import { DocumentSlotComponent } from '../../ui/documents/document-slot.component';
import { FieldProblemDirective } from '../../ui/forms/field-problem.directive';
import { KeepDirective } from '../../ui/forms/keep.directive';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { WizardStepComponent } from '../../ui/page/wizard-step.component';

/**
 * Display names; the page derives the stored values from them.
 */
const states = ['Andhra Pradesh', 'Gujarat', 'Karnataka', 'Madhya Pradesh', 'Maharashtra', 'Rajasthan', 'Tamil Nadu'];

@Component({
  selector: 'app-gallery-form',
  imports: [
    DateWindowComponent,
    DocumentSlotComponent,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonToolbar,
    KeepDirective,
    PageHeaderComponent,
    PickerFieldComponent,
    WizardStepComponent,
  ],
  template: `
    <app-page-header heading="Customer Onboarding" back="/gallery">
      <app-wizard-step heading="Basic Info" [step]="2" [of]="5" />
    </app-page-header>
    <ion-content>
      <div class="page">
        <section class="panel" style="display: grid; gap: 12px">
          <ion-input label="Address *" labelPlacement="stacked" [formField]="fields.address" />
          <app-picker-field label="State *" placeholder="Select state" [options]="states" [formField]="fields.state" />
          <ion-input label="Pin Code *" labelPlacement="stacked" inputmode="numeric" [formField]="fields.pin" />
          <ion-input
            class="digits"
            label="Amount"
            labelPlacement="stacked"
            inputmode="decimal"
            [appKeep]="onlyAmount"
            [formField]="fields.amount"
          />
          <app-date-window [rules]="{ days: 90 }" [formField]="fields.window" />
          <app-date-window time fromFirst [value]="moments()" (valueChange)="moments.set($event)" />
          <app-document-slot label="PAN Card *" />
        </section>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar><ion-button expand="block" [disabled]="!fields().valid()">Next</ion-button></ion-toolbar>
    </ion-footer>
  `,
})
export class FormPage {
  /**
   * A template reaches only members of its class, so the imported function is handed on as a
   * field.
   */
  protected readonly onlyAmount = onlyAmount;
  /**
   * Shown as written but stored in capitals: "Tamil Nadu" becomes the value "TAMIL NADU".
   */
  protected readonly states = states.map((text) => ({ value: text.toUpperCase(), text }));
  /**
   * Belongs to the window with times. It is no part of entry, so its content has no say in whether
   * Next is enabled.
   */
  protected readonly moments = signal({ from: '', to: '' });
  /**
   * The address is filled in and the state is not, so the page opens with Next disabled until a
   * state is chosen. The keys here are the paths that the rules and the template use, so a renamed
   * key must change in all three places.
   */
  private readonly entry = signal({
    address: 'Gat 214, Chakan MIDC Road',
    state: '',
    pin: '',
    amount: '',
    window: { from: '', to: '' },
  });
  /**
   * The anchored pattern takes exactly six digits: "410501" passes, "41050" and "4105011" do not.
   * The amount's limit counts characters, the point included, so "1234567.89" with its ten just
   * fits. The window has no rule here.
   */
  protected readonly fields = form(this.entry, (path) => {
    required(path.address, { message: 'Please enter address' });
    required(path.state, { message: 'Please select state' });
    pattern(path.pin, /^\d{6}$/, { message: 'Please enter valid pin code' });
    minLength(path.amount, 1);
    maxLength(path.amount, 10);
  });
}
