import { Directive, effect, ElementRef, inject, input } from '@angular/core';

/** Shows what is wrong with a field that belongs to no form. */
@Directive({
  selector: 'ion-input[appProblem], ion-select[appProblem], ion-textarea[appProblem]',
  // The kit derives its own classes from those of Angular's forms at each blur.
  host: { '[class]': "appProblem() ? 'ion-invalid ion-touched ng-invalid ng-touched' : ''" },
})
export class ProblemDirective {
  readonly appProblem = input.required<string | undefined>();

  constructor() {
    const field = inject<ElementRef<{ errorText?: string }>>(ElementRef).nativeElement;
    effect(() => (field.errorText = this.appProblem()));
  }
}
