/*
 * Shows the data of a driving licence in a modal and settles which name the driver is to carry.
 * `differs` compares the name on the licence with the one entered. If they differ, the radio group
 * fills `selectedOption` and `choice` passes it on; if not, `choice` decides without asking. The
 * confirm button stays disabled until `choice` has a value and then closes the modal with it,
 * while the close button dismisses with no value.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import type { ulipDriverDetails } from '../../../services/records/fleet.records';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../../ui/page/pairs.component';

/** Whose name the driver gets: the licence's or the one entered. */
export type NameChoice = 'accept' | 'cancel';

/**
 * Trims the ends and shrinks each run of white space to one blank, so ' Asha   Verma' equals 'Asha
 * Verma'. Null and undefined become an empty string. Case is kept, so 'ASHA' and 'Asha' still
 * count as different names.
 */
const plain = (name?: string | null): string => name?.trim().replace(/\s+/g, ' ') ?? '';

/** The registry's record of a licence, to be confirmed. Closes with the choice of the name, or with nothing. */
@Component({
  selector: 'app-licence',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    IonRadio,
    IonRadioGroup,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
  ],
  styles: `
    img {
      display: block;
      width: 120px;
      margin-top: var(--gap);
      border-radius: var(--radius);
    }
    p {
      margin: var(--gap) 0 4px;
      font: var(--t-strong);
    }
    ion-radio {
      display: block;
    }
  `,
  template: `
    <app-page-header heading="Driver Details">
      <ion-buttons slot="end">
        <ion-button aria-label="Close" (click)="dialog.dismiss()">
          <ion-icon slot="icon-only" name="close" aria-hidden="true" />
        </ion-button>
      </ion-buttons>
    </app-page-header>
    <ion-content>
      <section class="panel">
        <app-pairs none="--" [pairs]="details()" />
        @if (record().image; as image) {
          <img alt="Photo on the licence" [src]="'data:image/jpeg;base64,' + image" />
        }
        @if (differs()) {
          <p id="licence-name">
            The name on Driving License does not match the profile name. Would you like to continue with the updated
            name?
          </p>
          <ion-radio-group aria-labelledby="licence-name" (ionChange)="selectedOption.set($event.detail.value)">
            <ion-radio labelPlacement="end" justify="start" value="accept">
              Yes, update the name as Driving License.
            </ion-radio>
            <ion-radio labelPlacement="end" justify="start" value="cancel">
              No, continue with the Profile name.
            </ion-radio>
          </ion-radio-group>
        }
      </section>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!choice()" (click)="dialog.dismiss(choice())"
          >Confirm Details</ion-button
        >
      </ion-toolbar>
    </ion-footer>
  `,
})
export class LicenceComponent {
  /**
   * The modal that holds this component; the answer leaves through its `dismiss`, not through an
   * output.
   */
  protected readonly dialog = inject(IonModalToken);
  readonly record = input.required<ulipDriverDetails>();
  /** As it was entered. */
  readonly userName = input.required<string>();
  /**
   * Starts undefined rather than with a default, so when the names differ the user has to pick one
   * before confirming.
   */
  protected readonly selectedOption = signal<NameChoice | undefined>(undefined);

  /** A record without a name cannot rename anybody. */
  protected readonly differs = computed(() => {
    const name = plain(this.record().name);
    // Without the first test, a missing name would differ from every entered one and the user
    // would be asked to accept a blank. Only the spacing is evened out: 'Asha  Verma' against
    // 'Asha Verma' gives false, 'Asha V' against 'Asha Verma' gives true.
    return !!name && name !== plain(this.userName());
  });
  protected readonly choice = computed((): NameChoice | undefined => {
    // May be undefined here, which is what keeps the confirm button disabled.
    if (this.differs()) return this.selectedOption();
    // No question was shown. With matching names the licence's spelling is taken, so its spacing
    // wins; with no name on the record the result is 'cancel' and the entered name stays.
    return this.record().name ? 'accept' : 'cancel';
  });
  protected readonly details = computed((): Pair[] => {
    // One read of the input signal serves all the pairs, and the list is rebuilt when another
    // record is passed in.
    const record = this.record();
    return [
      { label: 'Full Name', value: record.name },
      { label: 'Issue Date', value: record.dlIssueDate },
      { label: 'Valid Till', value: record.validTill },
      { label: 'RTO Name', value: record.omRtoShortName },
      { label: 'RTO Code', value: record.dlRtoCode },
      { label: 'State', value: record.stateName },
      { label: 'DL Status', value: record.dlStatus },
      { label: 'DL Type', value: record.drivingLicenceType },
      { label: 'COV', value: record.cov },
      { label: 'COV Description', value: record.covDesc },
      { label: 'Issuing Authority', value: record.dlRtoCode },
      { label: 'DL Number', value: record.drivingLicenceNo },
    ];
  });

  constructor() {
    // Makes the icon known under the name that the template uses.
    addIcons({ close });
  }
}
