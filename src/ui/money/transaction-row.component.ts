import { booleanAttribute, Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline, checkmarkCircleOutline, timeOutline } from 'ionicons/icons';

/** How a payment stands, with the sign that tells it. */
const STATES = {
  success: { icon: 'checkmark-circle-outline', label: 'Successful' },
  pending: { icon: 'time-outline', label: 'Pending' },
  failed: { icon: 'alert-circle-outline', label: 'Failed' },
  cancelled: { icon: 'alert-circle-outline', label: 'Cancelled' },
} as const;

export type PaymentState = keyof typeof STATES;

export interface TransactionLine {
  heading?: string | null;
  /** Which way the money went. */
  type?: string;
  /** Money that was to come in: its amount has no sign, and its hue tells whether it came. */
  outcome?: string;
  /** In place of a type, for payments to elsewhere: a sign tells how each stands. */
  state?: PaymentState;
  card?: boolean;
  /** The arrow alone tells which way a card's money went. */
  unsigned?: boolean;
  note?: string | null;
  amount?: string | number;
  date?: string | null;
}

/**
 * One line of a statement: a button where it opens its details. Sign, hue and arrow all tell which way the money went.
 * Wallets and cards draw the arrows and signs differently; an unknown type has neither, and no amount. Where nothing
 * moved, the type "NONE" shows the plain amount. What else belongs to the line goes between the tags.
 */
@Component({
  selector: '[appTransactionRow]',
  imports: [IonIcon],
  host: { '[class]': 'way()?.hue', '[class.chosen]': 'chosen()' },
  styleUrl: './transaction-row.component.scss',
  template: `
    <span class="badge">
      @if (sign(); as sign) {
        <ion-icon role="img" [name]="sign.icon" [attr.aria-label]="sign.label" />
      } @else if (way()?.turn; as turn) {
        <svg viewBox="0 0 24 24" aria-hidden="true" [style.rotate]="turn"><path d="M7 17 17 7M8.5 7H17v8.5" /></svg>
      }
    </span>
    <span class="text">
      <span>
        <strong>{{ line().heading }}</strong>
        @if (way(); as way) {
          <strong class="money">{{ line().unsigned ? '' : way.sign }}{{ line().amount }}</strong>
        }
      </span>
      <span>
        <span class="note">{{ line().note }}</span>
        <span class="date">{{ line().date }}</span>
      </span>
    </span>
    <ng-content />
  `,
})
export class TransactionRowComponent {
  readonly line = input.required<TransactionLine>();
  /** Its arrow and its note tell the outcome too. */
  readonly told = input(false, { transform: booleanAttribute });
  /** Its details are open. */
  readonly chosen = input(false);
  protected readonly sign = computed(() => {
    const state = this.line().state;
    return state && STATES[state];
  });
  protected readonly way = computed(() => {
    if (this.line().state) return { hue: `state ${this.line().state}`, sign: '', turn: '' };
    const outcome = this.line().outcome?.toLowerCase();
    if (outcome) {
      const came = outcome === 'success';
      const hue = `${came ? 'credit' : ''} ${outcome} ${this.told() ? 'told' : ''}`;
      return { hue, sign: '', turn: this.told() && !came ? '0deg' : '180deg' };
    }
    switch (this.line().type?.toUpperCase()) {
      case 'DEBIT':
        return { hue: 'debit', ...(this.line().card ? { sign: '-', turn: '90deg' } : { sign: '- ', turn: '0deg' }) };
      case 'CREDIT':
        return { hue: 'credit', ...(this.line().card ? { sign: '', turn: '0deg' } : { sign: '+ ', turn: '180deg' }) };
      case 'NONE':
        return { hue: '', sign: '', turn: '' };
      default:
        return undefined;
    }
  });

  constructor() {
    addIcons({ alertCircleOutline, checkmarkCircleOutline, timeOutline });
  }
}
