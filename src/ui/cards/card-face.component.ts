/*
 * Draws a prepaid card with its name, number and balance on whatever element carries the
 * attribute, so the parent decides whether that is a button. The balance area has three states,
 * tried in order: a failure with a way to try again, then the amount, then a loading bar. A
 * failure therefore hides a balance that was read earlier. All values come from the parent;
 * nothing is loaded here.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { type Amount, moneyParts } from '../../services/core/text/amounts';

/** A card as one holds it: a button where it opens the card's own page. */
@Component({
  selector: '[appCardFace]',
  imports: [IonButton],
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      width: 100%;
      max-width: 360px;
      min-height: 196px;
      box-sizing: border-box;
      padding: 20px;
      border: 0;
      border-radius: 16px;
      background: var(--accent);
      color: #fff;
      text-align: start;
    }
    strong {
      font: var(--t-head);
      text-transform: capitalize;
      overflow-wrap: anywhere;
    }
    .number {
      letter-spacing: 0.08em;
    }
    .foot {
      display: flex;
      flex-wrap: wrap;
      align-items: flex-end;
      justify-content: space-between;
      gap: 8px;
      margin-top: auto;
      padding-top: var(--gap-l);
    }
    .foot > span:first-child {
      font: var(--t-note);
    }
    .amount {
      display: block;
      min-height: 1lh;
      color: inherit;
      font-size: min(2.125rem, 11vw);
    }
    i {
      display: block;
      width: 160px;
      height: 1lh;
      border-radius: 4px;
      background: rgb(255 255 255 / 0.3);
    }
    .kind {
      padding: 3px 8px;
      margin-inline-start: auto;
      border: 1px solid;
      border-radius: 6px;
      font: var(--t-strong);
    }
    ion-button {
      --color: #fff;
      --padding-start: 0;
      text-decoration: underline;
      vertical-align: middle;
    }
  `,
  template: `
    <strong>{{ name() }}</strong>
    @if (number()) {
      <span class="number">{{ number() }}</span>
    }
    <span class="foot">
      <span>
        Card balance
        @if (failure() !== undefined) {
          could not be read<br />{{ failure() }}
          <ion-button fill="clear" size="small" (click)="retry.emit()">Try again</ion-button>
        } @else if (parts(); as amount) {
          <span class="amount"
            >{{ amount.rupees }}<small>{{ amount.paise }}</small></span
          >
        } @else {
          <span class="amount" role="status" aria-label="Loading"><i></i></span>
        }
      </span>
      <span class="kind" aria-hidden="true">Card</span>
    </span>
  `,
})
export class CardFaceComponent {
  readonly name = input<string>();
  /** As it is shown. */
  readonly number = input<string>();
  /** Undefined while it is being read; null where the platform does not know it. */
  readonly balance = input.required<Amount>();
  /** Why it could not be read. */
  readonly failure = input<string>();
  /**
   * Asks the parent to read the balance again. The failure stays in view until the parent sets
   * `failure` back to undefined; an empty text would still count as a failure.
   */
  readonly retry = output();
  /**
   * Undefined here is what brings up the loading bar, so it must not be returned for a balance
   * that has been read.
   */
  protected readonly parts = computed(() => {
    // Compared with undefined and not tested for truth, because 0 and null are answers as well: a
    // balance of 0 must not look as if it were still loading.
    const balance = this.balance();
    return balance === undefined ? undefined : moneyParts(balance, { zero: '₹0', unset: '–' });
  });
}
