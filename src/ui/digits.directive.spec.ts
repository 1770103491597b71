/*
 * Puts text into a real `ion-input` inside a small host component and checks what the directive
 * leaves of it, in the bound signal and in the field alike.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonInput } from '@ionic/angular/ion-input';
import { DigitsDirective } from './digits.directive';

// A leading 91 or 0 goes only if exactly ten digits follow: "919820" stays whole, and
// "98200000012" is cut after its tenth digit.
it.each([
  ['98a2-0', 10, '9820'],
  ['+91 98200 00001', 10, '9820000001'],
  ['09820000001', 10, '9820000001'],
  ['919820', 10, '919820'],
  ['98200000012', 10, '9820000001'],
  ['Your code: 123456.', 6, '123456'],
  ['1234567', 6, '123456'],
])('takes "%s" for a field of %i digits as %s', async (typed, length, digits) => {
  @Component({
    imports: [DigitsDirective, IonInput],
    template: `<ion-input [appDigits]="length" [(digits)]="digits" />`,
  })
  class HostComponent {
    readonly length = length;
    readonly digits = signal('');
  }
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const field: HTMLIonInputElement = fixture.nativeElement.querySelector('ion-input');

  field.value = typed;
  // Nothing is awaited after this, so both values must be right once the event is handled.
  field.dispatchEvent(new CustomEvent('ionInput'));
  expect(fixture.componentInstance.digits()).toBe(digits);
  expect(field.value).toBe(digits);
});
