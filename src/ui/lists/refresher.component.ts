/*
 * Wraps Ionic's refresher: a pull runs the function from the parent, and the spinner stays until
 * its promise settles.
 */
import { Component, input } from '@angular/core';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';

/** Pull to refresh. Stands directly in `ion-content`. */
@Component({
  selector: 'app-refresher',
  imports: [IonRefresher, IonRefresherContent],
  host: { slot: 'fixed' },
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <ion-refresher slot="fixed" (ionRefresh)="run($event.target)">
      <ion-refresher-content />
    </ion-refresher>
  `,
})
export class RefresherComponent {
  readonly refresh = input.required<() => unknown>();

  protected async run(refresher: HTMLIonRefresherElement): Promise<void> {
    try {
      await this.refresh()();
    } finally {
      // Also runs when the refresh fails, since the spinner would otherwise stay; the error still
      // goes on to the caller.
      await refresher.complete();
    }
  }
}
