import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { CommonService } from '../../services/common.service';
import { SETTINGS } from '../../services/settings';
import { PictureComponent } from '../documents/picture.component';

/** A load that failed: never shown as an empty list, always with a way on. */
@Component({
  selector: 'app-failed',
  imports: [IonButton, PictureComponent],
  host: { role: 'alert', '[class.alone]': 'alone()' },
  styleUrl: './states.scss',
  template: `
    <app-picture kind="failed" />
    <h2>{{ what() }}</h2>
    <p>{{ (text() ?? noWords) || 'Please check your internet connection and try again.' }}</p>
    @if (text() === sessionOver) {
      <ion-button (click)="logout()">Log in</ion-button>
      <ion-button fill="outline" (click)="retry.emit()">Try again</ion-button>
    } @else {
      <ion-button (click)="retry.emit()">Try again</ion-button>
    }
  `,
})
export class FailedComponent {
  readonly what = input('This could not be loaded');
  /** Empty where the network is to blame; nothing where an answer came without what was asked for. */
  readonly text = input<string>();
  /** Nothing else stands on the screen. */
  readonly alone = input(false, { transform: booleanAttribute });
  readonly retry = output();
  protected readonly noWords = SETTINGS.NO_WORDS_MSG;
  protected readonly sessionOver = SETTINGS.SESSION_ALERT_MSG;
  protected readonly logout = inject(CommonService).logout;
}
