import { Directive, ElementRef, inject, input } from '@angular/core';

/** Cleans what is typed or pasted before the field and its form learn of it. For a directive's constructor. */
export function keepOnly(clean: (text: string) => string): void {
  const field = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const take = ({ target }: Event): void => {
    const native = target as HTMLInputElement;
    const kept = clean(native.value);
    if (kept === native.value) return;
    const caret = clean(native.value.slice(0, native.selectionStart ?? undefined)).length;
    native.value = kept;
    native.setSelectionRange(caret, caret);
  };
  field.addEventListener('input', take, { capture: true });
}

/** A field that takes only what the function leaves of a text. */
@Directive({ selector: 'ion-input[appKeep], ion-textarea[appKeep]' })
export class KeepDirective {
  readonly appKeep = input.required<(text: string) => string>();

  constructor() {
    keepOnly((text) => this.appKeep()(text));
  }
}

/** For vehicle numbers and other codes. */
export const lettersAndDigits = (text: string): string => text.replace(/[^a-z\d]/gi, '');
