/*
 * Fills the storage and checks which entries give way when another is written.
 */
import { fillStorage } from '../../testing/full-storage';
import { sessionStore } from './session-store';

it('finds room for what cannot be read again, at the cost of the largest tables', () => {
  const table = (letters: number) => ({ MH12AB4471: 'x'.repeat(letters) });
  sessionStore.setJson('activeVehicle', table(1000));
  sessionStore.setJson('tagVehicles', table(1000));
  fillStorage();
  sessionStore.setJson('openPayments', { 9000000001: [{ txn_id: '1', begun: 0, result: '/payment-response' }] });
  expect(sessionStore.getJson('openPayments')).toHaveProperty('9000000001');
  // Tables go in the order of TABLES until the text fits, so tagVehicles is dropped before
  // activeVehicle is reached.
  expect(sessionStore.getJson('activeVehicle')).toEqual(table(1000));
  expect(sessionStore.getJson('tagVehicles')).toBeUndefined();

  // A table that reaches its own turn is removed and the write ends silently, so the older copy is
  // lost too.
  sessionStore.setJson('activeVehicle', table(5000)); // no room, and nothing that may go for it
  expect(sessionStore.getJson('activeVehicle')).toBeUndefined();
  expect(sessionStore.getJson('openPayments')).toHaveProperty('9000000001');
});
