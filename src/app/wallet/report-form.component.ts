/*
 * Lets the user choose a report and a window, plus a vehicle for the first kind of report, and
 * then fetches the file. The chosen type decides between two paths: the transaction report answers
 * with something to open or, on iOS, to fetch by name, while the consolidated report answers with
 * the CSV itself. The parent drives the form through open and clear, and the choices live in
 * signals here until clear empties them.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { dateTimeText } from '../../services/core/text/dates';
import { Guarded } from '../../services/core/faults';
import { wholeFile } from '../../services/core/files/files';
import { report } from '../../services/core/request/report-runner';
import { sessionStore } from '../../services/core/session/session-store';
import { SETTINGS } from '../../services/settings';
import { WalletService } from '../../services/wallet.service';
import { type DateWindow, pickerNow, windowProblem } from '../../ui/forms/date-window';
import { DateWindowComponent } from '../../ui/forms/date-window.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import type { SessionTable } from '../../ui/forms/session-table';

/**
 * The position counts: the first entry brings up the vehicle field and leads to
 * downloadTransaction, so swapping the two would send each choice down the other path.
 */
const TYPES = ['Transaction Report', 'Consolidated Report'];
/**
 * Shared by the date field and by complete, so that both judge a window by the same rules.
 */
const RULES = { unequal: true };
const options = (texts: readonly string[]) => texts.map((text) => ({ value: text, text }));

/** Statements as files, for a window to the minute. */
@Component({
  selector: 'app-report-form',
  host: { class: 'fields' },
  imports: [DateWindowComponent, IonButton, PickerFieldComponent],
  template: `
    <app-picker-field
      label="Report"
      placeholder="Please select report type "
      [options]="types"
      [searched]="false"
      [(value)]="type"
    />
    @if (type()) {
      <app-date-window time fromFirst pull [latest]="today()" [rules]="rules" [(value)]="window" />
      @if (type() === types[0].value) {
        <app-picker-field
          label="Vrn"
          placeholder="Please select vrn"
          clearable
          [options]="vehicles().options()"
          [source]="vehicles()"
          [(value)]="vrnForPdf"
        />
      }
      <ion-button expand="block" [disabled]="!complete()" (click)="downloadPdf()">Download</ion-button>
    }
  `,
})
@Guarded('report-form.component')
export class ReportFormComponent {
  private readonly commonService = inject(CommonService);
  private readonly walletService = inject(WalletService);
  readonly vehicles = input.required<SessionTable>();
  readonly finished = output();

  protected readonly types = options(TYPES);
  protected readonly rules = RULES;
  protected readonly type = signal('');
  protected readonly window = signal<DateWindow>({ from: '', to: '' });
  protected readonly vrnForPdf = signal('');
  /**
   * A signal that has to be set by hand, because the passing of time alone would not make a
   * computed value run again.
   */
  protected readonly today = signal(pickerNow());
  /**
   * With either end empty the result is that empty text, which is falsy, and windowProblem is not
   * asked at all.
   */
  protected readonly complete = computed(() => {
    const { from, to } = this.window();
    return from && to && !windowProblem(this.window(), RULES);
  });

  /** The tray opens again: what was chosen in it stays. */
  open(): void {
    // Otherwise the latest moment on offer would stay that of the creation or of the opening
    // before.
    this.today.set(pickerNow());
  }

  /**
   * Emptying the type also takes the date field, the vehicle field and the button out of the
   * template.
   */
  clear(): void {
    this.type.set('');
    this.window.set({ from: '', to: '' });
    this.vrnForPdf.set('');
  }

  protected downloadPdf(): Promise<void> {
    const { from, to } = this.window();
    const dates = [dateTimeText(from), dateTimeText(to)] as const;
    // Whatever is not the first type counts as consolidated. An empty type does not get here from
    // the button, which is shown only once a type is chosen.
    return this.type() === TYPES[0] ? this.downloadTransaction(...dates) : this.downloadConsolidation(...dates);
  }

  private async downloadTransaction(fromDate: string, toDate: string): Promise<void> {
    const platform = platformName();
    const asked = this.walletService.sharePDFService({ fromDate, toDate, vrnNo: this.vrnForPdf(), platform });
    const reply = await this.commonService.attempt(asked);
    if (!reply) return;
    const words = reply.humanMessage || SETTINGS.NO_WORDS_MSG;
    // '0003' has to be tested before the general check against '000', which would catch it too and
    // show it as an error.
    if (reply.errorCode === '0003') await this.commonService.simpleToast(words, 5000);
    else if (reply.errorCode !== '000') await this.commonService.errorToast(words);
    else if (platform === 'ios') await this.downloadIosPdf(reply.respData);
    else await this.commonService.openAddress(reply.respData);
  }

  /**
   * The name from the reply serves twice: to ask for the content and to name the file saved in
   * Documents.
   */
  private async downloadIosPdf(name: string): Promise<void> {
    const content = await this.commonService.attempt(wholeFile(this.walletService.shareIosPdfService(name)));
    if (content) await this.commonService.saveFile({ name, content, mime: 'application/pdf', directory: 'Documents' });
  }

  private async downloadConsolidation(from: string, to: string): Promise<void> {
    const user = sessionStore.get('prepaidCardUserId');
    // One user id fills both parameters, and both ends of the window travel in a single filter.
    const query = report({
      name: 'consolidatedreport',
      params: { user_id: user, wallet_user_id: user },
      filters: { 'tblc.TransactionDate': [from, to] },
      sort: { 'tblc.TransactionDate': 'desc' },
      format: 'csv',
    });
    const reply = await this.commonService.attempt(this.walletService.downloadConsolidationService(query));
    if (!reply) return;
    // Told before the saving, so the parent can react without waiting for it. Without a reply
    // nothing is told, and what was chosen stays for another try.
    this.finished.emit();
    await this.commonService.saveCsv(reply, 'consolidated_report');
  }
}
