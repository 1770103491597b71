/*
 * Shows the step that the wizard object is at, inside a common frame, and keeps no state of its
 * own. Until the customer has been loaded, a skeleton stands in for the step, or a failure with a
 * retry that calls `getDetails` again. The last step also waits for the document list, so a record
 * read again after a save holds up only that step and not the bank account before it.
 */
import { Component, input, output } from '@angular/core';
import { SkeletonFieldsComponent } from '../forms/skeleton-fields.component';
import { WizardFrameComponent } from '../forms/wizard-frame.component';
import { FailedComponent } from '../page/failed.component';
import { BankAccountComponent } from './bank-account.component';
import { CorporateDocumentsComponent } from './corporate-documents.component';
import type { OnboardingWizard } from './onboarding-wizard';

/** The fields of the first steps stand between the tags. */
@Component({
  selector: 'app-onboarding-wizard',
  imports: [
    BankAccountComponent,
    CorporateDocumentsComponent,
    FailedComponent,
    SkeletonFieldsComponent,
    WizardFrameComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @let shown = wizard();
    @let step = shown.step();
    <app-wizard-frame
      [heading]="heading()"
      [back]="shown.back"
      [steps]="shown.steps"
      [step]="step"
      [action]="shown.action()"
    >
      @if (!shown.loaded() || (step === shown.steps.length && !shown.documentList())) {
        @if (!shown.failed()) {
          <app-skeleton-fields />
        } @else {
          <app-failed alone [what]="missing()" [text]="shown.failure()" (retry)="shown.getDetails()" />
        }
      } @else if (step === shown.steps.length - 1) {
        <app-bank-account [form]="shown.bankAccount" (entityType)="entityType.emit()" />
      } @else if (step === shown.steps.length) {
        <app-corporate-documents [road]="shown.road" [documents]="shown.documents" />
      } @else {
        <ng-content />
      }
      <ng-content select="app-document-tray" ngProjectAs="app-document-tray" />
    </app-wizard-frame>
  `,
})
export class OnboardingWizardComponent {
  readonly heading = input.required<string>();
  /**
   * Steps count from 1, and the last two are found by their distance from the end: of four, step 3
   * is the bank account, step 4 the documents, and 1 and 2 show what the page projects.
   */
  readonly wizard = input.required<OnboardingWizard>();
  /** What to say when the customer cannot be read. */
  readonly missing = input.required<string>();
  /** Another one was chosen along with the bank account. */
  readonly entityType = output();
}
