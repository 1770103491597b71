import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { banOutline, cardOutline, lockClosedOutline } from 'ionicons/icons';
import { type Amount, cardSpace, rupees } from '../../services/core/text/amounts';
import type { IssuedCard } from '../../services/records/prepaid.records';

const STATES: Partial<Record<string, { icon: string; word: string }>> = {
  LOCKED: { icon: 'lock-closed-outline', word: 'Locked' },
  BLOCKED: { icon: 'ban-outline', word: 'Blocked' },
};

export const cardSign = (status: string): string => STATES[status]?.icon ?? 'card-outline';

/**
 * A card in a list: who carries it, its number, and what it holds. A button where it is tapped, a label round a tick box;
 * the box or an arrow goes between the tags.
 */
@Component({
  selector: '[appCardRow]',
  imports: [IonIcon],
  styleUrl: '../lists/badge-row.component.scss',
  styles: `
    .end {
      text-align: end;
      font: var(--t-strong);
    }
    .end span {
      color: var(--red);
    }
  `,
  template: `
    <span class="badge" aria-hidden="true"><ion-icon [name]="icon()" /></span>
    <span class="text">
      <strong>{{ card().customerName }}</strong>
      <span>{{ number() }}</span>
    </span>
    <span class="end">
      {{ amount() }}
      @if (state(); as state) {
        <span>{{ state.word }}</span>
      }
    </span>
    <ng-content />
  `,
})
export class CardRowComponent {
  readonly card = input.required<Pick<IssuedCard, 'customerName' | 'maskedCardNumber' | 'cardStatus'>>();
  /** As the platform tells it; nothing is shown where it is not known. */
  readonly balance = input.required<Amount>();
  protected readonly state = computed(() => STATES[this.card().cardStatus]);
  protected readonly icon = computed(() => cardSign(this.card().cardStatus));
  protected readonly number = computed(() => cardSpace(this.card().maskedCardNumber));
  protected readonly amount = computed(() => rupees(this.balance()));

  constructor() {
    addIcons({ banOutline, cardOutline, lockClosedOutline });
  }
}
