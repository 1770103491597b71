/*
 * Lists the user's disputes page by page, with a filter that the backend applies, a text search
 * over the loaded rows, and a CSV export. The applied filter is the shared state: the chips, the
 * query and the days all derive from it, and the constructor's effect starts the list again
 * whenever it changes. Rows pass from the paged list through the search and are held back until
 * their headings can be shown. `cardOf` then joins each one with its topic from the catalogue. The
 * export takes its own days but the same status and vehicle as the list.
 */
import { booleanAttribute, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import type { ServiceFilterChoice } from '../../models/service-filter.component';
import { CommonService } from '../../services/common.service';
import { dateText } from '../../services/core/text/date-text';
import { daysAgo } from '../../services/core/text/dates';
import { Guarded } from '../../services/core/faults';
import { inTime } from '../../services/core/page/in-time';
import { mapColData } from '../../services/core/request/report-runner';
import type { DisputeQuery, DisputeRecord } from '../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../services/service-request.service';
import { SETTINGS } from '../../services/settings';
import { ActionDirective } from '../page/action.directive';
import { type DateWindow, pulled, windowProblem } from '../forms/date-window';
import { DateWindowComponent } from '../forms/date-window.component';
import { filterState } from '../lists/filter-state';
import { ListFrameComponent } from '../lists/list-frame.component';
import { ListToolsComponent } from '../lists/list-tools.component';
import { Modals } from '../page/modals';
import { contains, narrowed } from '../lists/narrowed';
import { pagedList } from '../lists/paged-list';
import { TrayComponent } from '../page/tray.component';
import { type HelpdeskCard, RecordCardComponent } from './record-card.component';
import { TopicCatalogue } from './topic-catalogue';

/**
 * The values are positions as text, 'OPEN' being '0' and 'CLOSE' '1', so putting the labels in
 * another order changes them.
 */
const STATUSES = ['OPEN', 'CLOSE', 'Pending For Settlement'].map((label, at) => ({ value: String(at), label }));
const REFUNDS: Readonly<Record<string, string>> = { F: 'Full', P: 'Partial' };

/** What the disputes are filtered by. A page that shows them again later keeps its own, so that the choice is still there. */
export const disputeFilter = () => filterState({ from: '', to: '', status: '', vehicle: '' }, () => undefined);

/** The disputes that the user raised: filtered by the backend, exported by the month. */
@Component({
  selector: 'app-dispute-status',
  imports: [
    ActionDirective,
    DateWindowComponent,
    IonButton,
    ListFrameComponent,
    ListToolsComponent,
    RecordCardComponent,
    TrayComponent,
  ],
  host: { class: 'page' },
  styles: `
    :host {
      display: block;
    }
    p {
      margin: 12px 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    <app-tray name="report" heading="Download Report" [(open)]="tray">
      <app-date-window pull fromFirst [rules]="rules" [latest]="window().to" [(value)]="report" />
      <p>Note: Please select date range within a month.</p>
      <ion-button expand="block" [disabled]="!exportable()" [appAction]="shareCSV">Download</ion-button>
    </app-tray>
    <section class="panel">
      <app-list-tools
        heading="All Dispute"
        exportable
        [searched]="searched()"
        [scrolled]="scrolled()"
        [chips]="chips()"
        [(text)]="searchTerm"
        (download)="openTray()"
        (filter)="openModel()"
      />
      <app-list-frame failed="Your disputes could not be loaded" [list]="shown" [empty]="none()">
        @for (page of shown.pages(); track $index) {
          <div class="rows">
            @for (dispute of page; track dispute.id) {
              <app-record-card [class.late]="headed.late()" [record]="cardOf(dispute)" />
            }
          </div>
        }
      </app-list-frame>
    </section>
  `,
})
@Guarded('dispute-status.component')
export class DisputeStatusComponent {
  private readonly commonService = inject(CommonService);
  private readonly requests = inject(ServiceRequestService);
  private readonly modals = inject(Modals);
  private readonly catalogue = inject(TopicCatalogue);
  /** With a field that searches what is loaded. */
  readonly searched = input(false, { transform: booleanAttribute });
  /** The page's header holds the filter meanwhile. */
  readonly scrolled = input(false);
  /**
   * The default is made anew for each component, so two pages share a filter only if they are
   * given the same one.
   */
  readonly filter = input(disputeFilter());

  /**
   * One limit for both the check in `exportable` and the window that `openTray` proposes; they
   * must agree, or the tray could open with days it refuses.
   */
  protected readonly rules = { days: 30 };
  protected readonly tray = signal<'' | 'report'>('');
  /** The days that the export covers. */
  protected readonly report = signal<DateWindow>({ from: '', to: '' });
  /**
   * Both ends must be set before the rules are asked. The report begins with empty days, so
   * nothing can be exported until `openTray` fills them.
   */
  protected readonly exportable = computed(() => {
    const { from, to } = this.report();
    return !!from && !!to && !windowProblem(this.report(), this.rules);
  });

  /**
   * The two days share one chip that names both fields, so they are taken away together. A filter
   * that is not set has an empty label and shows no chip.
   */
  protected readonly chips = computed(() => {
    const { from, to, status, vehicle } = this.filter().applied();
    return this.filter().chips(
      [from && `${dateText(from, 'short')} To ${dateText(to, 'short')}`, 'from', 'to'],
      [status, 'status'],
      [vehicle, 'vehicle'],
    );
  });
  protected readonly searchTerm = signal('');
  /**
   * The window and the filter are read for every page that is asked for, not once for the list.
   * The reply has column names and bare values apart, which `mapColData` joins into records.
   */
  private readonly list = pagedList({
    ask: (page) => this.requests.getAllServiceRequestDisputes({ ...this.query(this.window()), page }),
    rows: ({ columns, data }) => mapColData<DisputeRecord>(columns, data),
    atEnd: () => this.commonService.simpleToast(SETTINGS.NO_RECORD),
  });
  /**
   * Searches only the rows that are loaded; the backend never learns of the search term.
   */
  private readonly found = narrowed(this.list, (dispute) => contains(dispute, this.searchTerm()));
  /** The headings of the rows are topics: coming later, they make do with one line, or rows would grow under the finger. */
  protected readonly headed = inTime(() => !this.catalogue.loading() || !!this.catalogue.topics());
  /**
   * The searched list with two members replaced. Its rows stay undefined, which means not there
   * yet rather than none, until `headed` lets them show.
   */
  protected readonly shown = {
    ...this.found,
    rows: computed(() => (this.headed.shown() ? this.found.rows() : undefined)),
    // What is not loaded is not searched, so a search brings no more pages.
    done: computed(() => !!this.searchTerm() || this.list.done()),
  };
  /**
   * Tells a list that was narrowed to nothing from a user who has no disputes in the last 90 days.
   */
  protected readonly none = computed(() =>
    this.chips().length || this.searchTerm() ? 'No record found' : 'No Disputes Available',
  );

  constructor() {
    // Runs once at the start too, which loads the first page. `applied()` is read only to be
    // tracked. The restart is untracked, or signals read inside it, such as those of the query,
    // could set off the effect again.
    effect(() => {
      this.filter().applied();
      void untracked(() => this.list.restart());
    });
  }

  /** The last 90 days unless others were chosen. Midnight may pass while the page is open. */
  protected window(): DateWindow {
    // Worked out at each call and not kept in a computed, which would hold on to yesterday's date.
    // On 9 July 2024 without a filter it gives 2024-04-10 to 2024-07-09.
    const { from, to } = this.filter().applied();
    return { from: from || daysAgo(90), to: to || daysAgo(0) };
  }

  /** Everything of the last 90 days again. */
  readonly doRefresh = async (): Promise<void> => {
    this.searchTerm.set('');
    this.headed.settle();
    // Clearing the filter changes what is applied, and the effect then loads the list; a refresh
    // on top would ask twice. With no filter set nothing would change, so the list is refreshed
    // directly.
    if (this.chips().length) this.filter().clear();
    else await this.list.refresh();
  };

  protected openTray(): void {
    // Keeps the end of the list's window and pulls the start to within 30 days of it, so the tray
    // opens with days that can be exported.
    this.report.set(pulled(this.window(), 'to', this.rules.days));
    this.tray.set('report');
  }

  async openModel(): Promise<void> {
    // The tray gives way to the dialog, which would otherwise open while it is still up.
    this.tray.set('');
    const { from, to } = this.window();
    const choice = await this.modals.open<ServiceFilterChoice>(
      () => import('../../models/service-filter.component').then((file) => file.ServiceFilterComponent),
      'Filter',
      { _startDate: from, _endDate: to, _statusOption: STATUSES },
    );
    // A dialog closed in any other way leaves the filter and the list as they were.
    if (choice?.userOption !== 'confirm') return;
    const { startDate, endDate, ticketStatus = '', vehicleNo = '' } = choice;
    // Filling the draft loads nothing, as the effect watches only what is applied. All four values
    // therefore reach the backend in one query.
    this.filter().draft.set({ from: startDate, to: endDate, status: ticketStatus, vehicle: vehicleNo });
    this.filter().apply();
  }

  protected readonly shareCSV = async (): Promise<void> => {
    this.tray.set('');
    // Uses the tray's days with the status and vehicle of the list's filter. Without a reply no
    // file is saved.
    const reply = await this.commonService.attempt(
      this.requests.downloadServiceRequestDisputes(this.query(this.report())),
    );
    // This report's rows begin with a header of their own.
    if (reply) await this.commonService.saveCsv({ ...reply, column_labels: undefined }, 'disputeStatement.csv');
  };

  /**
   * Reads the topics as a signal, so headings that arrive late appear on rows already drawn. A
   * reason without a topic leaves heading and category undefined.
   */
  protected cardOf(dispute: DisputeRecord): HelpdeskCard {
    const topic = this.catalogue.topics()?.[dispute.reason_code];
    const { txn_amount, actual_txn_amount, full_partial_indicator } = dispute;
    // Either amount may come as text or as a number, so '250' and 250 must count as equal. A
    // missing actual amount turns into 0 here and is then dropped below.
    const whole = Number(txn_amount) === Number(actual_txn_amount);
    // Drops only null, undefined and empty text. A plain truth test would lose an amount of 0 as
    // well.
    const amounts = [txn_amount, whole ? undefined : actual_txn_amount].filter((amount) => (amount ?? '') !== '');
    return {
      id: dispute.id,
      isDisputeForm: true,
      heading: topic?.categoryDesc,
      status: dispute.status,
      lines: [
        [dispute.toll_txn_id, dateText(dispute.created_on, 'short')],
        [dispute.vehicle_no, dispute.toll_plaza_name],
      ],
      pairs: [
        { label: 'Remarks', value: dispute.remark, wide: true },
        { label: 'Category type', value: topic?.category },
        { label: 'Refund Type', value: REFUNDS[full_partial_indicator ?? ''] },
        { label: 'Txn ID', value: dispute.acq_txn_id },
        { label: 'Txn Amount', value: amounts.join('/') },
        { label: 'Dispute Status', value: dispute.is_approved },
        { label: 'Admin Remark', value: dispute.rejection_reason ?? 'NA' },
      ],
      closed: dispute.status === 'CLOSE',
    };
  }

  /**
   * The days come from the caller, because the list and the export cover different ones; status
   * and vehicle come from the filter for both.
   */
  private query({ from, to }: DateWindow): DisputeQuery {
    const { status, vehicle } = this.filter().applied();
    return { startDate: from, endDate: to, ticketStatus: status, vehicle_no: vehicle };
  }
}
