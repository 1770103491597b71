import { Directive, ElementRef, inject, input } from '@angular/core';

/** Gives what is left of a text. `part`: it is only what stands before the caret. */
export type Clean = (text: string, part: boolean) => string;

/** Cleans what is typed or pasted before the field and its form learn of it. For a directive's constructor. */
export function keepOnly(clean: Clean): void {
  const field = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const take = ({ target }: Event): void => {
    const native = target as HTMLInputElement;
    const kept = clean(native.value, false);
    if (kept === native.value) return;
    const caret = clean(native.value.slice(0, native.selectionStart ?? undefined), true).length;
    native.value = kept;
    native.setSelectionRange(caret, caret);
  };
  field.addEventListener('input', take, { capture: true });
}

/** A field that takes only what the function leaves of a text. */
@Directive({ selector: 'input[appKeep], ion-input[appKeep], ion-textarea[appKeep]' })
export class KeepDirective {
  readonly appKeep = input.required<Clean>();

  constructor() {
    keepOnly((text, part) => this.appKeep()(text, part));
  }
}

export const unchanged = (text: string): string => text;
export const upperCase = (text: string): string => text.toUpperCase();
/** For codes and e-mail addresses, to which keyboards and pasted texts add blanks. */
export const withoutBlanks = (text: string): string => text.replace(/\s/g, '');

/** For vehicle numbers: in capitals, as on the plate. */
export const lettersAndDigits = (text: string): string => text.replace(/[^a-z\d]/gi, '').toUpperCase();
