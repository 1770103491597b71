import { Directive, effect, ElementRef, inject, input, model } from '@angular/core';
import { type Clean, keepOnly } from './keep.directive';

/** A field for mobile numbers and codes: digits only, typed or pasted, and no more than fit. */
@Directive({
  selector: 'ion-input[appDigits]',
  host: { class: 'digits', type: 'tel', inputmode: 'numeric', '(ionInput)': 'take()' },
})
export class DigitsDirective {
  private readonly field = inject<ElementRef<HTMLIonInputElement>>(ElementRef).nativeElement;
  readonly appDigits = input.required<number>();
  readonly digits = model('');

  constructor() {
    keepOnly((text) => onlyDigits(text, this.appDigits()));
    effect(() => (this.field.value = this.digits()));
  }

  protected take(): void {
    const digits = onlyDigits(String(this.field.value ?? ''), this.appDigits());
    this.field.value = digits;
    this.digits.set(digits);
  }
}

/** A mobile number is often pasted with its country code, or with a zero before it. */
export function onlyDigits(text: string, length: number): string {
  const digits = text.replace(/\D/g, '');
  const mobile = length === 10 && /^(?:91|0)(\d{10})$/.exec(digits)?.[1];
  const isTyped = length === 10 && /^91\d{9}$/.test(digits); // its last digit is still to come
  return mobile || (isTyped ? digits : digits.slice(0, length));
}

/** For fields of a form: what is typed or pasted with blanks between its parts loses them. */
export const digitsOf =
  (length: number): Clean =>
  (text) =>
    onlyDigits(text, length);
