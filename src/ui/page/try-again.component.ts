import { Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';

/** One line for a part of the page that could not be loaded; `app-failed` is for what fills it. */
@Component({
  selector: 'app-try-again',
  imports: [IonButton],
  host: { role: 'alert' },
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 4px 12px;
      color: var(--ink-soft);
    }
  `,
  template: `
    {{ text() || what() }}
    <ion-button fill="outline" size="small" (click)="retry.emit()">Try again</ion-button>
  `,
})
export class TryAgainComponent {
  readonly what = input('This list could not be loaded');
  readonly text = input<string>();
  readonly retry = output();
}
