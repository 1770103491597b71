/*
 * Shows the planned start and end of a trip next to its places, listed from first to last. The two
 * ends of the list get a pin, the last one in red, and the stops between them a small dot. Nothing
 * is sorted or formatted here: what the parent passes in is what appears.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { ellipse, locationSharp } from 'ionicons/icons';

/** When a trip is planned for, and its places in travel order. */
@Component({
  selector: 'app-trip-journey',
  imports: [IonIcon],
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(100%, max(8rem, 40%)), 1fr)); /* one in large text */
      gap: 12px 24px;
    }
    dl {
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      gap: 12px;
      margin: 0;
    }
    dt {
      color: var(--ink-soft);
      font: var(--t-note);
    }
    dd {
      margin: 0;
      font: 600 1rem/1.4 var(--font);
    }
    ol {
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      gap: 8px;
      margin: 0;
      padding: 0;
      list-style: none;
    }
    li {
      display: flex;
      gap: 8px;
      overflow-wrap: anywhere;
      text-transform: capitalize;
    }
    ion-icon {
      flex: none;
      width: 20px;
      margin-top: 2px;
      color: var(--accent);
      font-size: 20px;
    }
    li:not(:first-child, :last-child) {
      color: var(--ink-soft);
    }
    li:not(:first-child, :last-child) ion-icon {
      color: var(--edge);
      font-size: 8px;
      margin-top: 8px;
    }
    li:last-child ion-icon {
      color: var(--red);
    }
  `,
  template: `
    <dl>
      <div>
        <dt>Start</dt>
        <dd>{{ start() }}</dd>
      </div>
      <div>
        <dt>End</dt>
        <dd>{{ end() }}</dd>
      </div>
    </dl>
    <ol>
      @for (place of places(); track $index) {
        <li>
          <ion-icon [name]="$first || $last ? 'location-sharp' : 'ellipse'" aria-hidden="true" />
          {{ place.place }}
        </li>
      }
    </ol>
  `,
})
export class TripJourneyComponent {
  /**
   * Both moments are shown as they come, so the parent has to turn them into readable text first.
   */
  readonly start = input.required<string>();
  readonly end = input.required<string>();
  /**
   * The position in the list decides the icon; a single place is first and last at once and gets
   * the red pin. Rows are tracked by index, so a place may occur twice.
   */
  readonly places = input.required<readonly { place: string }[]>();

  constructor() {
    // The template asks for the icons by name, `locationSharp` as 'location-sharp', and they must
    // be registered for that.
    addIcons({ ellipse, locationSharp });
  }
}
