/*
 * Checks that handling an uncaught fault leaves the cover of a running request in place.
 */
import { TestBed } from '@angular/core/testing';
import { cover, covered } from '../services/core/loaders';
import { CrashReports } from './crash-reports';

it('leaves a running request its cover: what went wrong elsewhere must not let the user ask twice', () => {
  // Keeps the expected fault out of the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  const uncover = cover('custom');
  TestBed.inject(CrashReports).handleError(new Error('ResizeObserver loop completed with undelivered notifications.'));
  expect(covered()).toBe(true);
  // Takes the cover off again, as it is kept outside this test.
  uncover();
});
