import { computed, Directive, effect, ElementRef, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';

/**
 * Shows the first error of a form's field below it: not while the user is typing, but once the field was left. A text that
 * was saved before, and cannot stay, is marked at once: nobody would look for the reason in it.
 */
@Directive({
  selector: 'ion-input[formField], ion-select[formField], ion-textarea[formField]',
  // The kit derives its own classes from those of Angular's forms at each blur.
  host: { '[class]': "problem() ? 'ion-invalid ion-touched ng-invalid ng-touched' : ''" },
})
export class FieldProblemDirective {
  private readonly field = inject(FormField);
  protected readonly problem = computed(() => {
    const { touched, dirty, value } = this.field.state();
    return touched() || (!dirty() && value()) ? this.field.errors()[0]?.message : undefined;
  });

  constructor() {
    const field = inject<ElementRef<{ errorText?: string }>>(ElementRef).nativeElement;
    effect(() => (field.errorText = this.problem()));
  }
}
