import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { type Pair, PairsComponent } from '../page/pairs.component';

/** A company, a person or a paper in a list, with all that is known of it. Its actions go between the tags, as keys of a pad. */
@Component({
  selector: 'app-entry-card',
  imports: [IonIcon, PairsComponent],
  styleUrl: './entry-card.component.scss',
  template: `
    <header role="none">
      <span class="badge"><ion-icon aria-hidden="true" [name]="icon()" /></span>
      <h2>{{ name() }}</h2>
      @if (status(); as labels) {
        <div>
          <small>Status</small>
          @for (label of labels; track $index) {
            <strong [style.color]="label.hue">{{ label.text }}</strong>
          }
        </div>
      }
    </header>
    <div class="more">
      <div>
        <app-pairs [none]="none()" [pairs]="pairs()" />
        <ng-content />
      </div>
      <div class="pad"><ng-content select="button" /></div>
    </div>
  `,
})
export class EntryCardComponent {
  readonly icon = input('person-outline');
  readonly name = input.required<string>();
  readonly pairs = input.required<readonly Pair[]>();
  /** Stands where a value is missing. */
  readonly none = input('NA');
  readonly status = input<readonly { text: string; hue?: string }[]>();

  constructor() {
    addIcons({ personOutline });
  }
}
