import { Directive, ElementRef, inject, input } from '@angular/core';

/** Gives what is left of a text. `before`: what the field held; nothing where only the part up to the caret is cleaned. */
export type Clean = (text: string, before?: string) => string;

/** Cleans what is typed or pasted before the field and its form learn of it. For a directive's constructor. */
export function keepOnly(clean: Clean): void {
  const field = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  let before = '';
  const note = ({ target }: Event): void => void (before = (target as HTMLInputElement).value);
  const take = ({ target }: Event): void => {
    const native = target as HTMLInputElement;
    const kept = clean(native.value, before);
    if (kept === native.value) return;
    const added = native.value.length - before.length;
    const end = native.selectionStart ?? native.value.length;
    const caret = kept === before && added > 0 ? end - added : clean(native.value.slice(0, end)).length;
    native.value = kept;
    native.setSelectionRange(caret, caret);
  };
  field.addEventListener('beforeinput', note, { capture: true });
  field.addEventListener('input', take, { capture: true });
}

/** A field that takes only what the function leaves of a text. */
@Directive({ selector: 'input[appKeep], ion-input[appKeep], ion-textarea[appKeep]' })
export class KeepDirective {
  readonly appKeep = input.required<Clean>();

  constructor() {
    keepOnly((text, before) => this.appKeep()(text, before));
  }
}

export const upperCase = (text: string): string => text.toUpperCase();
/** For codes and e-mail addresses, to which keyboards and pasted texts add blanks. */
export const withoutBlanks = (text: string): string => text.replace(/\s/g, '');

/** For a part of a vehicle number, to search by: the backend decides what matches. */
export const partOfPlate = (text: string): string => text.replace(/[^a-z\d]/gi, '');
/** For vehicle numbers: in capitals, as on the plate. */
export const lettersAndDigits = (text: string): string => partOfPlate(text).toUpperCase();
