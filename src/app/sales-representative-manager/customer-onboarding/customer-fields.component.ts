/*
 * Shows the fields of the first three onboarding steps and uploads the identity documents that
 * belong to them. The form is made by the page and handed in, so what was typed outlives this
 * component, which the page drops from step 4 on. A chosen file goes to the server first; the form
 * then keeps its id and a shortened name, and the next save sends the id.
 */
import { Component, inject, input } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonInput } from '@ionic/angular/ion-input';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { fileNameSmall, shortFileName } from '../../../services/core/files/upload-rules';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import { UploadSlotComponent } from '../../../ui/documents/upload-slot.component';
import { digitsOf } from '../../../ui/forms/digits.directive';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { KeepDirective, withoutBlanks } from '../../../ui/forms/keep.directive';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { AddressFieldsComponent } from '../../../ui/onboarding/address-fields.component';
import type { CustomerForm, IdentityDocument } from './customer-form';

/** The first three steps. Documents go up as soon as they are chosen. */
@Component({
  selector: 'app-customer-fields',
  host: { class: 'fields' },
  imports: [
    AddressFieldsComponent,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonCheckbox,
    IonInput,
    KeepDirective,
    PickerFieldComponent,
    UploadSlotComponent,
  ],
  styles: `
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  templateUrl: './customer-fields.component.html',
})
@Guarded('customer-fields.component')
export class CustomerFieldsComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  readonly form = input.required<CustomerForm>();
  /**
   * Counted from 1, like the step numbers in the form.
   */
  readonly step = input.required<number>();
  /**
   * The page opens the document in its own tray, which lies beside this component and not in it.
   */
  readonly view = input.required<(docId: Id) => unknown>();
  /**
   * A template reaches members of its component but not imports, hence this field and
   * withoutBlanks.
   */
  protected readonly fileNameSmall = fileNameSmall;
  /**
   * The same ten digits that the form demands of mobileNumber; change both together.
   */
  protected readonly mobileNumber = digitsOf(10);
  protected readonly withoutBlanks = withoutBlanks;
  protected readonly addressExamples = { address: 'Eg. Cannaught place, CP', pincode: 'Eg. 420006' };
  protected readonly departmentList = [
    { value: 'Ambrel', text: 'Ambrel' },
    { value: 'Issuer', text: 'Issuer' },
  ];

  /**
   * Answers with the text that upload gave when the file was not kept, and with undefined when it
   * was.
   */
  protected async addDocument(file: File, slot: IdentityDocument): Promise<string | undefined> {
    const asked = this.onboardingService.addDocument(file, slot.type);
    const kept = await this.commonService.upload(asked);
    if (typeof kept === 'string') return kept;
    // The form hears of the file only after the upload, so a failed one leaves the earlier
    // document of this slot in place.
    this.form().keep(slot, { docId: kept.docId, name: shortFileName(file.name) });
    return undefined;
  }
}
