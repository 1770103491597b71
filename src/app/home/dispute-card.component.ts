/*
 * Shows a month's dispute figures in a card that opens and closes, and saves the list as a CSV
 * file. `monthYear` holds the chosen month as `YYYY-MM`, and both requests take their date window
 * from it. Opening the card goes back to the current month and loads at once; choosing a month
 * clears the figures and loads after a short pause. The download depends on the figures already
 * loaded, because they set its size.
 */
import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp, downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { MONTHS } from '../../services/core/text/dates';
import { drawn } from '../../services/core/page/drawn';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { sessionStore } from '../../services/core/session/session-store';
import { PotentialDisputeService } from '../../services/potential-dispute.service';

/**
 * The current year is one of them: in 2025 the list runs from 2025 down to 2016.
 */
const YEARS = 10;

const two = (month: number): string => String(month).padStart(2, '0');
/**
 * `getMonth()` counts from 0, hence the 1. Padding to two digits makes plain text comparison
 * follow the calendar: '2025-09' < '2025-10'.
 */
const monthText = (date: Date): string => `${date.getFullYear()}-${two(date.getMonth() + 1)}`;

/** The disputes of one month in figures, and all of them as a file. */
@Component({
  selector: 'app-dispute-card',
  imports: [IonButton, IonIcon],
  templateUrl: './dispute-card.component.html',
  styleUrl: './home.page.scss',
})
@Guarded('dispute-card.component')
export class DisputeCardComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly commonService = inject(CommonService);
  private readonly disputeService = inject(PotentialDisputeService);

  protected readonly open = signal(false);
  protected readonly maxDate = signal(monthText(new Date()));
  /**
   * Starts from `maxDate`, so that field has to be declared first.
   */
  protected readonly monthYear = signal(this.maxDate());
  /**
   * `parseInt` stops at the hyphen: '2025-03' gives 2025.
   */
  protected readonly years = computed(() =>
    Array.from({ length: YEARS }, (_, ago) => `${parseInt(this.maxDate()) - ago}`),
  );
  /** Of the year that is chosen, without those to come. */
  protected readonly months = computed(() =>
    MONTHS.map((text, at) => ({ text, value: `-${two(at + 1)}` })).filter(
      ({ value }) => this.monthYear().slice(0, 4) + value <= this.maxDate(),
    ),
  );
  protected readonly figures = fetched(() =>
    this.commonService.request(this.disputeService.getDisputeList(this.monthWindow())),
  );
  /**
   * Undefined means no reply yet, an empty list means a reply without disputes; the two must stay
   * distinct.
   */
  protected readonly disputes = computed(() => {
    const reply = this.figures.value();
    return reply && (reply.respData ?? []);
  });
  /**
   * Only the first three rows are shown, whereas `downloadList` sums over all of `disputes`.
   */
  protected readonly groups = computed(() =>
    this.disputes()
      ?.slice(0, 3)
      .map((row) => ({ ...row, amount: money(row.txnAmount, { zero: '₹0', unset: '–' }) })),
  );
  private change?: ReturnType<typeof setTimeout>;

  constructor() {
    addIcons({ chevronDown, chevronUp, downloadOutline });
  }

  protected openFormat(): void {
    this.open.update((open) => !open);
    if (!this.open()) return;
    // The month may have turned since the card was created, so the limit is taken afresh on each
    // opening.
    this.maxDate.set(monthText(new Date()));
    this.monthYear.set(this.maxDate());
    this.getDisputeList();
    // The last card of the page: on a phone, what opens lies below the fold.
    void drawn().then(() => this.host.scrollIntoView({ block: 'nearest' }));
  }

  /** Whoever goes through the months asks once, for the one they stop at. */
  protected getBefore(year: string, month: string): void {
    const latest = this.maxDate();
    // `month` carries its hyphen, as in '-07'. Moving to the current year can leave a month still
    // to come: with `latest` '2025-03', '2025-07' is cut back to '2025-03'.
    this.monthYear.set(year + month < latest ? year + month : latest);
    clearTimeout(this.change);
    this.figures.clear();
    // Each new choice cancels the timer before, so only a choice that stands for 400 ms sends a
    // request.
    this.change = setTimeout(() => this.getDisputeList(), 400);
  }

  protected getDisputeList(): void {
    this.figures.clear(); // the figures of another month must not stand under this one
    void this.figures.load();
  }

  /** The backend ends the file after `size` rows, and only the figures tell how many there are. */
  protected async downloadList(): Promise<void> {
    const disputes = this.disputes() ?? [];
    // A missing count adds 0: counts of 4, '7' and null make 11. Below ten, the request still asks
    // for 10 rows.
    const size = disputes.reduce((sum, row) => sum + Number(row.disputeCount ?? 0), 0);
    const asked = this.disputeService.downLoadDisputeList({
      ...this.monthWindow(),
      format: 'csv',
      page: 0,
      size: Math.max(10, size),
    });
    const file = await this.commonService.attempt(asked);
    // Nothing is saved when the attempt yields no file.
    if (file) await this.commonService.saveCsv(file, 'disputeList');
  }

  private monthWindow() {
    const [year, month] = this.monthYear().split('-').map(Number);
    // Day 0 is the last day of the month before. `month` counts from 1 here but `Date` counts from
    // 0, so it already points one month on: '2024-02' gives `new Date(2024, 2, 0)`, which is 29
    // February.
    const lastDay = new Date(year, month, 0).getDate();
    return {
      customerMobileNumber: sessionStore.get('mobNo'),
      fromDate: `${this.monthYear()}-01 00:00:00`,
      toDate: `${this.monthYear()}-${lastDay} 23:59:59`,
    };
  }
}
