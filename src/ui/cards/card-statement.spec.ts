/*
 * Checks when a statement's filter is complete enough to apply, with and without the issuer's
 * reports.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { cardStatement } from './card-statement';

it.each([
  ['', '', '', false, false],
  ['', '', 'DEBIT', true, true],
  ['2024-03-05T09:30', '', '', false, false],
  ['2024-03-05T09:30', '', 'DEBIT', true, false],
  ['2024-03-05T09:30', '2024-03-06T18:00', '', true, true],
])('from "%s" to "%s" of type "%s" can be applied: %s, by the issuer’s reports: %s', (from, to, kind, ...expected) => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue: {} }] });
  // Index 0 is without the issuer, index 1 with it: a start without an end passes the first once a
  // type is chosen, never the second.
  const ready = [false, true].map((issuer) => {
    const { lists } = TestBed.runInInjectionContext(() => cardStatement(() => '', { issuer }));
    return lists[0].rules.ready({ from, to, kind, vrn: '' });
  });
  expect(ready).toEqual(expected);
});
