/*
 * Tests which filters a whole statement lets the user apply, and what it then asks of the backend.
 * The first test calls the `ready` rule directly. The second opens a routed page with a
 * handed-over statement and reads the request bodies that its list sends as the filter changes.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { CommonService } from '../../../services/common.service';
import type { ReportRequest } from '../../../services/core/request/report-runner';
import { cardStatement } from './card-statement';
import { CARD_TRANSACTIONS, type StatementHandoff } from './transactions';

// The last two columns are the plain and the issuer's answer. With a start, no end and "DEBIT",
// the plain rule holds, as the window lasts until now; the issuer's fails, as `!from === !to`
// compares false with true. A whole window without a type turns out the same way.
it.each([
  ['', '', '', false, false],
  ['', '', 'DEBIT', true, true],
  ['2024-03-05T09:30', '', '', false, false],
  ['2024-03-05T09:30', '', 'DEBIT', true, false],
  ['', '2024-03-06T18:00', 'DEBIT', false, false],
  ['2024-03-05T09:30', '2024-03-06T18:00', '', true, false],
  ['2024-03-05T09:30', '2024-03-06T18:00', 'DEBIT', true, true],
])('from "%s" to "%s" of type "%s" can be applied: %s, by the issuer’s reports: %s', (from, to, kind, ...expected) => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue: {} }] });
  // False comes before true, to match the order of the two expected columns.
  const ready = [false, true].map((issuer) => {
    const { lists } = TestBed.runInInjectionContext(() => cardStatement(() => '', { issuer }));
    return lists[0].rules.ready({ from, to, kind, vrn: '' });
  });
  expect(ready).toEqual(expected);
});

/**
 * `cardStatement` injects services and hooks into the page's life, so it is built in a field of a
 * routed component.
 */
@Component({ template: '' })
class IssuerPage {
  readonly list = cardStatement(() => '', { issuer: true }).lists[0];
}

it('asks the issuer’s reports for a window as its fields hold it, and for the rest of it without a type', async () => {
  const providers = [provideRouter([{ path: 'statement', component: IssuerPage }])];
  TestBed.configureTestingModule({ providers: [...providers, provideHttpClient(), provideHttpClientTesting()] });
  const harness = await RouterTestingHarness.create();
  const opened: StatementHandoff = { kind: CARD_TRANSACTIONS.pineCard, userId: 7, from: '/card' };
  await TestBed.inject(CommonService).openWith('/statement', opened);
  const { list } = harness.routeDebugElement!.componentInstance as IssuerPage;
  // `match` also takes the requests it finds off the open list. Each call therefore sees only what
  // was sent since the last one, and fails if nothing was.
  const asked = () =>
    (
      TestBed.inject(HttpTestingController)
        .match(() => true)
        .at(-1)!.request.body as ReportRequest
    ).filterparams;
  // Empty fields make no filter: outside `recent`, `filters` is left undefined unless a window or
  // a type is set.
  expect(asked()).toBeUndefined();

  // Sixteen characters each, so the issuer's cut to `slice(0, 16)` leaves them whole, with their
  // "T".
  const txn_date = ['2024-03-05T09:30', '2024-03-06T18:00'];
  list.filter.apply({ from: txn_date[0], to: txn_date[1], kind: 'DEBIT' });
  expect(asked()).toEqual({ txn_date, txn_type: ['DEBIT'] });
  // The second chip is the type's. Clearing it asks again with the window alone, a combination
  // that `ready` refuses for the issuer.
  list.chips()[1].clear();
  expect(asked()).toEqual({ txn_date });
});
