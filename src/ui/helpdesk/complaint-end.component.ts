/*
 * Turns the presence of a topic into one of two outcomes, success or failure, and leaves the
 * drawing of it to the shared result page.
 */
import { Component, computed, input } from '@angular/core';
import type { Result } from '../page/result.component';
import { ResultPageComponent } from '../page/result-page.component';

/** The page that a complaint ends on. */
@Component({
  selector: 'app-complaint-end',
  imports: [ResultPageComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `<app-result-page [heading]="heading()" [result]="result()" button="Back to Wallet" back="/tabs/wallet" />`,
})
export class ComplaintEndComponent {
  readonly heading = input.required<string>();
  /** What the complaint is about; without it, it did not arrive. */
  readonly topic = input<string>();
  /**
   * An empty string counts as no topic too, so `''` gives the failed page. On success the topic
   * becomes the heading inside the result, apart from the page's own `heading`.
   */
  protected readonly result = computed((): Result => {
    const topic = this.topic();
    return topic
      ? {
          picture: 'success',
          about: 'Complaint Form',
          heading: topic,
          text: 'Thank you for raising this dispute. We’ll be in touch!',
        }
      : { picture: 'failed', heading: 'Transaction Failed', text: 'Please try again after sometime.' };
  });
}
