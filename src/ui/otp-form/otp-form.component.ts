/*
 * Shows an OTP form whose state lives in the `OtpForm` that the host passes in; the component adds
 * just the label of the exit and the icon. Changes reach the view through that object's signals,
 * not through outputs of this component.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { DigitsDirective } from '../forms/digits.directive';
import { FocusDirective } from '../forms/focus.directive';
import { ProblemDirective } from '../forms/problem.directive';
import { LogoComponent } from '../page/logo.component';
import type { OtpForm } from './otp-form';

/** What stands between the tags comes below the number's button. */
@Component({
  selector: 'app-otp-form',
  imports: [
    DigitsDirective,
    FocusDirective,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonInput,
    IonSpinner,
    IonToolbar,
    LogoComponent,
    ProblemDirective,
  ],
  templateUrl: './otp-form.component.html',
  styleUrl: './otp-form.component.scss',
})
export class OtpFormComponent {
  /**
   * Not to be read in the constructor: a required input throws until the host has bound it.
   */
  readonly form = input.required<OtpForm>();
  /** The word beside the arrow that leaves the number. */
  readonly exit = input('Back');

  constructor() {
    // Lets `ion-icon` draw the arrow by its name from the bundle, without a request for an SVG
    // file.
    addIcons({ arrowBack });
  }
}
