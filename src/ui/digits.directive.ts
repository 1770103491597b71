import { Directive, effect, ElementRef, inject, input, model } from '@angular/core';
import { keepOnly } from './keep.directive';

/** A field for mobile numbers and codes: digits only, typed or pasted, and no more than fit. */
@Directive({
  selector: 'ion-input[appDigits]',
  host: { class: 'digits', type: 'tel', inputmode: 'numeric', '(ionInput)': 'digits.set($event.detail.value ?? "")' },
})
export class DigitsDirective {
  readonly appDigits = input.required<number>();
  readonly digits = model('');

  constructor() {
    keepOnly((text) => onlyDigits(text, this.appDigits()));
    const field = inject<ElementRef<HTMLIonInputElement>>(ElementRef).nativeElement;
    effect(() => (field.value = this.digits()));
  }
}

/** A mobile number is often pasted with its country code, or with a zero before it. */
export function onlyDigits(text: string, length: number): string {
  const digits = text.replace(/\D/g, '');
  const mobile = length === 10 && /^(?:91|0)(\d{10})$/.exec(digits)?.[1];
  return mobile || digits.slice(0, length);
}
