import { booleanAttribute, Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline, attachOutline, cameraOutline, chevronForward, cloudUploadOutline } from 'ionicons/icons';
import { Photos } from '../../platform/photos';
import { CommonService } from '../../services/common.service';
import { systemException } from '../../services/core/faults';
import { checkUpload, shortFileName, type UploadFileRules } from '../../services/core/files/upload-rules';

/** Takes one document, from the device's files or from the camera, and says what is wrong with it. */
@Component({
  selector: 'app-document-slot',
  imports: [IonIcon],
  styleUrl: './document-slot.component.scss',
  template: `
    <div class="slot" [class.refused]="problem()">
      <button type="button" class="file" [attr.aria-describedby]="problem() ? id : null" (click)="open(chooser)">
        <span class="icon"><ion-icon aria-hidden="true" [name]="icon()" /></span>
        <span class="text">
          {{ label() }}
          <strong>{{ shownName() || kept() || empty() }}</strong>
        </span>
        @if (file() || kept()) {
          <span class="change">Change</span>
        } @else {
          <ion-icon name="chevron-forward" aria-hidden="true" />
        }
      </button>
      @if (takesPhotos()) {
        <button type="button" class="camera" (click)="chooseFile()">
          <ion-icon name="camera-outline" aria-hidden="true" />
          Camera
        </button>
      }
    </div>
    <input #chooser hidden type="file" (change)="onFileSelected(chooser)" />
    @if (problem()) {
      <p class="error-text" role="alert" [id]="id">{{ problem() }}</p>
    }
  `,
})
export class DocumentSlotComponent {
  private readonly commonService = inject(CommonService);
  private readonly photos = inject(Photos);
  readonly label = input.required<string>();
  /** How the rules for this document differ from the usual ones. */
  readonly rules = input<Partial<UploadFileRules>>({});
  readonly camera = input(true);
  /** Why no document can be chosen yet. */
  readonly blocked = input('');
  /** A refused file leaves the one before in place; the user learns of it in passing. */
  readonly keepsLast = input(false, { transform: booleanAttribute });
  /** A name for the document that is there from before; the user may change it. */
  readonly kept = input('');
  /** Stands where there is none yet. */
  readonly empty = input('Select document');
  /** Whether a file that is too large gets an alert besides the line below the slot. */
  readonly alerts = input(true);
  readonly shortName = input<(name: string) => string>(shortFileName);
  /** The chosen document; nothing while it is refused. */
  readonly file = model<File>();
  /** What is wrong with the choice. A screen that sends it at once writes the server's refusal here. */
  readonly problem = model('');

  /** They are jpeg files. */
  protected readonly takesPhotos = computed(
    () => this.photos.offered && this.camera() && (this.rules().types?.includes('jpeg') ?? true),
  );
  protected readonly id = `document-${++count}`;
  protected readonly shownName = computed(() => this.shortName()(this.file()?.name ?? ''));
  protected readonly icon = computed(() =>
    this.problem() ? 'alert-circle-outline' : this.file() || this.kept() ? 'attach-outline' : 'cloud-upload-outline',
  );

  constructor() {
    addIcons({ alertCircleOutline, attachOutline, cameraOutline, chevronForward, cloudUploadOutline });
  }

  protected open(chooser: HTMLInputElement): void {
    if (this.isFree()) chooser.click();
  }

  /** Tells the user if no document can be chosen yet. */
  private isFree(): boolean {
    if (this.blocked()) void this.commonService.errorToast(this.blocked());
    return !this.blocked();
  }

  protected onFileSelected(chooser: HTMLInputElement): void {
    const file = chooser.files?.[0];
    chooser.value = ''; // or the same file could not be chosen again
    if (file) this.take(file);
  }

  protected async chooseFile(): Promise<void> {
    if (!this.isFree()) return;
    const header = 'Please select option to upload!';
    const message = 'You can use Camera or Gallery to upload photo';
    const from = await this.commonService.choose({ header, message, options: ['Camera', 'Gallery'] });
    try {
      const photo = from && (await this.photos.take(from));
      if (photo) this.take(photo);
    } catch (error) {
      systemException({ fileName: 'document-slot.component', functionName: 'chooseFile()', error });
      await this.commonService.errorToast(`The ${from?.toLowerCase()} gave no picture. Please choose a file instead.`);
    }
  }

  private take(file: File): void {
    const wrong = checkUpload(file, this.rules());
    const alerted = wrong?.rule === 'size' && this.alerts();
    if (alerted) void this.commonService.simpleAlert('Failed', wrong.text);
    if (wrong && this.keepsLast() && this.file()) {
      if (!alerted) void this.commonService.errorToast(wrong.text);
      return;
    }
    this.file.set(wrong ? undefined : file);
    this.problem.set(wrong?.text ?? '');
  }
}

let count = 0;
