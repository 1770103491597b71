/*
 * Shows the online payment limits as editable fields, or a retry notice if reading them failed, or
 * placeholder rows until they are there. Field values are bound one way: each edit goes to
 * `limits.edit`, and the text comes back through `limits.limits()`, so the form holds no copy. A
 * field emptied to undefined is passed on as an empty text. Leaving a field calls `touch`, after
 * which limits can be saved even if nothing was typed.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { WholeFieldComponent } from '../forms/whole-field.component';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { ActionDirective } from '../page/action.directive';
import { TryAgainComponent } from '../page/try-again.component';
import type { CardLimits } from './card-limits';

/** The form for the limits of online payments. */
@Component({
  selector: 'app-card-limits',
  imports: [ActionDirective, IonButton, SkeletonRowsComponent, TryAgainComponent, WholeFieldComponent],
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
    @if (it.failed()) {
      <app-try-again what="The limits could not be read." [text]="it.failure()" (retry)="it.load()" />
    } @else if (it.limits(); as values) {
      <div>
        @for (field of it.fields; track field.name) {
          <app-whole-field
            [label]="field.label"
            [unit]="field.unit"
            [problem]="it.problem(field.name)"
            [text]="values[field.name]"
            (textChange)="it.edit(field.name, $event ?? '')"
            (focusout)="it.touch()"
          />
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
  /**
   * A signal that holds a function: `save()` in the template fetches the function for the action
   * directive and does not start saving.
   */
  readonly save = input.required<() => Promise<unknown>>();
}
