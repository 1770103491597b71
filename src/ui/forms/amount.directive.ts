import { Directive, effect, ElementRef, inject, input, model } from '@angular/core';
import { keepOnly } from './keep.directive';

/** A field for rupees: digits and at most two decimals, typed or pasted. */
@Directive({
  selector: 'ion-input[appAmount]',
  host: { class: 'digits', inputmode: 'decimal', '(ionInput)': 'appAmount.set(amountIn($event.detail.value))' },
})
export class AmountDirective {
  readonly appAmount = model.required<number | string>();
  /** So many characters at most. The field's own `maxlength` would cut a pasted "INR 1,25,000" before it is read. */
  readonly longest = input(Infinity);

  constructor() {
    keepOnly((text) => onlyAmount(text).slice(0, this.longest()));
    const field = inject<ElementRef<HTMLIonInputElement>>(ElementRef).nativeElement;
    effect(() => {
      const amount = String(this.appAmount());
      if (this.amountIn(field.value) !== amount) field.value = amount;
    });
  }

  /** While paise are typed the field ends in a point or in noughts behind it, but no amount does. */
  protected amountIn(text: HTMLIonInputElement['value']): string {
    return String(text ?? '').replace(/\.0*$/, '');
  }
}

/** Whole rupees in groups of thousands, or of lakhs and crores. */
const GROUPED = /^\d+(,\d{2,3})*,\d{3}$/;

/**
 * Amounts are often pasted as they are written elsewhere: ₹1,250.50 or Rs. 500, whose first point is none of the amount's.
 * A comma that groups nothing stays to be seen, and such a text is no amount: "1500,50" is not meant for 150050.
 */
export function onlyAmount(text: string): string {
  const figures = text.replace(/[\p{L}\p{M}]\./gu, '').replace(/[^\d.,]/g, '');
  const [whole = '', ...paise] = figures.split('.');
  if (paise.some((part) => part.includes(','))) return figures;
  const rupees = GROUPED.test(whole) ? whole.replaceAll(',', '') : whole;
  return paise.length ? `${rupees}.${paise.join('').slice(0, 2)}` : rupees;
}
