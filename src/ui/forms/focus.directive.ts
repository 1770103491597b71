import { afterNextRender, Directive, ElementRef, inject } from '@angular/core';

/** The field that the user has just asked for: it can be typed into at once. */
@Directive({ selector: 'ion-input[appFocus]' })
export class FocusDirective {
  constructor() {
    const field = inject<ElementRef<HTMLIonInputElement>>(ElementRef).nativeElement;
    afterNextRender(() => void field.getInputElement().then((native) => native.focus()));
  }
}
