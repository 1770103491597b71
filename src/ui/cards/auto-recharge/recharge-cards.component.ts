/*
 * Lays out the page on which cards are ticked and auto-recharge is enabled for them. It keeps no
 * state: the picker writes into `checkedCards` and the fields into `amounts`, both owned by the
 * model passed in, and the button runs the model's `confirm` once `ready()` holds. If the model
 * already has a config, the heading changes and the amounts are not asked for. Without one, they
 * show while the cards are still loading, and go away if the list turns out empty or fails.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { IssuedCard } from '../../../services/records/prepaid.records';
import { ActionDirective } from '../../page/action.directive';
import { PageHeaderComponent } from '../../page/page-header.component';
import type { RechargeCards } from './auto-recharge';
import { AutoRechargeIntroComponent } from './auto-recharge-intro.component';
import { CardPickerComponent } from './card-picker.component';
import { RechargeAmountsComponent } from './recharge-amounts.component';

/** The page on which cards are put under a rule. */
@Component({
  selector: 'app-recharge-cards',
  imports: [
    ActionDirective,
    AutoRechargeIntroComponent,
    CardPickerComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    RechargeAmountsComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    app-recharge-amounts {
      display: grid;
      margin-top: var(--gap);
    }
    small {
      display: block;
      margin-top: var(--gap);
      font: var(--t-note);
      color: var(--ink-soft);
    }
  `,
  template: `
    @let model = cards();
    <app-page-header
      heading="Prepaid Cards"
      [screenName]="model.config() ? 'Add cards' : 'New auto-recharge'"
      [back]="model.back"
    />
    <ion-content>
      <div class="page">
        @if (!model.config() && model.cards.rows()?.length !== 0 && !model.cards.failed()) {
          <section class="panel">
            <app-auto-recharge-intro />
            <app-recharge-amounts placeholder="Eg. 5000" [amounts]="model.amounts" />
          </section>
        }
        <section class="panel">
          <app-card-picker all empty="No setting found." [cards]="model.cards" [(ticked)]="model.checkedCards" />
          @if (model.cards.rows()?.length) {
            <small>{{ model.platform.footer }}</small>
          }
        </section>
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!model.ready()" [appAction]="model.confirm">
          Enable auto-recharge
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
export class RechargeCardsComponent<Card extends IssuedCard> {
  /**
   * The page's model, not the list of cards; that is its own `cards`. The button gets `confirm`
   * uncalled, so that function has to work when it is not called as a method of the model.
   */
  readonly cards = input.required<RechargeCards<Card>>();
}
