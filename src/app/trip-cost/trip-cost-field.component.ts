/*
 * Shows the planned cost and lets the user change it. A usable amount is shown as text with a
 * button, and the input opens only after a confirmed question; without a usable amount it is open
 * at once. What is typed goes straight into `amount`, and leaving the field puts the usual amount
 * in place of a text that is no cost.
 */
import { Component, computed, inject, input, linkedSignal, model } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { createOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { AmountDirective } from '../../ui/forms/amount.directive';
import { isCost } from './cost';

/** The planned cost. It comes from the toll estimate, so changing it by hand is asked about first. */
@Component({
  selector: 'app-trip-cost-field',
  imports: [AmountDirective, IonButton, IonIcon, IonInput],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    p {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 12px;
      margin: 0;
      font: var(--t-strong);
    }
  `,
  template: `
    @if (editExpense()) {
      <ion-input
        label="Amount *"
        labelPlacement="stacked"
        placeholder="E.g 4500"
        [longest]="10"
        [appAmount]="amount() ?? ''"
        (appAmountChange)="type($event)"
        (ionBlur)="fixedAmount()"
      />
    }
    @if (known()) {
      <p>
        Total Expense is ₹&nbsp;{{ amount() }}
        <ion-button fill="outline" size="small" aria-label="Change the expense" (click)="expenseAlert()">
          <ion-icon slot="icon-only" name="create-outline" aria-hidden="true" />
        </ion-button>
      </p>
    } @else {
      <p role="status">What this trip will cost is not known. Enter the amount to save the trip.</p>
    }
  `,
})
export class TripCostFieldComponent {
  private readonly commonService = inject(CommonService);
  /** The number as it came, or the text that was typed. */
  readonly amount = model.required<number | string | undefined>();
  /** Takes the place of what cannot be an amount. */
  readonly usual = input<number | string>();
  protected readonly known = computed(() => isCost(this.amount()));
  /** Stays open; without any amount it is from the beginning. */
  protected readonly editExpense = linkedSignal<boolean, boolean>({
    source: this.known,
    // Without a cost the field opens. Once the typed text becomes a cost, `before.value` is true
    // and keeps it open, or it would vanish under the typing hand. A cost known from the start has
    // no earlier value and leaves it closed.
    computation: (known, before) => !known || !!before?.value,
  });

  constructor() {
    addIcons({ createOutline });
  }

  protected async expenseAlert(): Promise<void> {
    const header = 'Are you sure you want to change the estimated cost?';
    if (await this.commonService.ask({ header, yes: 'Yes', no: 'No' })) this.editExpense.set(true);
  }

  protected type(text: number | string): void {
    // Compared as text, so that an amount of 4500 stays a number when the input merely reports
    // '4500' back.
    if (text !== String(this.amount() ?? '')) this.amount.set(text);
  }

  protected fixedAmount(): void {
    // An emptied field stays empty. Without a usual amount, a wrong text becomes undefined, and
    // the cost counts as not known.
    if (this.amount() && !isCost(this.amount())) this.amount.set(this.usual());
  }
}
