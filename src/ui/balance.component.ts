/*
 * Shows an amount split into rupees and paise above the time it was read, or a grey bar as long as
 * no amount is given. Both texts are computed from the inputs, so new values show by themselves.
 */
import { Component, computed, input } from '@angular/core';
import { type Amount, moneyParts } from '../services/core/amounts';

/** The wallet's balance as the main amount of a screen, with the moment it was read. */
@Component({
  selector: 'app-balance',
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
  `,
  template: `
    {{ label() }}
    @if (parts(); as amount) {
      <strong class="amount"
        >{{ amount.rupees }}<small>{{ amount.paise }}</small></strong
      >
      <span class="stamp">Wallet balance last updated on {{ stamp() }}</span>
    } @else {
      <span class="amount" role="status" aria-label="Loading"><i></i></span>
      <span class="stamp">&nbsp;</span>
    }
  `,
})
export class BalanceComponent {
  readonly label = input.required<string>();
  /** Nothing while it is being read. */
  readonly amount = input<Amount>();
  readonly readAt = input<Date>();
  /**
   * Only undefined means loading; an amount of zero still goes to moneyParts and is shown.
   */
  protected readonly parts = computed(() => {
    const amount = this.amount();
    return amount === undefined ? undefined : moneyParts(amount, { unset: '–' });
  });
  protected readonly stamp = computed(() => {
    // A Date as text starts like 'Tue Mar 05 2024 14:07:33'. Characters 0 to 10 and 16 to 20 leave
    // 'Tue Mar 05 14:07', without year and seconds; a missing date gives an empty stamp.
    const text = String(this.readAt() ?? '');
    return text.slice(0, 11) + text.slice(16, 21);
  });
}
