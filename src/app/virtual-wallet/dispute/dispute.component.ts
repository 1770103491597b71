/*
 * Raises one case and then lets files be attached to it. The page has two phases, told apart by
 * the raised signal: while it is unset, the form is shown and, once a reason is chosen, the Submit
 * footer; submit fills it, which swaps the form for a summary and brings up the attachment button.
 * Files therefore come second, as each upload is handed the raised case.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { FormatLabelPipe } from '../../../pipes/format-label.pipe';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { MyEvent } from '../../../services/myevent.services';
import { DisputeFieldsComponent } from '../../../ui/dispute-form/dispute-fields.component';
import { disputeForm, type RaisedCase } from '../../../ui/dispute-form/dispute-form';
import { documentAdder } from '../../../ui/helpdesk/document-adder';
import { ActionDirective } from '../../../ui/page/action.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';

const labels = new FormatLabelPipe();
const ACCOUNT = '/tabs/virtual-wallet';

/** Objects to one transaction, or complains where there is none; documents follow once it is raised. */
@Component({
  selector: 'app-dispute',
  imports: [
    ActionDirective,
    DisputeFieldsComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
  ],
  styles: `
    .panel {
      display: grid;
      gap: 12px;
    }
    p,
    ul {
      margin: 0;
    }
    ul {
      padding: 0;
      list-style: none;
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <app-page-header heading="Raise a Dispute" [back]="account" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <h2>Dispute this Transaction</h2>
          @if (raised()) {
            <app-pairs [pairs]="saved()" />
          } @else {
            <app-dispute-fields [form]="form" />
          }
        </section>
        @if (raised()) {
          <section class="panel">
            <p>Upload document for above raised ticket</p>
            <ion-button fill="outline" [appAction]="openAttachmentModel">Attachment</ion-button>
            <ul aria-label="Uploaded documents">
              @for (name of documents(); track $index) {
                <li>{{ name }}</li>
              }
            </ul>
          </section>
        }
      </div>
    </ion-content>
    @if (form.reason() && !raised()) {
      <ion-footer>
        <ion-toolbar>
          <ion-button expand="block" [disabled]="!form.valid()" [appAction]="submit">Submit</ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('dispute-component')
export class DisputeComponent {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly addDocument = documentAdder();
  /**
   * Read once, at construction. With nothing handed over, an empty object stands in, so that its
   * fields can be read without a check.
   */
  private readonly transaction = inject(MyEvent).getRaiseDispute() ?? {};

  protected readonly account = ACCOUNT;
  /**
   * A category_id of 4 with a category_desc of Toll reads "4: Toll".
   */
  protected readonly form = disputeForm(this.transaction, {
    label: ({ category_id, category_desc }) => `${category_id}: ${category_desc}`,
    longest: ({ maxLength }) => maxLength,
  });
  protected readonly raised = signal<RaisedCase | undefined>(undefined);
  /** Files that arrived. */
  protected readonly documents = signal<readonly string[]>([]);
  /**
   * Built from what the form holds, not from the backend's reply, of which only the case number is
   * used.
   */
  protected readonly saved = computed((): Pair[] => {
    const number = this.raised()?.number;
    // Taken out of the rest so that its bare code is not shown: P becomes Partial, anything else
    // Full, and a complaint drops it.
    const { fullPartialIndicator: refund, ...entered } = this.form.values();
    const entries = this.form.isDispute
      ? {
          acqTxnId: this.transaction.partner_ref_no,
          fullPartialIndicator: refund === 'P' ? 'Partial' : 'Full',
          ...entered,
          tolltxnid: number,
        }
      : { ID: number, ...entered };
    // Sorted by the raw key before it becomes a label, and by code units, so capitals come first:
    // ID stands before amount.
    return Object.entries(entries)
      .sort(([one], [other]) => (one < other ? -1 : 1))
      .map(([key, value]) => ({ label: labels.transform(key), value, copy: value === number }));
  });

  /**
   * An empty result leaves the form in place for another try, while an unknown one leads away from
   * it if the user is still waiting.
   */
  protected readonly submit = async (): Promise<void> => {
    const waits = this.commonService.patience();
    const raised = await this.form.raise();
    if (raised === 'unknown' && waits()) void this.nav.navigateBack(ACCOUNT); // sent again, it could exist twice
    if (!raised || raised === 'unknown') return;
    // Set before the alert is awaited, so the page has already changed over while the alert is up.
    this.raised.set(raised);
    await this.commonService.simpleAlert('Success', raised.text);
  };

  protected readonly openAttachmentModel = async (): Promise<void> => {
    // The assertion holds because the button exists only once raised is set, and nothing here
    // unsets it.
    const name = await this.addDocument(this.raised()!);
    // A new array is needed, as a signal notifies nobody when it keeps the same reference.
    if (name) this.documents.update((names) => [...names, name]);
  };
}
