/*
 * Draws one card from signal inputs alone: a header with the name and, where given, the status
 * labels, then the pairs through the pairs component, then whatever the parent puts between the
 * tags. Projected content is split in two: button elements land in the pad, and everything else
 * follows below it.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { type Pair, PairsComponent } from '../page/pairs.component';

/** A company or a person, with what is known of it. Its actions go between the tags, as keys of a pad. */
@Component({
  selector: 'app-person-card',
  imports: [IonIcon, PairsComponent],
  host: { class: 'panel' },
  styles: `
    :host {
      display: block;
    }
    header {
      display: flex;
      flex-wrap: wrap; /* in large text the status stands below */
      align-items: center;
      justify-content: end;
      gap: 4px 12px;
      margin-bottom: var(--gap);
      padding-bottom: 12px;
      border-bottom: 1px solid var(--line);
    }
    h2 {
      flex: 1 1 min-content;
      min-width: 5.25rem;
      margin: 0;
      font: var(--t-strong);
      overflow-wrap: break-word;
    }
    header div {
      min-width: 0;
      overflow-wrap: break-word;
      text-align: end;
    }
    small {
      font: var(--t-note);
      color: var(--ink-soft);
    }
    strong {
      display: block;
      font: var(--t-strong);
      line-height: 1.25;
    }
    .pad {
      margin-top: var(--gap);
    }
  `,
  template: `
    <header>
      <span class="badge"><ion-icon name="person-outline" aria-hidden="true" /></span>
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
    <app-pairs [pairs]="pairs()" />
    <div class="pad"><ng-content select="button" /></div>
    <ng-content />
  `,
})
export class PersonCardComponent {
  readonly name = input.required<string>();
  readonly pairs = input.required<readonly Pair[]>();
  /**
   * Left out, the whole status block goes. An empty array still counts as given, so the caption
   * "Status" would stand with no label under it. Labels are tracked by index, so two may share a
   * text; one without `hue` keeps the inherited colour.
   */
  readonly status = input<readonly { text: string; hue?: string }[]>();

  constructor() {
    // The template asks for the icon by the name "person-outline"; registering `personOutline` is
    // what makes that name resolve.
    addIcons({ personOutline });
  }
}
