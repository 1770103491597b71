/*
 * Lists the user's tickets and narrows them by status, search text and day of creation. The rows
 * pass from pagedList, which turns status codes into words, through narrowed, which tests the
 * conditions, to sliced, whose pages the template draws. The status, the search text and the date
 * filter feed that chain, so changing them needs no new request. Entering the page sets them from
 * the address, a refresh empties them, and both then load the list again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import type { ServiceFilterChoice } from '../../../models/service-filter.component';
import { CommonService } from '../../../services/common.service';
import { dateText } from '../../../services/core/text/date-text';
import { dateTimeText, daysAgo } from '../../../services/core/text/dates';
import { Guarded } from '../../../services/core/faults';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import type { TicketRecord } from '../../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../../services/service-request.service';
import { filterState } from '../../../ui/lists/filter-state';
import { type HelpdeskCard, RecordCardComponent } from '../../../ui/helpdesk/record-card.component';
import { ListFrameComponent } from '../../../ui/lists/list-frame.component';
import { ListToolsComponent } from '../../../ui/lists/list-tools.component';
import { Modals } from '../../../ui/page/modals';
import { contains, narrowed } from '../../../ui/lists/narrowed';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { pagedList } from '../../../ui/lists/paged-list';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { sliced } from '../../../ui/lists/sliced';

/**
 * Codes that are not listed here become 'Closed' when the rows are read: "3" gives 'Pending', 5
 * gives 'Closed'.
 */
const STATUSES: Readonly<Record<string, string>> = { 2: 'Open', 3: 'Pending', 4: 'Resolved' };

/** The user's tickets. They come all at once, so they are narrowed on the device. */
@Component({
  selector: 'app-helpdesk-list',
  imports: [
    IonContent,
    ListFrameComponent,
    ListToolsComponent,
    PageHeaderComponent,
    RecordCardComponent,
    RefresherComponent,
  ],
  template: `
    <app-page-header heading="Helpdesk Tickets" [back]="elpDeskBackFun" />
    <ion-content>
      <app-refresher [refresh]="doRefresh" />
      <div class="page">
        <section class="panel">
          <app-list-tools
            searched
            [heading]="(status() || 'All') + ' Tickets'"
            [chips]="chips()"
            [(text)]="searchTerm"
            (filter)="openModal()"
          />
          <app-list-frame failed="Your tickets could not be loaded" [list]="shown" [empty]="none()">
            @for (page of shown.pages(); track $index) {
              <div class="rows">
                @for (ticket of page; track ticket.id) {
                  <app-record-card [record]="cardOf(ticket)" />
                }
              </div>
            }
          </app-list-frame>
        </section>
      </div>
    </ion-content>
  `,
})
@Guarded('helpdesk-list.page')
export class HelpdeskListPage {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly requests = inject(ServiceRequestService);
  private readonly modals = inject(Modals);

  private readonly list = pagedList({
    // Without a stored user id the request still goes out, with an empty text in its place.
    ask: () => this.requests.getTicketByCustometId(this.commonService.getLocalUserId() ?? ''),
    rows: ({ results = [] }) => results,
    // Number() lets 2 and "2" find the same word. From here on a status is a word, so a status in
    // the address must be one too, such as Open, to match any ticket.
    row: (ticket) => ({ ...ticket, status: STATUSES[Number(ticket.status)] ?? 'Closed' }),
    // One reply holds everything, so no further page is asked for.
    last: () => true,
  });
  /** Only tickets with this status; empty for all. */
  protected readonly status = signal('');
  protected readonly searchTerm = signal('');
  /** Days on which the tickets were created. */
  private readonly filter = filterState({ from: '', to: '' }, () => undefined);
  /**
   * A ticket has to pass all the conditions together. An empty status, or an empty start day,
   * switches its own condition off.
   */
  private readonly found = narrowed(this.list, (ticket) => {
    const { from, to } = this.filter.applied();
    // Days are compared as texts, which works only while they are written year first and in the
    // same form as from and to. Both ends count: with 2024-03-01 to 2024-03-31, a ticket of
    // 2024-03-31 is shown. A ticket without a creation date gets an empty day, which sorts before
    // any date, so it drops out once a window is set.
    const day = from && ticket.created_at ? dateTimeText(ticket.created_at).slice(0, 10) : '';
    return (
      (!this.status() || ticket.status === this.status()) &&
      (!from || (from <= day && day <= to)) &&
      contains(ticket, this.searchTerm())
    );
  });
  protected readonly shown = sliced(this.found, this.searchTerm);
  /**
   * Yields the empty start day itself when no window is applied. The empty-list message relies on
   * that to leave out its "from ..." part.
   */
  private readonly window = computed(() => {
    const { from, to } = this.filter.applied();
    return from && `${dateText(from, 'short')} To ${dateText(to, 'short')}`;
  });
  protected readonly chips = computed(() => this.filter.chips([this.window(), 'from', 'to']));
  protected readonly none = computed(() => `No record found${this.window() && ` from ${this.window()}`}`);
  /**
   * Set from the address on entering; it decides whether back leads to the home tab or to the
   * ticket tab.
   */
  private filterFlag = false;

  constructor() {
    onHardwareBack(() => this.elpDeskBackFun());
    onEnter((from) => this.enter(from));
  }

  protected readonly elpDeskBackFun = (): void => {
    void this.nav.navigateBack(this.filterFlag ? '/tabs/home' : '/tabs/ticket');
  };

  /**
   * Drops a status that came with the address as well, so the user sees all tickets again. Where
   * back leads stays as it was. The promise is returned so that the refresher can tell when
   * loading has ended.
   */
  protected readonly doRefresh = (): Promise<void> => {
    this.status.set('');
    this.searchTerm.set('');
    this.filter.clear();
    return this.list.refresh();
  };

  protected async openModal(): Promise<void> {
    const { from, to } = this.filter.applied();
    // The dialog's code is imported when the filter is opened. Without an applied window it starts
    // with the last 90 days, up to today.
    const choice = await this.modals.open<ServiceFilterChoice>(
      () => import('../../../models/service-filter.component').then((file) => file.ServiceFilterComponent),
      'Filter',
      { _startDate: from || daysAgo(90), _endDate: to || daysAgo(0) },
    );
    // Closing the dialog in another way than by confirming leaves the applied window as it was.
    if (choice?.userOption !== 'confirm') return;
    // The draft has to be set first, since apply() puts the draft into force.
    this.filter.draft.set({ from: choice.startDate, to: choice.endDate });
    this.filter.apply();
  }

  /**
   * The type swaps the status for a plain text because the row already carries the word, not the
   * code.
   */
  protected cardOf(ticket: Omit<TicketRecord, 'status'> & { status: string }): HelpdeskCard {
    return {
      id: ticket.id,
      isDisputeForm: false,
      heading: ticket.subject,
      status: ticket.status,
      lines: [[`T${ticket.id}`, dateText(ticket.created_at, 'short')]],
      pairs: [{ label: 'Remarks', value: ticket.description_text, wide: true }],
    };
  }

  /**
   * The address says which tickets are asked for, also when the page was shown before. Who has looked at the documents of
   * one finds the others as they were.
   */
  private enter(from?: string): void {
    if (from !== '/document-list') {
      // Address parameters are texts, so any non-empty filterFlag counts as set, even "false". A
      // missing status becomes empty and shows all tickets.
      const { status = '', filterFlag } = this.router.parseUrl(this.router.url).queryParams as Record<string, string>;
      this.filterFlag = !!filterFlag;
      this.status.set(status);
      this.searchTerm.set('');
      this.filter.clear();
    }
    // The rows are loaded again on a return from the documents too; only the narrowing is kept
    // then.
    void this.list.refresh();
  }
}
