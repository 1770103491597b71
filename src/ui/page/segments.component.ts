/*
 * Draws a row of tabs and reports which one the user picks. Tabs come as plain strings or as names
 * with labels; `named` brings both to one shape, so the template knows only that. The choice is
 * the parent's to keep: it goes out through `valueChange` and comes in again as `value`.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';

export interface Tab<Name extends string = string> {
  name: Name;
  label: string;
}

/** Tabs inside a page. Those without another name go by their label. */
@Component({
  selector: 'app-segments',
  imports: [IonLabel, IonSegment, IonSegmentButton],
  styles: `
    :host {
      display: block;
    }
    span {
      flex: 1 1 0;
    }
  `,
  template: `
    <ion-segment [swipeGesture]="false" [value]="value()" (ionChange)="valueChange.emit($any($event.detail.value))">
      @for (tab of named(); track tab.name) {
        <ion-segment-button [value]="tab.name">
          <ion-label>{{ tab.label }}</ion-label>
        </ion-segment-button>
      }
      @for (place of free(); track $index) {
        <span></span>
      }
    </ion-segment>
  `,
})
export class SegmentsComponent<Name extends string> {
  readonly tabs = input.required<readonly (Name | Tab<Name>)[]>();
  readonly value = input<Name>();
  /** So many tabs have a place: one that comes late moves no other. */
  readonly places = input(0);
  readonly valueChange = output<Name>();
  protected readonly named = computed(() =>
    this.tabs().map((tab) => (typeof tab === 'string' ? { name: tab, label: tab } : tab)),
  );
  /**
   * Four places and three tabs give one empty span, which takes up room in the row. As many tabs
   * as places, or more, give none.
   */
  protected readonly free = computed(() => Array.from({ length: Math.max(0, this.places() - this.tabs().length) }));
}
