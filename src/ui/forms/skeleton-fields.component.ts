/*
 * Draws as many empty boxes as `count` says, each with a short and a longer bar in place of label
 * and value, and announces itself as loading.
 */
import { Component, computed, input } from '@angular/core';

/** A form on its way. For a list there are `app-skeleton-rows`. */
@Component({
  selector: 'app-skeleton-fields',
  host: { class: 'fields', role: 'status', 'aria-label': 'Loading' },
  styles: `
    div {
      display: grid;
      align-content: center;
      gap: 8px;
      height: 62px;
      padding-inline: 14px;
      border: 1px solid var(--line);
      border-radius: var(--radius);
    }
    i {
      width: 35%;
      height: 12px;
      border-radius: 4px;
      background: #dde4ee;
    }
    i + i {
      width: 60%;
      height: 16px;
    }
  `,
  template: `
    @for (field of shown(); track $index) {
      <div><i></i><i></i></div>
    }
  `,
})
export class SkeletonFieldsComponent {
  readonly count = input(6);
  /**
   * Its entries are all undefined, so the template has to track them by index.
   */
  protected readonly shown = computed(() => Array.from({ length: this.count() }));
}
