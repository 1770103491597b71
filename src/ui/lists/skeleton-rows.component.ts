/*
 * Draws grey placeholder rows, announced as loading to screen readers. The five empty tags of a
 * row fill a grid of three columns: a circle over both lines, then two bars in each of the other
 * columns.
 */
import { Component, computed, input } from '@angular/core';

@Component({
  selector: 'app-skeleton-rows',
  host: { role: 'status', 'aria-label': 'Loading' },
  styles: `
    :host {
      display: block;
    }
    div {
      display: grid;
      grid-template: auto auto / 40px 1fr 96px;
      gap: 6px 12px;
      align-items: center;
      padding: 16px;
    }
    div + div {
      border-top: 1px solid var(--line);
    }
    i {
      height: 17px;
      border-radius: 4px;
      background: #dde4ee;
    }
    i:nth-child(1) {
      grid-row: span 2;
      height: 40px;
      border-radius: 50%;
    }
    i:nth-child(2) {
      width: 60%;
    }
    i:nth-child(4) {
      width: 85%;
      height: 14px;
    }
    i:nth-child(5) {
      width: 70%;
      height: 14px;
      justify-self: end;
    }
  `,
  template: `
    @for (row of shown(); track $index) {
      <div><i></i><i></i><i></i><i></i><i></i></div>
    }
  `,
})
export class SkeletonRowsComponent {
  readonly rows = input(7);
  /**
   * Only the length matters: 7 gives seven undefined entries, which is why the template tracks
   * them by index.
   */
  protected readonly shown = computed(() => Array.from({ length: this.rows() }));
}
