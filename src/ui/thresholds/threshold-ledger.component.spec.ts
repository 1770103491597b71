/*
 * Tests the ledger of one vehicle inside a small host component, with each report request recorded
 * and left open. `open` returns helpers that press buttons, apply a window of time and answer a
 * request by its place in the order of asking. Lists and exports share that one numbering, so the
 * indexes in a test follow from the steps before them. An added or removed request moves all the
 * later ones.
 */
import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { request } from '../../services/core/request/answer';
import type { ReportReply, ReportRequest } from '../../services/core/request/report-runner';
import { VehicleService } from '../../services/vehicle.service';
import { ThresholdLedgerComponent } from './threshold-ledger.component';

@Component({
  imports: [ThresholdLedgerComponent],
  template: `<app-threshold-ledger [vehicle]="{ vehicle_number: number() }" />`,
})
class HostComponent {
  /**
   * A signal, so that a test can change the vehicle under a ledger that is already on the page.
   */
  readonly number = signal('MH12AB4471');
  readonly ledger = viewChild.required(ThresholdLedgerComponent);
}

/**
 * The download and filter buttons are found by the icon inside them. A click on the icon bubbles
 * up to the button.
 */
const buttons = {
  download: 'ion-icon[name="download-outline"]',
  filter: 'ion-icon[name="options-outline"]',
  apply: 'app-date-window + ion-button',
  close: 'app-tray header button',
  chip: 'app-chips button',
};

async function open() {
  // Each request adds its query and the subject that will answer it, in the order of asking.
  const asked: { query: ReportRequest; reply: Subject<ReportReply> }[] = [];
  const saveCsv = vi.fn(async () => undefined);
  const vehicles = {
    getLowBalanceService: () => of({ success: true, data: { thresholdLimit: 5000, balance: 0 } }),
    getVehicleThresholdReport: (query: ReportRequest) => {
      const reply = new Subject<ReportReply>();
      asked.push({ query, reply });
      return reply;
    },
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: VehicleService, useValue: vehicles },
      { provide: CommonService, useValue: { request, attempt: firstValueFrom, saveCsv } },
    ],
  });
  const fixture = TestBed.createComponent(HostComponent);
  const page: HTMLElement = fixture.nativeElement;
  const settled = async (): Promise<void> => {
    await new Promise((done) => setTimeout(done)); // replies pass through promises first
    await fixture.whenStable();
  };
  await settled();
  return {
    asked,
    saveCsv,
    host: fixture.componentInstance,
    text: () => page.textContent,
    // `apply` reaches this through `this`, so the helpers are called on the returned object and
    // not taken out of it.
    async press(button: keyof typeof buttons) {
      page.querySelector<HTMLElement>(buttons[button])!.click();
      await settled();
    },
    async apply(from: string, to: string) {
      await this.press('filter');
      const fields = page.querySelectorAll('app-date-window ion-input');
      // The first field is the start of the window and the second its end.
      for (const [at, value] of [from, to].entries())
        fields[at]!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
      await settled();
      await this.press('apply');
    },
    async answer(at: number, ...narrations: string[]) {
      // One column is enough to tell rows apart, so each narration becomes a row with a single
      // cell.
      const data = narrations.map((narration) => [narration]);
      asked[at]!.reply.next({ status: true, format: 'list', columns: ['Narration'], data });
      await settled();
    },
    settled,
  };
}

/**
 * Hides the browser's own `window` in this file. It is the part of a query that has to match once
 * these two times are applied.
 */
const window = { filterparams: { txn_date: ['2026-01-01T00:00', '2026-01-02T00:00'] } };

describe('ThresholdLedgerComponent', () => {
  it('shows the rows of the newest query, whichever reply comes last', async () => {
    const page = await open();
    await page.answer(0, 'first');
    await page.apply('2026-01-01T00:00', '2026-01-02T00:00');
    expect(page.asked[1]!.query).toMatchObject(window);
    expect(page.text()).toContain('1 Jan 2026 0:00 To 2 Jan 2026 0:00');

    // Pressing the chip drops the window, which asks for the whole list again as request 2.
    await page.press('chip');
    expect(page.asked[2]!.query).toMatchObject({ sorting: { created_on: 'DESC' } });
    await page.answer(2, 'all');
    // Request 1 is answered after request 2. Its rows belong to the dropped window and must not
    // replace those of the newer query.
    await page.answer(1, 'filtered');
    expect(page.text()).toContain('all');
    expect(page.text()).not.toContain('filtered');
  });

  it('exports the window that the rows are of, not the one being chosen or dropped', async () => {
    const page = await open();
    await page.answer(0, 'first');
    await page.press('download');
    // With no window applied both ends are sent as null.
    expect(page.asked[1]!.query).toMatchObject({ format: 'csv', filterparams: { txn_date: [null, null] } });
    page.asked[1]!.reply.next({ status: true, format: 'csv', data: 'a,b' });
    await page.settled();
    expect(page.saveCsv).toHaveBeenCalledWith(expect.objectContaining({ data: 'a,b' }), 'vehicle_threshold_report');

    await page.apply('2026-01-01T00:00', '2026-01-02T00:00');
    await page.answer(2, 'filtered');
    await page.press('filter');
    // Opening the filter and closing it without applying must leave the export with the window of
    // the rows on show.
    await page.press('close');
    await page.press('download');
    expect(page.asked[3]!.query).toMatchObject({ format: 'csv', ...window });
    page.asked[3]!.reply.next({ status: true, format: 'csv', data: 'a,b' });

    // Not awaited, because the reply it asks for is given two steps further down. The refresh
    // drops the window, so the export after it has null at both ends again.
    void page.host.ledger().doRefresh();
    await page.settled();
    await page.answer(4, 'all');
    await page.press('download');
    expect(page.asked[5]!.query).toMatchObject({ format: 'csv', filterparams: { txn_date: [null, null] } });
  });

  it('never shows the rows of another vehicle', async () => {
    const page = await open();
    await page.answer(0, 'first');
    page.host.number.set('GJ05EW7185');
    await page.settled();
    // Request 1, for the new vehicle, has no answer yet: the old rows have to go at the change
    // itself, not when new ones arrive.
    expect(page.text()).not.toContain('first');
    expect(page.asked[1]!.query.params).toEqual({ vehicle_number: 'GJ05EW7185' });
  });
});
