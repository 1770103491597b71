/*
 * Runs the directive in a real signal form with one field, whose validator takes nothing but
 * `right`, so the texts in the table are all wrong, the empty one too. A row sets the saved text,
 * may type, may leave the field, and then compares `errorText` with what should be shown.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form, FormField, validate } from '@angular/forms/signals';
import { IonInput } from '@ionic/angular/ion-input';
import { FieldProblemDirective } from './field-problem.directive';

@Component({
  selector: 'app-test-form',
  imports: [FieldProblemDirective, FormField, IonInput],
  template: `<ion-input [formField]="fields.code" />`,
})
class TestFormComponent {
  readonly kept = signal({ code: '' });
  readonly fields = form(this.kept, (path) => {
    validate(path.code, ({ value }) => (value() === 'right' ? undefined : { kind: 'wrong', message: 'Wrong code' }));
  });
}

it.each([
  ['is empty', '', undefined, false, undefined],
  ['was saved', 'old', undefined, false, 'Wrong code'],
  ['is being typed', '', 'ri', false, undefined],
  ['is being typed in place of a saved one', 'old', 'ri', false, undefined],
  ['was typed', '', 'ri', true, 'Wrong code'],
  ['was left empty', '', undefined, true, 'Wrong code'],
])('a wrong text that %s', async (_, saved, typed, left, problem) => {
  const fixture = TestBed.createComponent(TestFormComponent);
  // Goes in through the model, not by an input event, so the field is not dirty: `old` is marked
  // untouched, while the empty text counts as no value and stays unmarked.
  fixture.componentInstance.kept.set({ code: saved });
  await fixture.whenStable();
  const input = (fixture.nativeElement as HTMLElement).querySelector('ion-input')!;
  if (typed !== undefined) {
    input.value = typed;
    input.dispatchEvent(new CustomEvent('ionInput', { detail: { value: typed }, bubbles: true }));
  }
  if (left) input.dispatchEvent(new CustomEvent('ionBlur', { bubbles: true }));
  await fixture.whenStable();
  expect(input.errorText).toBe(problem);
});
