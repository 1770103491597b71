/*
 * Runs the page that adds a vehicle in two steps: the vehicle itself first, then its document. The
 * form and the signals for the document feed `complete` and `details`; `confirmAddVehicle` sends
 * both steps and gives back the way on, or undefined to stay. The signal `added` links the steps:
 * it is set once the vehicle is in, so that a second confirmation after a failed upload sends the
 * document alone.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../services/common.service';
import { notArrived } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { shortFileName } from '../../services/core/files/upload-rules';
import { VehicleService } from '../../services/vehicle.service';
import { DocumentSlotComponent } from '../documents/document-slot.component';
import { PickerFieldComponent } from '../forms/picker-field.component';
import type { AddVehicleRules } from './add-vehicle.route';
import { VehicleFieldsComponent } from './vehicle-fields.component';
import { VehicleFrameComponent, type WayOn } from './vehicle-frame.component';
import { vehicleForm } from './vehicle-form';

const LIST = '/tabs/vehicle';

/** Adds a vehicle: its number is looked up in the vehicle registry, its details are confirmed, one document goes with it. */
@Component({
  selector: 'app-add-vehicle',
  imports: [DocumentSlotComponent, PickerFieldComponent, VehicleFieldsComponent, VehicleFrameComponent],
  templateUrl: './add-vehicle.component.html',
  styles: `
    p {
      margin: 0;
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
})
@Guarded('add-vehicle.component')
export class AddVehicleComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly vehicleService = inject(VehicleService);
  /**
   * Must stand before `form`, which is built from it: fields are initialised in the order in which
   * they are written.
   */
  protected readonly rules = inject(ActivatedRoute).snapshot.data['rules'] as AddVehicleRules;
  protected readonly form = vehicleForm(this.rules);
  protected readonly list = LIST;

  protected readonly documentType = signal('');
  protected readonly fileData = signal<File | undefined>(undefined);
  /** The details are being confirmed. */
  protected readonly modal = signal(false);
  /** The vehicle once it is in the fleet: only its document can still be changed. */
  protected readonly added = signal<{ vrn: string; docKey: string } | undefined>(undefined);

  /**
   * With `commercialOnly`, a vehicle that is not commercial keeps this false however complete the
   * rest is; without that rule the last condition holds for any vehicle.
   */
  protected readonly complete = computed(
    () =>
      this.form.complete() &&
      !!this.documentType() &&
      !!this.fileData() &&
      (this.form.isCommercial() || !this.rules.commercialOnly),
  );
  protected readonly details = computed(() =>
    this.form.details([
      { label: 'Document Type', value: this.documentType() },
      { label: 'File Name', value: shortFileName(this.fileData()?.name ?? '') },
    ]),
  );

  protected readonly confirmAddVehicle = async (): Promise<WayOn> => {
    const waits = this.commonService.patience();
    // Both are read before the first wait, so a later change of the signals does not reach this
    // run. The file is taken as given, which `complete` requires.
    const [file, type] = [this.fileData()!, this.documentType()];
    if (!this.added()) {
      const request = this.form.request();
      const asked = this.vehicleService.confirmAddVehicle(request);
      const change = await this.commonService.change(asked, { about: request.vehicleNumber });
      // Without an answer, the list tells whether the vehicle is there.
      if (change.state !== 'done') return change.state === 'unknown' ? this.goToList : undefined;
      // Remembered before the upload starts: if that fails, the next confirmation skips the block
      // and does not add the vehicle twice. 'mh12ab4471' is kept as 'MH12AB4471', and a reply
      // without a key leaves ''.
      this.added.set({ vrn: request.vehicleNumber.toUpperCase(), docKey: change.reply.data?.docKey ?? '' });
    }
    const { vrn, docKey } = this.added()!;
    // With `keyFromReply` the document goes up under the key from the reply, otherwise under the
    // document type chosen by the user.
    return this.uploadFile({ file, vrn, docKey: this.rules.keyFromReply ? docKey : type }, waits);
  };

  /**
   * An arrow function, because it is also given back as a value and must keep its `this` when
   * somebody else calls it.
   */
  private readonly goToList = (): unknown => this.nav.navigateBack(LIST);

  private async uploadFile(
    document: Parameters<VehicleService['uploadVehicleDoc']>[0],
    waits: () => boolean,
  ): Promise<WayOn> {
    const asked = this.vehicleService.uploadVehicleDoc(document);
    // `waits()` is asked only now, after the vehicle was added, and not when the confirmation
    // began.
    const answer = await this.commonService.request(asked, { loader: waits(), change: true, wait: 'saving' });
    if (answer.ok) {
      this.added.set(undefined); // nothing is missing any more
      void this.commonService.simpleToast(answer.reply.message ?? '');
      return this.goToList;
    }
    // `added` stays set here, which is what makes the next attempt an upload only.
    this.modal.set(false);
    await this.commonService.errorToast(`The vehicle was added, but ${notArrived('its document', answer)}`);
    return undefined;
  }
}
