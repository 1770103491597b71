/*
 * Shows what was spent with a card and what is left, one line each, or an alert with a retry
 * button when the reading failed. The request belongs to the parent, which passes it in; only the
 * number of taps on each line is kept here. From these counts, the table of periods and the latest
 * reply the lines are computed anew whenever a count or the reply changes.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarClearOutline, calendarOutline, swapVerticalOutline, todayOutline } from 'ionicons/icons';
import type { Fetched } from '../../services/core/request/fetched';
import type { CardSpendSummary } from '../../services/records/prepaid.records';
import type { SuccessReply } from '../../services/records/replies';

type Period = 'Daily' | 'Monthly' | 'Yearly';

/**
 * These names must match the icons registered in the constructor, where calendarClearOutline, for
 * example, becomes 'calendar-clear-outline'.
 */
const ICONS: Record<Period, string> = {
  Daily: 'today-outline',
  Monthly: 'calendar-outline',
  Yearly: 'calendar-clear-outline',
};

/** Each line shows one period; a tap turns to the next. */
const LINES: { what: string; periods: [Period, keyof CardSpendSummary][] }[] = [
  {
    what: 'amount spent',
    periods: [
      ['Daily', 'dailyBalance'],
      ['Monthly', 'monthlyBalance'],
      ['Yearly', 'yearlyBalance'],
    ],
  },
  {
    what: 'amount left',
    periods: [
      ['Monthly', 'monthlyLimitLeft'],
      ['Yearly', 'yearlyLimitLeft'],
    ],
  },
];

/** What was spent with a card, and what its limits leave. */
@Component({
  selector: 'app-card-spending',
  imports: [IonButton, IonIcon],
  styles: `
    :host {
      display: block;
      margin-top: 8px;
    }
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: end;
      gap: 4px 12px;
      width: 100%;
      min-height: 52px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink);
      text-align: start;
    }
    .line + .line {
      border-top: 1px solid var(--line);
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
    span {
      flex: 1 1 min-content;
      min-width: 5rem;
    }
    strong {
      font: var(--t-strong);
    }
  `,
  template: `
    @if (spending().failed()) {
      <p class="line" role="alert">
        <span>The card's limits could not be read. {{ spending().failure() }}</span>
        <ion-button fill="clear" size="small" (click)="spending().load()">Try again</ion-button>
      </p>
    } @else {
      @for (line of lines(); track line.what; let at = $index) {
        <button type="button" class="line" (click)="turn(at)">
          <ion-icon [name]="line.icon" aria-hidden="true" />
          <span>{{ line.period }} {{ line.what }}</span>
          <strong>{{ line.figure }}</strong>
          <ion-icon name="swap-vertical-outline" aria-hidden="true" />
        </button>
      }
    }
  `,
})
export class CardSpendingComponent {
  readonly spending = input.required<Fetched<SuccessReply<CardSpendSummary>>>();
  /**
   * One count for each entry of LINES, in the same order. A further line needs a further zero,
   * since a missing count would give no valid index.
   */
  private readonly turned = signal<readonly number[]>([0, 0]);
  protected readonly lines = computed(() => {
    const reply = this.spending().value();
    return LINES.map(({ what, periods }, at) => {
      // The counts only grow, and the remainder turns them into a position. After four taps the
      // first line stands at 4 % 3 = 1, Monthly; after three taps the second stands at 3 % 2 = 1,
      // Yearly.
      const [period, field] = periods[this.turned()[at] % periods.length];
      // The rupee sign is put only before a digit or a minus: 1250 becomes '₹ 1250', while 'NA'
      // for a missing field stays bare. A zero is kept as '₹ 0', and the dash stands until there
      // is a reply.
      const figure = reply ? `${reply.data?.[field] ?? 'NA'}`.replace(/^(?=[\d-])/, '₹ ') : '–';
      return { what, period, icon: ICONS[period], figure };
    });
  });

  constructor() {
    addIcons({ calendarClearOutline, calendarOutline, swapVerticalOutline, todayOutline });
  }

  protected turn(line: number): void {
    this.turned.update((turned) => turned.map((count, at) => (at === line ? count + 1 : count)));
  }
}
