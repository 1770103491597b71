import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, FormField } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { onlyAmount } from './amount.directive';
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
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const native: HTMLInputElement = await vi.waitUntil(() => fixture.nativeElement.querySelector('input'));

  native.value = '₹1,250.5099';
  native.dispatchEvent(new Event('input', { bubbles: true }));
  await fixture.whenStable();
  expect(native.value).toBe('1250.50');
  expect(fixture.componentInstance.entry().amount).toBe('1250.50');
});
