/*
 * Checks that a top-up row gets the class "credit" for the outcome "success" alone, whatever its
 * letter case, so that pending, failed or refunded money does not look received.
 */
import { TestBed } from '@angular/core/testing';
import { TransactionRowComponent } from './transaction-row.component';

it.each([
  ['SUCCESS', true],
  ['Success', true],
  ['Failed', false],
  ['Pending', false],
  ['Initiated', false],
  ['Refunded', false],
  ['Cancelled', false],
  ['-', false],
])('a top-up that is "%s" is drawn as money received: %s', async (outcome, received) => {
  const fixture = TestBed.createComponent(TransactionRowComponent);
  fixture.componentRef.setInput('line', { outcome });
  await fixture.whenStable();
  expect((fixture.nativeElement as HTMLElement).classList.contains('credit')).toBe(received);
});
