/*
 * Wraps a projected card in a sliding item whose options follow from the card's status and its
 * platform. `lockFor` yields the one action on offer, or none; with neither an action nor a block,
 * sliding is disabled and the button is left out. Choosing the action only emits it, and the click
 * bubbles up to the options, which closes the slider.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonItemOption } from '@ionic/angular/ion-item-option';
import { IonItemOptions } from '@ionic/angular/ion-item-options';
import { IonItemSliding } from '@ionic/angular/ion-item-sliding';
import { addIcons } from 'ionicons';
import { banOutline, ellipsisVertical, lockClosedOutline, lockOpenOutline } from 'ionicons/icons';
import type { IssuedCard } from '../../services/records/prepaid.records';
import { type Lock, lockFor } from './card-lock';
import type { CardPlatform } from './card-platform';

/** Lays locking and unlocking beside a card: swiped, or behind a button for who does not swipe. The card goes between the tags. */
@Component({
  selector: 'app-card-swipe',
  imports: [IonIcon, IonItem, IonItemOption, IonItemOptions, IonItemSliding],
  styles: `
    :host {
      display: block;
    }
    ion-item {
      --padding-start: 0;
      --inner-padding-end: 0;
    }
    button {
      flex: none;
      display: grid;
      place-items: center;
      width: 44px;
      min-height: 52px;
      padding: 0;
      border: 0;
      background: none;
      color: var(--ink);
      font-size: 20px;
    }
  `,
  template: `
    <ion-item-sliding #sliding [disabled]="!flag() && !blocked()">
      <ion-item lines="none">
        <ng-content />
        @if (flag() || blocked()) {
          <button
            type="button"
            [attr.aria-label]="'Actions for the card of ' + (card().customerName || card().maskedCardNumber)"
            (click)="sliding.open('start')"
          >
            <ion-icon name="ellipsis-vertical" aria-hidden="true" />
          </button>
        }
      </ion-item>
      <ion-item-options side="start" (click)="sliding.close()">
        @if (flag(); as flag) {
          <ion-item-option [color]="flag === 'L' ? 'danger' : 'success'" (click)="lock.emit(flag)">
            <ion-icon
              slot="top"
              [name]="flag === 'L' ? 'lock-closed-outline' : 'lock-open-outline'"
              aria-hidden="true"
            />
            {{ flag === 'L' ? 'Lock Card' : 'Unlock Card' }}
          </ion-item-option>
        }
        @if (blocked()) {
          <ion-item-option color="dark" disabled>
            <ion-icon slot="top" name="ban-outline" aria-hidden="true" />Card Blocked
          </ion-item-option>
        }
      </ion-item-options>
    </ion-item-sliding>
  `,
})
export class CardSwipeComponent {
  readonly card = input.required<IssuedCard>();
  /**
   * Matters only for a blocked card: with `unblocks` it can be unlocked, without it there is no
   * action.
   */
  readonly platform = input.required<Pick<CardPlatform, 'unblocks'>>();
  /**
   * Carries the action to perform, not the present state: an ACTIVE card emits 'L', a LOCKED one
   * 'UL'. Nothing changes here until the parent passes in a card with a new status.
   */
  readonly lock = output<Lock>();
  protected readonly flag = computed(() => lockFor(this.card().cardStatus, this.platform()));
  /**
   * Independent of `flag`, so both can hold: a BLOCKED card on a platform that unblocks shows the
   * unlock option beside the disabled "Card Blocked" one. Elsewhere the disabled option stands
   * alone, and the item still slides to show it.
   */
  protected readonly blocked = computed(() => this.card().cardStatus === 'BLOCKED');

  constructor() {
    // The template refers to icons by name, and ionicons finds those only once registered; an icon
    // added there has to be added here too.
    addIcons({ banOutline, ellipsisVertical, lockClosedOutline, lockOpenOutline });
  }
}
