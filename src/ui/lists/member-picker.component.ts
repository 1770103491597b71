import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, contentChild, input, model, TemplateRef } from '@angular/core';
import type { Id } from '../../services/records/records';
import { BadgeRowComponent } from './badge-row.component';
import { ListFrameComponent } from './list-frame.component';
import type { PagedList } from './paged-list';
import { sliced } from './sliced';
import { addVehicleIcons } from '../vehicles/vehicle-icon';
import type { Member } from './members';

/** Fleet managers, vehicles or cards to tick. What stands at the end of a row is an `ng-template` between the tags, given the member. */
@Component({
  selector: 'app-member-picker',
  imports: [BadgeRowComponent, ListFrameComponent, NgTemplateOutlet],
  styles: `
    p {
      margin: 0 0 12px;
      color: var(--ink-soft);
    }
    input {
      flex: none;
      width: 24px;
      height: 24px;
      margin: 0;
      accent-color: var(--accent);
    }
    label:focus-within {
      background: var(--wash);
    }
    .all {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: 48px;
      font: var(--t-strong);
    }
  `,
  template: `
    @if (list().rows()?.length) {
      <p role="status">{{ ticked().length }} selected</p>
      @if (all()) {
        <label class="all">
          Select All
          <input type="checkbox" [checked]="full()" (change)="tickAll()" />
        </label>
      }
    }
    <app-list-frame [list]="shown()" [empty]="empty()" [failed]="failed()">
      @for (page of shown().pages(); track $index) {
        <div class="rows">
          @for (member of page; track member.id) {
            <label
              appBadgeRow
              [icon]="member.icon ?? (vehicles() ? 'truck-outline' : undefined)"
              [plate]="vehicles()"
              [name]="member.name"
              [note]="member.note"
            >
              @if (end(); as end) {
                <ng-container [ngTemplateOutlet]="end" [ngTemplateOutletContext]="{ $implicit: member }" />
              }
              <input type="checkbox" [checked]="chosen().has(member.id)" (change)="toggle(member.id)" />
            </label>
          }
        </div>
      }
    </app-list-frame>
  `,
})
export class MemberPickerComponent<M extends Member> {
  readonly list = input.required<PagedList<M>>();
  readonly vehicles = input(false, { transform: booleanAttribute });
  /** With a box that ticks them all. */
  readonly all = input(false, { transform: booleanAttribute });
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  /** Ids, in the order in which they were ticked. */
  readonly ticked = model.required<Id[]>();
  protected readonly shown = computed(() => sliced(this.list()));
  protected readonly end = contentChild<TemplateRef<{ $implicit: M }>>(TemplateRef);
  protected readonly chosen = computed(() => new Set(this.ticked()));
  protected readonly full = computed(
    () =>
      this.list()
        .rows()
        ?.every(({ id }) => this.chosen().has(id)) ?? false,
  );

  constructor() {
    addVehicleIcons();
  }

  protected tickAll(): void {
    this.ticked.set(this.full() ? [] : (this.list().rows() ?? []).map(({ id }) => id));
  }

  protected toggle(id: Id): void {
    this.ticked.update((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]));
  }
}
