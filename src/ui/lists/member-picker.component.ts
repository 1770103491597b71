import { booleanAttribute, Component, input, model } from '@angular/core';
import type { Id } from '../../services/records';
import { BadgeRowComponent } from './badge-row.component';
import { ListFrameComponent } from './list-frame.component';
import type { PagedList } from './paged-list';
import { addVehicleIcons } from '../vehicles/vehicle-icon';
import type { Member } from './members';

/** Fleet managers or vehicles to tick. */
@Component({
  selector: 'app-member-picker',
  imports: [BadgeRowComponent, ListFrameComponent],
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
  `,
  template: `
    @if (list().rows()?.length) {
      <p role="status">{{ ticked().length }} selected</p>
    }
    <app-list-frame [list]="list()" [empty]="empty()" [failed]="failed()">
      @for (member of list().rows(); track member.id) {
        <label
          appBadgeRow
          [icon]="vehicles() ? 'truck-outline' : undefined"
          [plate]="vehicles()"
          [name]="member.name"
          [note]="member.note"
        >
          <input type="checkbox" [checked]="ticked().includes(member.id)" (change)="toggle(member.id)" />
        </label>
      }
    </app-list-frame>
  `,
})
export class MemberPickerComponent {
  readonly list = input.required<PagedList<Member>>();
  readonly vehicles = input(false, { transform: booleanAttribute });
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  /** Ids, in the order in which they were ticked. */
  readonly ticked = model.required<Id[]>();

  constructor() {
    addVehicleIcons();
  }

  protected toggle(id: Id): void {
    this.ticked.update((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]));
  }
}
