/*
 * Shows customer figures for one period at a time, out of a single reply that the parent passes
 * in. A counter picks the entry of `PERIODS`, whose `set` names the part of the reply to read, and
 * the tiles are computed from both. Changing the period therefore sends no request; only 'Try
 * again' does, and it appears only when a load failed and no earlier value is left to show.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { swapHorizontal } from 'ionicons/icons';
import type { Fetched } from '../../services/core/request/fetched';
import type { OnboardingCounts } from '../../services/records/onboarding.records';
import type { SuccessReply } from '../../services/records/replies';

/**
 * The button steps through these in this order. Each `set` must match the reply's key letter for
 * letter, `quaterlyCustomerCountData` included; `as const` lets the compiler check that.
 */
const PERIODS = [
  { label: 'Total count', set: 'totalCustomerCountData' },
  { label: 'Monthly count', set: 'monthlyCustomerCountData' },
  { label: 'Quarterly count', set: 'quaterlyCustomerCountData' },
  { label: 'Yearly count', set: 'yearlyCustomerCountData' },
] as const;

/** How far the customers of an agent or a partner have come, for one period at a time. */
@Component({
  selector: 'app-customer-counts',
  imports: [IonButton, IonIcon],
  styleUrl: './home.page.scss',
  template: `
    <header role="none">
      <h2>Customers</h2>
      <button type="button" class="link" (click)="countChange()">
        {{ period().label }} <ion-icon name="swap-horizontal" aria-hidden="true" />
      </button>
    </header>
    @if (counts().failed() && !counts().value()) {
      <p role="alert">Your customers could not be counted. {{ counts().failure() }}</p>
      <ion-button expand="block" fill="outline" (click)="counts().load()">Try again</ion-button>
    } @else {
      <dl class="pad">
        @for (tile of tiles(); track tile.label) {
          <div class="count">
            <dd>{{ tile.count ?? '–' }}</dd>
            <dt [style.color]="tile.hue">{{ tile.label }}</dt>
          </div>
        }
      </dl>
    }
  `,
})
export class CustomerCountsComponent {
  readonly role = input<string>();
  /**
   * Belongs to the parent, which also has to start the first load; this component calls `load()`
   * only from the retry button.
   */
  readonly counts = input.required<Fetched<SuccessReply<OnboardingCounts>>>();
  /**
   * Index into `PERIODS`, kept between 0 and 3 by `countChange`.
   */
  private readonly countGet = signal(0);
  protected readonly period = computed(() => PERIODS[this.countGet()]);
  protected readonly tiles = computed(() => {
    const data = this.counts().value()?.data;
    // Without a reply both `data` and `set` are undefined, and so is each count. The template then
    // shows a dash, while a real 0 stays 0 because it tests with `??`.
    const set = data?.[this.period().set];
    // Today's customers are read from `data`, not from `set`, so that tile stays the same in each
    // period. The labels are the template's track keys and must differ from one another.
    const tiles = [
      { label: 'Total customers', count: set?.totalCustomerCount },
      { label: 'Partial customers', count: set?.partialCustomerCount, hue: 'var(--orange)' },
      { label: 'Initiated customers', count: set?.initiatedCustomerCount, hue: 'var(--accent)' },
      { label: 'Rejected customers', count: set?.rejectedCustomerCount, hue: 'var(--red)' },
      { label: "Today's onboard customers", count: data?.todaysOnboardedCustomerCount },
      { label: 'Approved customers', count: set?.approvedCustomerCount, hue: 'var(--green)' },
    ];
    return this.role() === 'CHANNEL_PARTNER'
      ? [...tiles, { label: 'Sales agent', count: data?.salesAgentCount }]
      : tiles;
  });

  constructor() {
    addIcons({ swapHorizontal });
  }

  /** One reply holds all periods. */
  protected countChange(): void {
    // Wraps round: from index 3, (3 + 1) % 4 leads back to 0, the total.
    this.countGet.update((period) => (period + 1) % PERIODS.length);
  }
}
