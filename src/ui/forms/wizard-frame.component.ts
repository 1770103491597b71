import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ActionDirective } from '../page/action.directive';
import { PageHeaderComponent } from '../page/page-header.component';
import { WizardStepComponent } from '../page/wizard-step.component';
import { justChanged } from './just-changed';

export interface WizardStep {
  heading: string;
  /** How much of the bar, where the steps are not of the same length. */
  filled?: number;
}

/** What the button at the foot does. */
export interface WizardAction {
  text: string;
  ready: boolean;
  run: () => Promise<unknown>;
}

/** The page around the steps of a wizard. The fields of the present one stand between the tags. */
@Component({
  selector: 'app-wizard-frame',
  imports: [ActionDirective, IonButton, IonContent, IonFooter, IonToolbar, PageHeaderComponent, WizardStepComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-page-header [heading]="heading()" [back]="back()">
      @let shown = steps()[step() - 1];
      <app-wizard-step [heading]="shown.heading" [filled]="shown.filled" [step]="step()" [of]="steps().length" />
    </app-page-header>
    <ion-content>
      <div class="page">
        <section class="panel"><ng-content /></section>
      </div>
      <ng-content select="app-document-tray" />
    </ion-content>
    @if (action(); as action) {
      <ion-footer>
        <ion-toolbar>
          <ion-button
            expand="block"
            [disabled]="!action.ready"
            [appAction]="action.run"
            [attr.inert]="justChanged() ? '' : null"
          >
            {{ action.text }}
          </ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
export class WizardFrameComponent {
  readonly heading = input.required<string>();
  readonly back = input.required<() => unknown>();
  readonly steps = input.required<readonly WizardStep[]>();
  readonly step = input.required<number>();
  /** Nothing while it is not known how to go on. */
  readonly action = input<WizardAction>();
  protected readonly justChanged = justChanged(() => this.step());
}
