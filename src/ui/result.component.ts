/*
 * Shows how something ended: a picture, or a spinner while there is no picture yet, then the
 * texts, an amount and pairs of label and value. The component keeps no state of its own. What it
 * draws comes in through `result`, `open` and `button`, and a press goes out as `again` or
 * `leave`, so the page around it does the asking and the navigating.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { type Amount, moneyParts } from '../services/core/amounts';
import { type Pair, PairsComponent } from './pairs.component';
import { PictureComponent } from './picture.component';

/**
 * The value of `picture` also becomes a class of the host element, beside `page` and `slim`, so
 * the stylesheet can tell the outcomes apart.
 */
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

/** How something ended, and the way on. */
@Component({
  selector: 'app-result',
  imports: [IonButton, IonSpinner, PairsComponent, PictureComponent],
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
    <footer>
      @if (open()) {
        <ion-button (click)="again.emit()">Check status again</ion-button>
      }
      @if (button(); as text) {
        <ion-button [fill]="open() ? 'outline' : 'solid'" (click)="leave.emit()">{{ text }}</ion-button>
      }
    </footer>
  `,
})
export class ResultComponent {
  readonly result = input.required<Result>();
  /** The outcome is not known: asking again may tell. */
  readonly open = input(false);
  readonly again = output();
  /** What the button says that leaves the page. */
  readonly button = input<string>();
  readonly leave = output();
  protected readonly amount = computed(() => {
    // Without an amount this is undefined, and the template then leaves out the whole figure
    // instead of showing an empty one.
    const { amount } = this.result();
    return amount ? moneyParts(amount) : undefined;
  });
}
