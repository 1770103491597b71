/*
 * Drives the cleaning of amounts through a real `ion-input`, from the event on the native input to
 * the value that the host component holds. The first host binds a form field, the second a plain
 * signal. Both tests need the native element, so they wait for it before they type.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { AmountDirective, onlyAmount } from './amount.directive';
import { KeepDirective } from './keep.directive';

@Component({
  imports: [FormField, IonInput, KeepDirective],
  template: `<ion-input [appKeep]="onlyAmount" [formField]="fields.amount" />`,
})
class HostComponent {
  protected readonly onlyAmount = onlyAmount;
  readonly entry = signal({ amount: '' });
  protected readonly fields = form(this.entry);
}

it('cuts a pasted amount to two decimals before the form learns of it', async () => {
  const fixture = TestBed.createComponent(HostComponent);
  // The kit's element renders its native input only once it is attached to the document, and not
  // at once: hence the wait below.
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const native: HTMLInputElement = await vi.waitUntil(() => fixture.nativeElement.querySelector('input'));

  native.value = '₹1,250.5099';
  native.dispatchEvent(new Event('input', { bubbles: true }));
  await fixture.whenStable();
  // Cut, not rounded: rounding 1250.5099 would give 1250.51.
  expect(native.value).toBe('1250.50');
  expect(fixture.componentInstance.entry().amount).toBe('1250.50');
});

@Component({ imports: [AmountDirective, IonInput], template: `<ion-input [(appAmount)]="amount" />` })
class AmountComponent {
  readonly amount = signal<number | string>('');
}

it('gives no amount that ends in a point or in noughts behind it, and leaves these to who types on', async () => {
  const fixture = TestBed.createComponent(AmountComponent);
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const native: HTMLInputElement = await vi.waitUntil(() => fixture.nativeElement.querySelector('input'));
  // The rows follow each other in one field, so `10.0` comes while the amount is already 10. The
  // typed text has to survive that, or `10.05` could never be reached.
  for (const [typed, amount] of [
    ['10.5', '10.5'],
    ['10.', '10'],
    ['10.0', '10'],
    ['10.05', '10.05'],
  ]) {
    native.value = typed;
    native.dispatchEvent(new Event('input', { bubbles: true }));
    await fixture.whenStable();
    expect([native.value, fixture.componentInstance.amount()]).toEqual([typed, amount]);
  }
  fixture.componentInstance.amount.set('');
  await fixture.whenStable();
  await vi.waitUntil(() => native.value === '');
});
