import { booleanAttribute, Component, computed, effect, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { attachOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { notArrived } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { coverWhile } from '../../services/core/loaders';
import { onHardwareBack, Visits } from '../../services/core/page/page-life';
import { shortFileName } from '../../services/core/files/upload-rules';
import type { StoredDocument } from '../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../services/service-request.service';
import { documentKinds } from '../forms/session-table';
import { type WizardAction, WizardFrameComponent } from '../forms/wizard-frame.component';
import { DocumentPickerComponent, type PickedDocument } from '../documents/document-picker.component';
import { type Pair, PairsComponent } from '../page/pairs.component';
import type { RaisedCase, Raising } from './dispute-form';

/** A document that the vehicle has, as it is offered. */
export interface OfferedDocument extends StoredDocument {
  name: string;
  fileName: string;
}

/** Raises a ticket or a dispute in three steps: its fields, which go between the tags, a document, and a last look. */
@Component({
  selector: 'app-case-wizard',
  imports: [DocumentPickerComponent, IonIcon, PairsComponent, WizardFrameComponent],
  templateUrl: './case-wizard.component.html',
  styleUrl: './case-wizard.component.scss',
})
@Guarded('case-wizard.component')
export class CaseWizardComponent {
  private readonly commonService = inject(CommonService);
  private readonly visits = inject(Visits);
  private readonly requestService = inject(ServiceRequestService);
  private readonly nav = inject(NavController);

  readonly heading = input.required<string>();
  readonly steps = input.required<readonly string[]>();
  /** Where the first step's arrow leads. */
  readonly from = input.required<string>();
  /** Where the user goes once it is raised. */
  readonly landing = input.required<string>();
  readonly isDispute = input.required<boolean>();
  /** The last step shows a long file name in full. */
  readonly wholeName = input(false, { transform: booleanAttribute });
  /** What the last step shows of the fields. */
  readonly entries = input.required<readonly Pair[]>();
  readonly ready = input(true);
  /** Whether the fields are right; shows what is wrong with them. */
  readonly check = input.required<() => boolean | Promise<boolean>>();
  /** Goes with it unless the user begins to choose another. */
  readonly offered = input<OfferedDocument>();
  readonly raise = input.required<(stored?: StoredDocument) => Promise<Raising>>();

  protected readonly step = signal(1);
  protected readonly frames = computed(() => this.steps().map((heading) => ({ heading })));
  private readonly kinds = [documentKinds('ticket'), documentKinds('dispute')];
  protected readonly docTypes = computed(() => this.kinds[Number(this.isDispute())]);
  protected readonly document = signal<PickedDocument>({});
  /** Set once it exists: from then on only its document can be missing. */
  protected readonly raised = signal<RaisedCase | undefined>(undefined);
  protected readonly uploadProblem = signal('');
  /** The document that was sent last, for which case, and what went wrong, if anything did. */
  private sent?: { to: RaisedCase; document: PickedDocument; problem: Promise<string | undefined> };
  /** How often it was submitted. */
  private times = 0;

  protected readonly stored = computed(() => {
    const { docKey, file, problem } = this.document();
    return docKey || file || problem || this.raised() ? undefined : this.offered();
  });
  protected readonly documented = computed(() => {
    const { docKey, file } = this.document();
    return !!this.stored() || (!!docKey && !!file);
  });
  protected readonly summary = computed((): Pair[] => {
    const { docKey, file } = this.document();
    const stored = this.stored();
    const fileName = file && (this.wholeName() ? file.name : shortFileName(file.name));
    const kind = this.docTypes()
      .options()
      .find(({ value }) => value === docKey);
    return [
      ...this.entries(),
      { label: 'Document Type', value: stored ? stored.name : kind?.text },
      { label: 'File Name', value: stored ? stored.fileName : fileName },
      ...(file ? [{ label: 'Size', value: `${Math.ceil(file.size / 1024)} KB` }] : []),
    ];
  });

  protected readonly action = computed((): WizardAction => {
    if (this.step() === 1) return { text: 'Next', ready: this.ready(), run: this.goToStep2 };
    if (this.step() === 3) return { text: 'Submit', ready: true, run: this.submit };
    return this.raised()
      ? { text: 'Send again', ready: this.documented(), run: this.submit }
      : { text: 'Next', ready: this.documented(), run: this.gotoStep3 };
  });

  constructor() {
    addIcons({ attachOutline });
    onHardwareBack(() => this.back());
    effect(() => this.docTypes().need());
  }

  /** One step back. What exists can no longer be changed. */
  protected readonly back = (): void => {
    if (this.raised()) void this.nav.navigateBack(this.landing());
    else if (this.step() === 1) void this.nav.navigateBack(this.from());
    else {
      this.visits.moveOn();
      this.step.update((step) => step - 1);
    }
  };

  protected readonly goToStep2 = async (): Promise<void> => {
    if (await this.check()()) this.step.set(2);
  };

  protected readonly gotoStep3 = async (): Promise<void> => this.step.set(3);

  /** Ends when the user goes back: the button serves the other steps too. */
  protected readonly submit = (): Promise<void> => this.visits.whileAwaited(() => this.send());

  /** Raises it once, however often its document has to be sent. Both go as they were when it was submitted. */
  private async send(): Promise<void> {
    const waits = this.commonService.patience();
    const time = ++this.times;
    const [entries, document] = [this.entries(), this.document()];
    const raised = await coverWhile(this.raise()(this.stored()), 'saving');
    if (raised === 'unknown' && waits()) return void this.nav.navigateBack(this.landing()); // where it stands, if it arrived
    if (!raised || raised === 'unknown') return;

    if (waits()) this.raised.set(raised);
    if (this.sent?.to !== raised || this.sent.document !== document) {
      this.sent = { to: raised, document, problem: this.submitDoc(raised, document, waits()) };
    }
    const problem = await this.sent.problem;
    if (problem) this.sent = undefined;
    if (problem && waits()) {
      this.uploadProblem.set(problem);
      return this.step.set(2);
    }
    const which = this.unlike(entries);
    if (time !== this.times && !which) return; // submitted once more meanwhile, it is told there
    if (waits()) await this.nav.navigateBack(this.landing());
    const text = problem ? `${raised.text}. ${problem}` : raised.text;
    await this.commonService.simpleAlert(problem ? 'Failed' : 'Success', text + which);
  }

  /** What was submitted, for who went back meanwhile and has entered something else by now. */
  private unlike(entries: readonly Pair[]): string {
    if (JSON.stringify(entries) === JSON.stringify(this.entries())) return '';
    return entries.map(({ label, value }) => `\n${label}: ${value ?? ''}`).join('');
  }

  /** What went wrong, if anything did. The page of who has left the wizard is not covered. */
  private async submitDoc(
    { id, isDisputeForm }: RaisedCase,
    { file, docKey = '' }: PickedDocument,
    loader: boolean,
  ): Promise<string | undefined> {
    if (!file) return undefined;
    const asked = this.requestService.uploadTiketDoc({ file, id, docKey, isDisputeForm });
    const answer = await this.commonService.request(asked, { loader, change: true, wait: 'saving' });
    return answer.ok ? undefined : notArrived('Your document', answer);
  }
}
