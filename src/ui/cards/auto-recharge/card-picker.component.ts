/*
 * Shows a tickable list of cards by handing the list, the empty text and the ticked ids on to the
 * member picker. What it adds is the text for a failed load and a template that puts each card's
 * balance in its row.
 */
import { booleanAttribute, Component, input, model } from '@angular/core';
import { addIcons } from 'ionicons';
import { banOutline, cardOutline, lockClosedOutline } from 'ionicons/icons';
import type { Id } from '../../../services/records/records';
import { MemberPickerComponent } from '../../lists/member-picker.component';
import type { PagedList } from '../../lists/paged-list';
import type { CardMember } from './auto-recharge';

/** Cards to tick, with what they hold. */
@Component({
  selector: 'app-card-picker',
  imports: [MemberPickerComponent],
  styles: `
    strong {
      font: var(--t-strong);
      white-space: nowrap;
    }
  `,
  template: `
    <app-member-picker
      failed="The cards could not be loaded"
      [empty]="empty()"
      [all]="all()"
      [list]="cards()"
      [(ticked)]="ticked"
    >
      <ng-template let-card>
        <strong>{{ card.balance }}</strong>
      </ng-template>
    </app-member-picker>
  `,
})
export class CardPickerComponent {
  readonly cards = input.required<PagedList<CardMember>>();
  readonly empty = input.required<string>();
  /**
   * A bare `all` in a parent's template arrives as an empty string, which booleanAttribute turns
   * into true; left out, it stays false.
   */
  readonly all = input(false, { transform: booleanAttribute });
  /**
   * Two-way: a tick made in the member picker passes through here into the parent's own signal.
   */
  readonly ticked = model.required<Id[]>();

  constructor() {
    addIcons({ banOutline, cardOutline, lockClosedOutline });
  }
}
