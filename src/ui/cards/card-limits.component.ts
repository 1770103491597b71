import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { wholeAmount } from '../forms/amount.directive';
import { KeepDirective } from '../forms/keep.directive';
import { ProblemDirective } from '../forms/problem.directive';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { ActionDirective } from '../page/action.directive';
import { TryAgainComponent } from '../page/try-again.component';
import type { CardLimits } from './card-limits';

/** The form for the limits of online payments. */
@Component({
  selector: 'app-card-limits',
  imports: [
    ActionDirective,
    IonButton,
    IonInput,
    KeepDirective,
    ProblemDirective,
    SkeletonRowsComponent,
    TryAgainComponent,
  ],
  styles: `
    div {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(240px, 1fr));
      gap: 12px;
      align-items: start;
      margin-bottom: var(--gap);
    }
  `,
  template: `
    @let it = limits();
    @if (it.failure() !== undefined) {
      <app-try-again what="The limits could not be read." [text]="it.failure()" (retry)="it.load()" />
    } @else if (it.limits(); as values) {
      <div>
        @for (field of it.fields; track field.name) {
          <ion-input
            class="digits"
            labelPlacement="stacked"
            inputmode="numeric"
            [label]="field.label"
            [appKeep]="whole"
            [value]="values[field.name]"
            [appProblem]="it.problem(field.name)"
            (ionInput)="it.edit(field.name, $event.detail.value ?? '')"
            (ionBlur)="it.touch()"
          >
            <span slot="end">{{ field.unit }}</span>
          </ion-input>
        }
      </div>
      <ion-button expand="block" [disabled]="!it.ready()" [appAction]="save()">Save</ion-button>
    } @else {
      <app-skeleton-rows [rows]="2" />
    }
  `,
})
export class CardLimitsComponent {
  readonly limits = input.required<CardLimits>();
  readonly save = input.required<() => Promise<unknown>>();
  protected readonly whole = wholeAmount;
}
