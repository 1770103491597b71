/*
 * Lets the user choose a date window and, where the opener passes statuses, a status and a vehicle
 * as well. The window starts from the opener's dates, while status and vehicle start empty
 * whenever the dialog is created. Both ways out, Apply and the header's back, dismiss the modal
 * with a ServiceFilterChoice, and the opener tells them apart by userOption.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { daysAgo } from '../services/core/text/dates';
import { Guarded } from '../services/core/faults';
import type { DateWindow } from '../ui/forms/date-window';
import { DateWindowComponent } from '../ui/forms/date-window.component';
import { PageHeaderComponent } from '../ui/page/page-header.component';
import { type Option, PickerFieldComponent } from '../ui/forms/picker-field.component';
import { vehicleNumbers } from '../ui/forms/session-table';

/** What the dialog closes with. Only "confirm" carries a choice. */
export interface ServiceFilterChoice {
  userOption: 'confirm' | 'cancel';
  /** Days, "YYYY-MM-DD". */
  startDate: string;
  endDate: string;
  /**
   * The label of the chosen status, not its value; undefined when none was chosen.
   */
  ticketStatus?: string;
  vehicleNo?: string;
}

/** A dialog that chooses what a list of tickets or disputes is filtered by. */
@Component({
  selector: 'app-service-filter',
  imports: [
    DateWindowComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PickerFieldComponent,
  ],
  styles: `
    section {
      display: grid;
      gap: 12px;
    }
    h3 {
      font: var(--t-strong);
    }
  `,
  template: `
    <app-page-header heading="Filter" [back]="cancel" />
    <ion-content>
      <section class="panel">
        <h2>Filter by:</h2>
        <h3>Date Range</h3>
        <app-date-window pull [earliest]="earliest" [(value)]="window" />
        @if (_statusOption().length) {
          <app-picker-field
            label="Status"
            placeholder="Status"
            clearable
            [searched]="false"
            [options]="statusOption()"
            [(value)]="ticketStatus"
          />
          <app-picker-field
            label="VRN"
            placeholder="Please select VRN"
            clearable
            [options]="vehicles.options()"
            [source]="vehicles"
            [(value)]="selectedVehicle"
          />
        }
      </section>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!window().from || !window().to" (click)="confirm()">Apply</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('service-filter.component')
export class ServiceFilterComponent {
  private readonly dialog = inject(IonModalToken);
  readonly _startDate = input('');
  readonly _endDate = input('');
  /** Without statuses only the dates are asked for. */
  readonly _statusOption = input<readonly { value: string; label: string }[]>([]);

  protected readonly earliest = daysAgo(365);
  /**
   * Follows the opener's dates until the user edits it; a later change of either input would
   * replace the edit. Without inputs both ends are '', which keeps Apply disabled.
   */
  protected readonly window = linkedSignal<DateWindow>(() => ({ from: this._startDate(), to: this._endDate() }));
  /**
   * The label serves as value and text alike: an entry { value: '1', label: 'Open' } leaves the
   * dialog as 'Open'.
   */
  protected readonly statusOption = computed(() =>
    this._statusOption().map(({ label }): Option<string> => ({ value: label, text: label })),
  );
  protected readonly ticketStatus = signal('');
  protected readonly vehicles = vehicleNumbers();
  protected readonly selectedVehicle = signal('');

  constructor() {
    // Runs even when no statuses are passed and the vehicle field is therefore not shown.
    void this.vehicles.load();
  }

  /**
   * The button is disabled until both dates are set, so neither is empty here. An untouched status
   * or vehicle is '' and becomes undefined, which tells the opener not to filter by it.
   */
  protected confirm(): void {
    const { from, to } = this.window();
    void this.dialog.dismiss({
      userOption: 'confirm',
      startDate: from,
      endDate: to,
      ticketStatus: this.ticketStatus() || undefined,
      vehicleNo: this.selectedVehicle() || undefined,
    } satisfies ServiceFilterChoice);
  }

  /**
   * An arrow function, because the template hands it to the header as a value. The empty dates are
   * there only because the type demands them.
   */
  protected readonly cancel = (): void => {
    void this.dialog.dismiss({ userOption: 'cancel', startDate: '', endDate: '' } satisfies ServiceFilterChoice);
  };
}
