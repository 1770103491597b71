/*
 * Lets the user download the vehicle list as a CSV file, choose the changed file and submit it.
 * Two signals drive the view: `data` holds the chosen file and enables Submit, and `uploadT` swaps
 * the form for the success message. An upload first reads the file afresh, then sends that copy,
 * and touches the signals again when the answer is in. Both ways back, in the header and on the
 * device, run the same function, which depends on which of the two views is open.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onHardwareBack } from '../../services/core/page/page-life';
import type { UploadFileRules } from '../../services/core/files/upload-rules';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../page/action.directive';
import { DocumentSlotComponent } from '../documents/document-slot.component';
import { PageHeaderComponent } from '../page/page-header.component';
import { PictureComponent } from '../documents/picture.component';

/**
 * How long the success message stays before the form comes back, in milliseconds as `setTimeout`
 * takes them.
 */
const SUCCESS_MS = 3000;

const RULES: Partial<UploadFileRules> = {
  types: ['csv'],
  typeText: 'Please upload csv',
  typeFirst: true,
  // Gives true for whatever it is asked about, so this rule turns no file away.
  fits: () => true,
};

/** The thresholds of all vehicles as one file: to take, to change and to send back. */
@Component({
  selector: 'app-bulk-threshold',
  imports: [
    ActionDirective,
    DocumentSlotComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    PageHeaderComponent,
    PictureComponent,
  ],
  styles: `
    .steps {
      display: grid;
      gap: 12px;
    }
    ol {
      margin: 8px 0 0;
      padding-inline-start: 24px;
    }
    li + li {
      margin-top: 8px;
    }
    .done {
      text-align: center;
    }
  `,
  template: `
    <app-page-header [heading]="uploadT() ? 'Back' : 'Bulk low balance threshold'" [back]="back" />
    <ion-content>
      @if (uploadT()) {
        <div class="page slim done" role="status">
          <app-picture kind="success" />
          <h2>Uploaded successfully</h2>
          <p>
            Bulk low balance threshold has been uploaded successfully. Please wait for sometime until we are processing.
          </p>
        </div>
      } @else {
        <div class="page">
          <section class="panel steps">
            <ion-button expand="block" fill="outline" [appAction]="download">
              <ion-icon slot="start" name="download-outline" aria-hidden="true" />
              Download Vehicle List
            </ion-button>
            <app-document-slot label="Bulk Upload Vehicle" [rules]="rules" [(file)]="data" />
          </section>
          <section class="panel">
            <h2>Note:</h2>
            <ol>
              <li>Limits assigned earlier will be overwritten, once uploaded here.</li>
              <li>If the vehicles uploaded here are assigned to any trip, then those trips will be deleted.</li>
              <li>The previous threshold limit will be over written by the new one assigned in the excel.</li>
              <li>
                The limit will be assigned to all the vehicles and the vehicles which were under low balance vehicles
                will turn into active state.
              </li>
            </ol>
          </section>
        </div>
      }
    </ion-content>
    @if (!uploadT()) {
      <ion-footer>
        <ion-toolbar>
          <ion-button expand="block" [disabled]="!data()" [appAction]="upload">Submit</ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('bulk-threshold.page')
export class BulkThresholdPage {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  /**
   * Set by the route: `bulkThreshold(list)` puts the list's address under `back`. The cast checks
   * nothing, so a route that loads this page has to carry that entry.
   */
  private readonly list = inject(ActivatedRoute).snapshot.data['back'] as string;

  protected readonly rules = RULES;
  protected readonly data = signal<File | undefined>(undefined);
  /** The file arrived: that shows for a moment. */
  protected readonly uploadT = signal(false);

  constructor() {
    addIcons({ downloadOutline });
    // Without this the device's back button would not know of the success message, which is no
    // page of its own in the history.
    onHardwareBack(() => this.back());
  }

  /**
   * From the success message this goes back to the form, and from the form to the list. It is an
   * arrow function because the template hands it to the header as a value, where a plain method
   * would lose `this`.
   */
  protected readonly back = (): void => {
    if (this.uploadT()) this.uploadT.set(false);
    else void this.nav.navigateBack(this.list);
  };

  protected readonly download = async (): Promise<void> => {
    // When the attempt gives no reply, there is nothing to save and the download ends here.
    const reply = await this.commonService.attempt(this.vehicleService.downloadVehicleList());
    if (reply) await this.vehicleService.downloadCsvReport(reply, 'Bulk_Low_Balance_Threshold.csv');
  };

  protected readonly upload = async (): Promise<void> => {
    // Has to come before the sending: a file that cannot be read ends the upload with its own
    // message, and no request is made.
    const file = await this.read();
    if (!file) return;
    const sent = await this.commonService.change(this.vehicleService.bulkUpload({ file }));
    // With any other outcome the chosen file stays in `data`, so the user can press Submit again
    // without choosing it anew.
    if (sent.state !== 'done') return;
    // Nobody is waiting on this page for the answer any more, so a toast tells of it and the view
    // is left as it is.
    if (!sent.awaited) return this.commonService.simpleToast('Uploaded successfully');
    // Empties the slot behind the success message. When the form returns after 3000 ms, Submit is
    // disabled until another file is chosen.
    this.data.set(undefined);
    this.uploadT.set(true);
    setTimeout(() => this.uploadT.set(false), SUCCESS_MS);
  };

  /** The chosen file as it is now. Browsers refuse one that was changed since, and would not say so while it is sent. */
  private async read(): Promise<File | undefined> {
    // The `!` rests on the template: Submit is disabled while `data` is empty.
    const chosen = this.data()!;
    try {
      // Reading the bytes here makes a changed or removed file fail now, inside the `try`. The new
      // `File` is made of those bytes in memory, so sending it no longer depends on the one on
      // disk. Name and type are handed over by hand because the bytes do not carry them.
      return new File([await chosen.arrayBuffer()], chosen.name, { type: chosen.type });
    } catch {
      // Done before the message is awaited, so Submit is already disabled while the message shows.
      this.data.set(undefined);
      await this.commonService.errorToast(
        `${chosen.name} can no longer be read: it may have changed. Please choose it again.`,
      );
      // Tells `upload` to stop. The user has been told why by then.
      return undefined;
    }
  }
}
