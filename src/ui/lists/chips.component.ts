/*
 * Draws a button for each chip it is given and calls that chip's own `clear` on a tap. It keeps no
 * state: a chip goes when the owner passes a list without it.
 */
import { Component, input } from '@angular/core';
import type { Chip } from './filter-state';

/** The filters in force; a tap on one ends it. */
@Component({
  selector: 'app-chips',
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      align-items: center;
      padding-bottom: 12px;
      font: var(--t-note);
      color: var(--ink-soft);
    }
    :host:empty {
      display: none;
    }
    button {
      display: flex; /* the sign stays beside words that wrap */
      gap: 0.3em;
      align-items: center;
      min-height: 44px;
      padding: 4px 12px;
      border: 1px solid var(--edge);
      border-radius: 22px;
      background: var(--paper);
      color: var(--ink);
      text-align: start;
    }
    button::after {
      content: 'X';
      content: 'X' / ''; /* not read out */
      font-weight: 700;
    }
  `,
  template: `
    @if (chips().length) {
      <span>{{ label() }}</span>
      @for (chip of chips(); track chip.text) {
        <button type="button" [attr.aria-label]="'Remove filter ' + chip.text" (click)="chip.clear()">
          {{ chip.text }}
        </button>
      }
    }
  `,
})
export class ChipsComponent {
  /**
   * Tracked by text, so no two chips should read the same. An empty list draws nothing, not even
   * the label, and the host then gives up its space.
   */
  readonly chips = input.required<Chip[]>();
  readonly label = input('Filtered by :');
}
