import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { copyOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';

export interface Pair {
  label: string;
  value?: string | number | null;
  /** Offers to copy the value; a text replaces the toast's "Copied". */
  copy?: boolean | string;
  /** The colour of a value that is good or bad news. */
  hue?: string;
  /** A long text: it has the row for itself. */
  wide?: boolean;
  /** Stands where this value is missing, in place of the list's own word. */
  none?: string;
}

/** A number or an address that half a phone cannot hold in one piece. */
const LONG = /\S{14}/;

/** Labels over values, two a row. A value that can be copied has the row for itself. */
@Component({
  selector: 'app-pairs',
  imports: [IonIcon],
  styleUrl: './pairs.component.scss',
  template: `
    <dl>
      @for (pair of shown(); track pair.label) {
        <div [class.copy]="pair.copied" [class.wide]="pair.wide">
          <dt>{{ pair.label }}</dt>
          <dd [style.color]="pair.hue">
            {{ pair.text }}
            @if (pair.copied; as copied) {
              <button
                type="button"
                class="icon-button"
                [attr.aria-label]="'Copy ' + pair.label"
                (click)="common.copy(pair.text, copied)"
              >
                <ion-icon name="copy-outline" aria-hidden="true" />
              </button>
            }
          </dd>
        </div>
      }
    </dl>
  `,
})
export class PairsComponent {
  protected readonly common = inject(CommonService);
  readonly pairs = input.required<readonly Pair[]>();
  /** Stands where a value is missing. */
  readonly none = input('NA');
  protected readonly shown = computed(() =>
    this.pairs().map(({ label, value, copy, hue, wide, none = this.none() }) => {
      const known = value !== undefined && value !== null && value !== '';
      const copied = copy && known && value !== 'NA' && value !== '-' ? (copy === true ? 'Copied' : copy) : '';
      const text = known ? String(value) : none;
      return { label, hue, wide: wide || LONG.test(text), copied, text };
    }),
  );

  constructor() {
    addIcons({ copyOutline });
  }
}
