/*
 * Renders the card with both rights granted and reads its button labels. Removing needs both ids:
 * null and undefined count alike as missing, while changing is offered in all three rows.
 */
import { TestBed } from '@angular/core/testing';
import { AssignmentCardComponent } from './assignment-card.component';

it.each([
  [7, 12, ['Change driver', 'Remove driver']],
  [null, 12, ['Change driver']],
  [7, undefined, ['Change driver']],
])('offers to part driver %s and vehicle %s only where both are known', async (driverId, vehicleId, offered) => {
  const fixture = TestBed.createComponent(AssignmentCardComponent);
  const rights = { assignment: true, unassignment: true };
  const inputs = { rights, driverId, vehicleId, what: 'driver', icon: '', name: 'Driver Assigned', assigned: true };
  // Done before the first rendering, because reading a required input that has no value throws an
  // error.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect([...page.querySelectorAll('ion-button')].map((button) => button.textContent!.trim())).toEqual(offered);
});
