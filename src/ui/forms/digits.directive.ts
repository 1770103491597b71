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
    keepOnly((text, before) => onlyDigits(text, this.appDigits(), before));
    effect(() => (this.field.value = this.digits()));
  }

  protected take(): void {
    const digits = onlyDigits(String(this.field.value ?? ''), this.appDigits());
    this.field.value = digits;
    this.digits.set(digits);
  }
}

/**
 * A mobile number is often pasted with its country code, or with a zero before it. Typing ends where the field is full: one
 * more digit would make another number. `before`: what the field held.
 */
export function onlyDigits(text: string, length: number, before = ''): string {
  const digits = text.replace(/\D/g, '');
  const without = (at: number): string => digits.slice(0, at) + digits.slice(at + 1);
  if (before.length === length && [...digits].some((_, at) => without(at) === before)) return before;
  const mobile = length === 10 && /^(?:91|0)(\d{10})$/.exec(digits)?.[1];
  const isShort = length === 10 && /^91\d{9}$/.test(digits); // cut to ten digits, it would pass for a number
  return mobile || (isShort ? digits : digits.slice(0, length));
}

/** For fields of a form: what is typed or pasted with blanks between its parts loses them. */
export const digitsOf =
  (length: number): Clean =>
  (text, before) =>
    onlyDigits(text, length, before);
