import { booleanAttribute, Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** The `--least` of a pad whose tiles say this: no word of theirs breaks or touches an edge, however narrow the phone. */
export function leastTile(texts: readonly (string | undefined)[] = []): string {
  const longest = Math.max(...texts.flatMap((text) => text?.split(/\s/) ?? []).map((word) => word.length));
  return `${Math.max(5.9, longest * 0.47 + 0.75)}rem`;
}

/** An action or a menu tile of a `.pad`. */
@Component({
  selector: 'button[appPadKey], a[appPadKey]',
  imports: [IonIcon],
  host: { '[class.tile]': 'tile()' },
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      gap: 4px;
      min-height: 76px;
      padding: 8px 4px;
      font: 600 0.9375rem/1.2 var(--font);
      text-align: center;
      text-decoration: none;
      hyphens: auto;
      overflow-wrap: break-word;
    }
    :host(:disabled) {
      color: var(--ink-soft);
      background: var(--wash);
    }
    :host(.tile) {
      min-height: 100px;
      justify-content: flex-start;
      padding-top: 14px;
    }
    ion-icon {
      font-size: 24px;
    }
    :host(.tile) ion-icon {
      font-size: 32px;
    }
  `,
  template: `
    <ion-icon [name]="icon()" aria-hidden="true" />
    <span><ng-content /></span>
  `,
})
export class PadKeyComponent {
  readonly icon = input.required<string>();
  readonly tile = input(false, { transform: booleanAttribute });
}
