import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { type Amount, moneyParts } from '../../services/core/text/amounts';

/** A balance as the main amount of a screen, with the moment it was read. */
@Component({
  selector: 'app-balance',
  imports: [IonButton],
  styles: `
    :host {
      display: block;
      color: var(--ink-soft);
    }
    .amount {
      display: block;
      margin: 4px 0 2px;
      color: var(--ink);
    }
    .none {
      font: var(--t-head);
      line-height: 48px; /* as high as an amount */
    }
    i {
      display: block;
      width: 200px;
      height: 1lh;
      border-radius: 4px;
      background: #dde4ee;
    }
    .stamp {
      font: var(--t-note);
    }
    .unknown {
      visibility: hidden; /* as many lines as there will be */
    }
    p {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: 44px;
      margin: 4px 0 0;
      color: var(--ink);
    }
    ion-button {
      flex: none;
    }
  `,
  template: `
    {{ label() }}
    @if (failed()) {
      <p role="alert">
        <span>Your balance could not be read. {{ text() }}</span>
        <ion-button fill="clear" size="small" (click)="retry.emit()">Try again</ion-button>
      </p>
    } @else if (parts(); as amount) {
      <strong class="amount" [class.none]="this.amount() === null"
        >{{ amount.rupees }}<small>{{ amount.paise }}</small></strong
      >
      @if (!plain()) {
        <span class="stamp">Wallet balance last updated on {{ stamp() }}</span>
      }
    } @else {
      <span class="amount" role="status" aria-label="Loading"><i></i></span>
      @if (!plain()) {
        <span class="stamp unknown">Wallet balance last updated on {{ stamp() }}</span>
      }
    }
  `,
})
export class BalanceComponent {
  readonly label = input.required<string>();
  /** Nothing while it is being read; `null` where the backend does not know it, which is not zero. */
  readonly amount = input<Amount>();
  readonly readAt = input<Date>();
  readonly zero = input('₹0.00');
  /** Without the moment. */
  readonly plain = input(false, { transform: booleanAttribute });
  /** Without paise, rounded. */
  readonly whole = input(false, { transform: booleanAttribute });
  /** It could not be read: an old figure would tell that a top-up was lost. */
  readonly failed = input(false);
  /** Why. */
  readonly text = input<string>();
  readonly retry = output();
  protected readonly parts = computed(() => {
    const amount = this.amount();
    if (amount === undefined) return undefined;
    const texts = { zero: this.zero(), unset: 'Not known' };
    return this.whole() && amount !== null
      ? { ...moneyParts(Math.round(Number(amount)), texts), paise: '' }
      : moneyParts(amount, texts);
  });
  protected readonly stamp = computed(() => {
    const text = String(this.readAt() ?? new Date());
    return text.slice(0, 11) + text.slice(16, 21);
  });
}
