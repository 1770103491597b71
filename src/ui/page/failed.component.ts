import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { PictureComponent } from '../documents/picture.component';

/** A load that failed: never shown as an empty list, always with a way on. */
@Component({
  selector: 'app-failed',
  imports: [IonButton, PictureComponent],
  host: { role: 'alert' },
  styleUrl: './states.scss',
  template: `
    <app-picture kind="failed" />
    <h2>{{ what() }}</h2>
    <p>{{ text() || 'Please check your internet connection and try again.' }}</p>
    <ion-button (click)="retry.emit()">Try again</ion-button>
  `,
})
export class FailedComponent {
  readonly what = input('This could not be loaded');
  readonly text = input<string>();
  readonly retry = output();
}
