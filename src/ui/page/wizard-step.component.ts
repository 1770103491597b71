import { afterRenderEffect, Component, ElementRef, inject, input } from '@angular/core';
import { IonProgressBar } from '@ionic/angular/ion-progress-bar';

/**
 * How far the user has come. Stands between the tags of the page header. Where the next step comes on the same page, it begins
 * at its top.
 */
@Component({
  selector: 'app-wizard-step',
  host: { tabindex: '-1' },
  imports: [IonProgressBar],
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: end;
      gap: 8px 12px;
      padding: 8px max(var(--gap), calc((100% - var(--frame)) / 2)) 12px;
      background: var(--paper);
      border-bottom: 1px solid var(--line);
      outline-offset: -3px;
    }
    h2 {
      flex: 1 1 min-content;
      min-width: 50%;
    }
    span {
      color: var(--ink-soft);
    }
    ion-progress-bar {
      border-radius: 2px;
    }
  `,
  template: `
    <h2>{{ heading() }}</h2>
    <span>Step {{ step() }}/{{ of() }}</span>
    <ion-progress-bar aria-hidden="true" [value]="filled() ?? step() / of()" />
  `,
})
export class WizardStepComponent {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly heading = input.required<string>();
  readonly step = input.required<number>();
  readonly of = input.required<number>();
  /** How much of the bar, where the steps are not of the same length. */
  readonly filled = input<number>();

  constructor() {
    let before: number | undefined;
    afterRenderEffect(() => {
      const step = this.step();
      if (before !== undefined && step !== before) {
        void this.host.closest('.ion-page')?.querySelector('ion-content')?.scrollToTop();
        this.host.focus(); // what had it is gone; the new step is read out
      }
      before = step;
    });
  }
}
