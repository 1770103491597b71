import { Component, computed, ElementRef, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp, downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { drawn } from '../../services/core/page/drawn';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { sessionStore } from '../../services/core/session/session-store';
import { PotentialDisputeService } from '../../services/potential-dispute.service';

const monthText = (date: Date): string => `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}`;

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
  protected readonly monthYear = signal(this.maxDate());
  protected readonly figures = fetched(() =>
    this.commonService.request(this.disputeService.getDisputeList(this.monthWindow())),
  );
  protected readonly disputes = computed(() => {
    const reply = this.figures.value();
    return reply && (reply.respData ?? []);
  });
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
    this.maxDate.set(monthText(new Date()));
    this.monthYear.set(this.maxDate());
    this.getDisputeList();
    // The last card of the page: on a phone, what opens lies below the fold.
    void drawn().then(() => this.host.scrollIntoView({ block: 'nearest' }));
  }

  /**
   * Whoever scrolls through the months asks once, for the month they stop at. What is half typed, emptied or still to come
   * is no month: once the field is left, it shows again the one that the figures are of.
   */
  protected getBefore(month: string): void {
    if (!/^[12]\d{3}-\d\d$/.test(month) || month > this.maxDate()) return;
    this.monthYear.set(month);
    clearTimeout(this.change);
    this.figures.clear();
    this.change = setTimeout(() => this.getDisputeList(), 400);
  }

  protected getDisputeList(): void {
    this.figures.clear(); // the figures of another month must not stand under this one
    void this.figures.load();
  }

  /** The backend ends the file after `size` rows, and only the figures tell how many there are. */
  protected async downloadList(): Promise<void> {
    const disputes = this.disputes() ?? [];
    const size = disputes.reduce((sum, row) => sum + Number(row.disputeCount ?? 0), 0);
    const asked = this.disputeService.downLoadDisputeList({
      ...this.monthWindow(),
      format: 'csv',
      page: 0,
      size: Math.max(10, size),
    });
    const file = await this.commonService.attempt(asked);
    if (file) await this.commonService.saveCsv(file, 'disputeList');
  }

  private monthWindow() {
    const [year, month] = this.monthYear().split('-').map(Number);
    const lastDay = new Date(year, month, 0).getDate();
    return {
      customerMobileNumber: sessionStore.get('mobNo'),
      fromDate: `${this.monthYear()}-01 00:00:00`,
      toDate: `${this.monthYear()}-${lastDay} 23:59:59`,
    };
  }
}
