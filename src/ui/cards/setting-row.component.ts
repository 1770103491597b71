/*
 * Lays out a row on the element that carries its attribute: an icon, a bold name, the text between
 * the tags and, while `opens` holds, a chevron. No click is handled here, so what a tap does is up
 * to the host element; a `div` or a disabled button is drawn in the softer ink.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

/** What can be set of a card, or is told of it: a button where it opens something. Its text goes between the tags. */
@Component({
  selector: '[appSettingRow]',
  imports: [IonIcon],
  host: { '[class.danger]': 'danger()' },
  styles: `
    /* From edge to edge of its panel. */
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
      width: calc(100% + 2 * var(--side));
      min-height: 73px;
      box-sizing: border-box;
      margin-inline: calc(-1 * var(--side));
      padding: 12px var(--side);
      border: 0;
      border-top: 1px solid var(--line);
      background: var(--paper);
      color: var(--ink);
      font: var(--t-note);
      text-align: start;
    }
    :host(:focus-visible) {
      outline-offset: -3px;
    }
    :host(:disabled),
    :host(div) {
      color: var(--ink-soft);
    }
    :host(.danger) {
      background: #fdeeee;
    }
    :host(.danger) strong {
      color: var(--red);
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
    span {
      flex: 1;
      min-width: 0;
    }
    strong {
      display: block;
      font: var(--t-strong);
    }
  `,
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    <span>
      <strong>{{ name() }}</strong>
      <ng-content />
    </span>
    @if (opens()) {
      <ion-icon name="chevron-forward" aria-hidden="true" />
    }
  `,
})
export class SettingRowComponent {
  readonly name = input.required<string>();
  /**
   * A name for `ion-icon` to look up. The constructor registers the chevron alone, not the icon
   * that is named here.
   */
  readonly icon = input.required<string>();
  /**
   * Draws the chevron or leaves it out, and changes nothing else. Without a transform it needs a
   * real boolean, as in `[opens]="false"`, whereas `danger` may stand as a bare attribute.
   */
  readonly opens = input(true);
  /** It cannot be taken back. */
  readonly danger = input(false, { transform: booleanAttribute });

  constructor() {
    addIcons({ chevronForward });
  }
}
