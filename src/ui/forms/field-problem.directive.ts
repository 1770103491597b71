import { computed, Directive, effect, ElementRef, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';

/** Shows the first error of a form's field below it, once the user has left the field. */
@Directive({
  selector: 'ion-input[formField], ion-select[formField], ion-textarea[formField]',
  // The kit derives its own classes from those of Angular's forms at each blur.
  host: { '[class]': "problem() ? 'ion-invalid ion-touched ng-invalid ng-touched' : ''" },
})
export class FieldProblemDirective {
  private readonly field = inject(FormField);
  protected readonly problem = computed(() =>
    this.field.state().touched() ? this.field.errors()[0]?.message : undefined,
  );

  constructor() {
    const field = inject<ElementRef<{ errorText?: string }>>(ElementRef).nativeElement;
    effect(() => (field.errorText = this.problem()));
  }
}
