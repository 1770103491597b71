import { Component, computed, input } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { type Amount, moneyParts } from '../services/core/amounts';
import { type Pair, PairsComponent } from './pairs.component';
import { PictureComponent } from './picture.component';

export interface Result {
  /** Missing while the outcome is being asked for. */
  picture?: 'success' | 'failed' | 'pending' | 'empty';
  /** A line over the heading. */
  about?: string;
  heading: string;
  text?: string;
  amount?: Amount;
  pairs?: readonly Pair[];
}

/** How something ended. The buttons between the tags stand at the foot. */
@Component({
  selector: 'app-result',
  imports: [IonSpinner, PairsComponent, PictureComponent],
  host: { class: 'page slim', '[class]': 'result().picture' },
  styleUrl: './result.component.scss',
  template: `
    <div role="status">
      @if (result().picture; as kind) {
        <app-picture [kind]="kind" />
      } @else {
        <ion-spinner name="crescent" aria-hidden="true" />
      }
      <span>{{ result().about }}</span>
      <h2>{{ result().heading }}</h2>
      @if (amount(); as amount) {
        <strong class="amount"
          >{{ amount.rupees }}<small>{{ amount.paise }}</small></strong
        >
      }
      <p>{{ result().text }}</p>
    </div>
    @if (result().pairs; as pairs) {
      <app-pairs [pairs]="pairs" />
    }
    <footer><ng-content /></footer>
  `,
})
export class ResultComponent {
  readonly result = input.required<Result>();
  protected readonly amount = computed(() => {
    const { amount } = this.result();
    return amount ? moneyParts(amount) : undefined;
  });
}
