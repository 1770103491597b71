/*
 * Turns a `header` element with the attribute `appBulkLink` into a panel that is one large link.
 * The attribute's value is the address of the list, and the link adds `/bulk-threshold` to it:
 * `/cards` leads to `/cards/bulk-threshold`. A route with that path has to exist below the same
 * address.
 */
import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward, speedometerOutline } from 'ionicons/icons';

/** The way from a list of vehicles to the thresholds of all of them. */
@Component({
  selector: 'header[appBulkLink]',
  imports: [IonIcon, RouterLink],
  host: { class: 'panel' },
  styles: `
    :host {
      display: block;
    }
    a {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: var(--tap);
      color: var(--ink);
      text-decoration: none;
    }
    span {
      flex: 1;
    }
    strong {
      display: block;
      font: var(--t-strong);
    }
    small {
      font: var(--t-note);
      color: var(--ink-soft);
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
  `,
  template: `
    <a [routerLink]="appBulkLink() + '/bulk-threshold'">
      <ion-icon name="speedometer-outline" aria-hidden="true" />
      <span>
        <strong>Bulk Low Balance Threshold</strong>
        <small>Allocate limit to your vehicle in bulk.</small>
      </span>
      <ion-icon name="chevron-forward" aria-hidden="true" />
    </a>
  `,
})
export class BulkLinkComponent {
  /** The list's own address. */
  readonly appBulkLink = input.required<string>();

  constructor() {
    // The template asks for the icons by name, so they are registered before it is drawn.
    // `speedometerOutline` is found there as `speedometer-outline`.
    addIcons({ chevronForward, speedometerOutline });
  }
}
