/*
 * Draws how an action ended from one `Result` object: a picture or spinner, the words, an amount
 * and steps, with pairs and buttons in a second block below. The component neither navigates nor
 * asks for the status itself. Its two buttons only emit, and what the parent then hands in as
 * `result` and `open` decides what is drawn next.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { checkmarkCircleOutline, closeCircleOutline, timeOutline } from 'ionicons/icons';
import { type Amount, moneyParts } from '../../services/core/text/amounts';
import { type Pair, PairsComponent } from './pairs.component';
import { PictureComponent } from '../documents/picture.component';

/** One of several things that a result consists of. */
export interface Step {
  /**
   * Serves as the class of the list item and as the key into `icons`, so another state needs an
   * icon there too.
   */
  state: 'done' | 'open' | 'failed';
  /**
   * The list tracks its steps by this text, so it should differ within one result.
   */
  heading: string;
  text?: string;
}

export interface Result {
  /** Missing while the outcome is being asked for. */
  picture?: 'success' | 'failed' | 'pending' | 'empty';
  /** A line over the heading. */
  about?: string;
  heading: string;
  text?: string;
  amount?: Amount;
  steps?: readonly Step[];
  /**
   * Drawn by `app-pairs`, which tracks them by label: no label should come twice.
   */
  pairs?: readonly Pair[];
}

/** How something ended, and the way on. */
@Component({
  selector: 'app-result',
  imports: [IonButton, IonIcon, IonSpinner, PairsComponent, PictureComponent],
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
      <h2 role="heading" [attr.aria-level]="level()">{{ result().heading }}</h2>
      @if (amount(); as amount) {
        <strong class="amount"
          >{{ amount.rupees }}<small>{{ amount.paise }}</small></strong
        >
      }
      @if (result().text; as text) {
        <p>{{ text }}</p>
      }
      @if (result().steps; as steps) {
        <ol>
          @for (step of steps; track step.heading) {
            <li [class]="step.state">
              <ion-icon aria-hidden="true" [name]="icons[step.state]" />
              <strong>{{ step.heading }}</strong>
              <p>{{ step.text }}</p>
            </li>
          }
        </ol>
      }
    </div>
    <div class="rest">
      @if (result().pairs; as pairs) {
        <app-pairs [pairs]="pairs" />
      }
      <footer role="none">
        @if (open()) {
          <ion-button (click)="again.emit()">Check status again</ion-button>
        }
        @if (button(); as text) {
          <ion-button [fill]="open() ? 'outline' : 'solid'" (click)="leave.emit()">{{ text }}</ion-button>
        }
      </footer>
    </div>
  `,
})
export class ResultComponent {
  readonly result = input.required<Result>();
  /** Of the heading: 1 where the page has no other. */
  readonly level = input<1 | 2>(2);
  /** The outcome is not known: asking again may tell. */
  readonly open = input(false);
  /**
   * Comes only from the button that is drawn while `open` is true. That button also turns the
   * leaving one from solid to outline.
   */
  readonly again = output();
  /** What the button says that leaves the page. */
  readonly button = input<string>();
  /**
   * Without a text in `button` there is nothing to tap, and this never fires.
   */
  readonly leave = output();
  /**
   * Each name is the dashed form of an icon that the constructor registers;
   * `checkmarkCircleOutline` is found as `checkmark-circle-outline`. A new icon has to be added in
   * both places.
   */
  protected readonly icons = { done: 'checkmark-circle-outline', open: 'time-outline', failed: 'close-circle-outline' };
  /**
   * Split so that the template can set the paise smaller than the rupees. Undefined leaves the
   * whole line out.
   */
  protected readonly amount = computed(() => {
    const { amount } = this.result();
    return amount ? moneyParts(amount) : undefined;
  });

  constructor() {
    addIcons({ checkmarkCircleOutline, closeCircleOutline, timeOutline });
  }
}
