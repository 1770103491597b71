/*
 * Draws the page of one card inside the shared card page, from a screen object that the parent
 * makes and passes in. While the issuer's view has an address, its frame is shown with a button to
 * hide it. Otherwise a locked or blocked card gets its state in words, and any other card a button
 * to view the details, if the parent allows that. Spending, the parent's own content and the
 * issuer's notice follow.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { banOutline, lockClosedOutline } from 'ionicons/icons';
import { ISSUER } from '../../services/core/request/issuer';
import { CardPageComponent } from '../../ui/cards/card-page.component';
import { ActionDirective } from '../../ui/page/action.directive';
import { CardSpendingComponent } from './card-spending.component';
import { IssuerFrameComponent } from './issuer-frame.component';
import type { PrepaidCardScreen } from './prepaid-card';

/** The page of one card, for its holder and for the owner. What only one of them can do goes between the tags. */
@Component({
  selector: 'app-prepaid-card',
  imports: [ActionDirective, CardPageComponent, CardSpendingComponent, IonButton, IonIcon, IssuerFrameComponent],
  styles: `
    :host {
      display: contents;
    }
    .state {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 52px;
      margin: 0;
      font: var(--t-strong);
      color: var(--red);
    }
    ion-icon {
      font-size: 24px;
    }
    .issuer {
      margin: var(--gap) 0 0;
      font: var(--t-note);
    }
  `,
  template: `
    @let it = card();
    @let address = it.view.address();
    <app-card-page [screen]="it" [back]="back()" [numbered]="numbered()" [covered]="!!address" [note]="note()">
      @if (address) {
        <app-issuer-frame [address]="address" />
      }
      @if (address) {
        <ion-button fill="clear" (click)="it.view.close()">Hide card details</ion-button>
      } @else if (stop(); as stop) {
        <p class="state"><ion-icon [name]="stop.icon" aria-hidden="true" />{{ stop.text }}</p>
      } @else if (viewable()) {
        <ion-button fill="clear" [class.away]="!it.card()" [appAction]="view">View card details</ion-button>
      }
      <app-card-spending [spending]="it.spending" />
      <ng-content />
      <p class="issuer">
        Prepaid card customer
        <a target="_blank" rel="noopener noreferrer" [href]="grievances">Grievance Policy</a> (PPI issuer)
      </p>
    </app-card-page>
  `,
})
export class PrepaidCardComponent {
  readonly card = input.required<PrepaidCardScreen>();
  readonly back = input<string>();
  /**
   * The transform lets a parent write the bare attribute: its empty text counts as true.
   */
  readonly numbered = input(false, { transform: booleanAttribute });
  /** The issuer shows the whole card. */
  readonly viewable = input(false, { transform: booleanAttribute });
  readonly note = input('Showing some of the recent transactions');
  protected readonly grievances = ISSUER.grievances;
  /**
   * Any other state, also that of a card not read yet, gives undefined, and the template goes on
   * to the view button. An open issuer's view comes before this in the template.
   */
  protected readonly stop = computed(() => {
    const state = this.card().state();
    if (state === 'LOCKED') return { icon: 'lock-closed-outline', text: 'Card Locked' };
    return state === 'BLOCKED' ? { icon: 'ban-outline', text: 'Card Blocked' } : undefined;
  });

  /**
   * Needs a card that has been read, as its kit number is what opens the view; until then the
   * button carries the class "away". The card is looked up at the press, so a changed input is
   * followed.
   */
  protected readonly view = (): Promise<void> => this.card().view.open(this.card().card()!.kitNumber);

  constructor() {
    // The template names icons by text, so they must be registered first: banOutline is found as
    // "ban-outline".
    addIcons({ banOutline, lockClosedOutline });
  }
}
