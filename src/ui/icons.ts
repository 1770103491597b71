import { Component, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-icon.js';

/**
 * The UI kit's icon. The kit's own wrapper, which this stands in for by the paths of tsconfig.json, brings a second icon
 * with a runtime of its own.
 */
// eslint-disable-next-line @angular-eslint/component-selector -- the kit's own name
@Component({ selector: 'ion-icon', host: { '[attr.name]': 'name()' }, template: '' })
class IconComponent {
  readonly name = input.required<string>();

  constructor() {
    defineCustomElement();
  }
}
export { IconComponent as IonIcon };

declare global {
  /** Where the icon looks up its name. */
  var Ionicons: { map?: Map<string, string> } | undefined;
}

/** Makes icons known by their names: `chevronDown` is "chevron-down" in templates. */
export function addIcons(icons: Record<string, string>): void {
  const kit = (globalThis.Ionicons ??= {});
  const map = (kit.map ??= new Map());
  for (const [name, icon] of Object.entries(icons)) map.set(name.replace(/[A-Z]/g, '-$&').toLowerCase(), icon);
}
