/*
 * Lets the user filter the trip report and download it as a CSV file. The constructor asks the
 * backend which filters apply; until it answers, the usual three are shown and Download stays
 * disabled. An answer without filters leaves those fields disabled and puts a note in place of the
 * button. What is entered lives in signals, from which `ready` decides whether a report can be
 * asked for and `getReport` builds the request.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { CommonService } from '../../services/common.service';
import { dateTimeText } from '../../services/core/text/dates';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { sessionStore } from '../../services/core/session/session-store';
import { TripService } from '../../services/trip.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { pickerNow, windowProblem } from '../../ui/forms/date-window';
import { DateWindowComponent } from '../../ui/forms/date-window.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { ProblemDirective } from '../../ui/forms/problem.directive';
import { LAST_MOMENT, lrCodeFits } from './trip-fields';

/** The report of all trips, as a file. The backend tells which filters it takes. */
@Component({
  selector: 'app-trip-report',
  imports: [
    ActionDirective,
    DateWindowComponent,
    FailedComponent,
    IonButton,
    IonInput,
    PickerFieldComponent,
    ProblemDirective,
  ],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
  template: `
    @let told = filters.value();
    @let none = !!told && !told.filters?.length;
    @if (!told && filters.failed()) {
      <app-failed what="The report's filters could not be loaded" [text]="filters.failure()" (retry)="filters.load()" />
    } @else {
      @for (filter of none ? usual : (told?.filters ?? usual); track $index) {
        @switch (filter.filtertype) {
          @case ('betweendates') {
            <app-date-window
              time
              fromFirst
              [disabled]="none"
              [latest]="last"
              [rules]="{ unequal: true }"
              [(value)]="window"
            />
          }
          @case ('matches') {
            <app-picker-field
              label="Status"
              placeholder="Select status"
              clearable
              [searched]="false"
              [disabled]="none"
              [options]="refineStatus"
              [(value)]="status"
            />
          }
          @case ('like') {
            <ion-input
              label="LR Code"
              labelPlacement="stacked"
              placeholder="ABC 123 45678"
              [disabled]="none"
              [value]="lrCode()"
              [appProblem]="lrProblem()"
              (ionInput)="lrCode.set($event.detail.value ?? '')"
            />
          }
        }
      }
      @if (none) {
        <p>There is no trip report at present.</p>
      } @else {
        <ion-button expand="block" [disabled]="!told || !ready()" [appAction]="getReport">Download</ion-button>
      }
    }
  `,
})
@Guarded('trip-report.component')
export class TripReportComponent {
  private readonly commonService = inject(CommonService);
  private readonly trips = inject(TripService);
  /**
   * Nothing is asked for until `load` is called, first by the constructor and then by the retry of
   * the failure notice.
   */
  protected readonly filters = fetched(() => this.commonService.request(this.trips.getTripReportService()), {
    still: true,
  });
  /** What stands there until the backend has told: mostly the same. */
  protected readonly usual = ['betweendates', 'matches', 'like'].map((filtertype) => ({ filtertype }));
  /**
   * The three entries start empty and are sent with the request whether or not the backend named
   * their filter.
   */
  protected readonly window = signal({ from: '', to: '' });
  protected readonly status = signal('');
  protected readonly lrCode = signal('');
  protected readonly last = LAST_MOMENT;
  /**
   * The request carries the capitals, so 'Active' is sent as 'ACTIVE'.
   */
  protected readonly refineStatus = ['Active', 'Pending', 'Cancelled', 'Completed'].map((text) => ({
    text,
    value: text.toUpperCase(),
  }));

  /**
   * An empty code is no problem here, as dates alone are enough for a report.
   */
  protected readonly lrProblem = computed(() =>
    lrCodeFits(this.lrCode()) ? undefined : 'LR code should be grater than 3 characters and less than 15 characters.',
  );
  /** A status alone would ask for every trip there ever was. */
  protected readonly ready = computed(() => {
    const { from, to } = this.window();
    // A missing end counts as now, so a start without an end is still checked as a window.
    const wrong = this.lrProblem() || windowProblem({ from, to: to || pickerNow() }, { unequal: true });
    // Either an LR code or both dates are needed. A start alone passes the check above but leaves
    // the button disabled, and so does a status alone.
    return !wrong && !!(this.lrCode() || (from && to));
  });

  /**
   * An arrow function, because the template hands it to `appAction` as a value and it must keep
   * its `this`.
   */
  protected readonly getReport = async (): Promise<void> => {
    // The start decides about both dates: without one, both are sent empty, even if an end was
    // chosen. With a start and no end, which an LR code makes possible, the report runs up to the
    // present moment.
    const { from, to } = this.window();
    // Without stored user details both ids are undefined. Of several roles, the first one counts.
    const user = sessionStore.getJson('userDetails');
    const reply = await this.commonService.attempt(
      this.trips.runReportService({
        reportStartDate: from && dateTimeText(from),
        reportEndDate: from && dateTimeText(to || new Date()),
        status: this.status(),
        lrCode: this.lrCode(),
        userId: user?.id,
        roleId: user?.roleList?.[0]?.id,
      }),
    );
    // No file is written when the attempt gives nothing back.
    if (reply) await this.commonService.saveCsv(reply, 'trip-report.csv');
  };

  constructor() {
    // Not awaited, as a constructor cannot wait; the template follows the state of `filters`
    // instead.
    void this.filters.load();
  }
}
