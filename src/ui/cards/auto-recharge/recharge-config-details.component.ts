/*
 * Shows a single recharge rule, with its amounts to edit and its cards to tick, on top of a model
 * that owns all the state and actions. The delete button in the header, the amounts and the card
 * buttons wait until `configurationDetails()` is there, while the card list is shown from the
 * start and displays its own loading or failure. Typing goes into `model.amounts`, whose `valid`
 * and `changed` decide whether the save button exists at all. With a saved threshold of 1000,
 * typing 1500 brings the button up and typing 1000 again removes it.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { trashOutline } from 'ionicons/icons';
import type { IssuedCard } from '../../../services/records/prepaid.records';
import { ActionDirective } from '../../page/action.directive';
import { PageHeaderComponent } from '../../page/page-header.component';
import type { RechargeConfigDetails } from './auto-recharge';
import { CardPickerComponent } from './card-picker.component';
import { RechargeAmountsComponent } from './recharge-amounts.component';

/** The page of one rule: its amounts and its cards. */
@Component({
  selector: 'app-recharge-config-details',
  imports: [
    ActionDirective,
    CardPickerComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    RechargeAmountsComponent,
  ],
  styles: `
    :host {
      display: contents;
    }
    .total {
      margin: 0 0 var(--gap);
      color: var(--ink-soft);
    }
    strong {
      font: var(--t-head);
      color: var(--ink);
    }
    .buttons {
      margin: 0 0 var(--gap);
    }
    app-recharge-amounts {
      margin-bottom: var(--gap);
    }
  `,
  template: `
    @let model = details();
    <app-page-header heading="Prepaid Cards" screenName="Auto-recharge settings" [back]="model.back">
      @if (model.configurationDetails()) {
        <ion-buttons slot="end">
          <ion-button aria-label="Delete this configuration" color="danger" (click)="model.confirmDeleteConfig()">
            <ion-icon slot="icon-only" name="trash-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      }
    </app-page-header>
    <ion-content>
      <div class="page">
        @if (model.configurationDetails()) {
          <section class="panel">
            <p class="total">
              Total cards assigned <strong>{{ model.cards.rows()?.length }}</strong>
            </p>
            <app-recharge-amounts [amounts]="model.amounts" />
            @if (model.amounts.valid() && model.amounts.changed()) {
              <ion-button expand="block" [appAction]="model.confirmEdit">Save Changes</ion-button>
            }
          </section>
        }
        <section class="panel">
          @if (model.configurationDetails()) {
            <div class="buttons">
              <ion-button fill="outline" size="small" [disabled]="!model.mayAdd()" (click)="model.addCard()">
                Add Cards
              </ion-button>
              @if (model.mayDelete()) {
                <ion-button fill="outline" size="small" color="danger" (click)="model.confirmDeleteCard()">
                  Delete Cards
                </ion-button>
              }
            </div>
          }
          <app-card-picker empty="No cards found." [cards]="model.cards" [(ticked)]="model.checkedCards" />
        </section>
      </div>
    </ion-content>
  `,
})
export class RechargeConfigDetailsComponent<Card extends IssuedCard> {
  /**
   * The delete and add actions are called on click, but `confirmEdit` is handed to the action
   * directive as a function, so it must not depend on `this` being the model. The total is the
   * length of the loaded rows and stays blank while `rows()` is undefined.
   */
  readonly details = input.required<RechargeConfigDetails<Card>>();

  constructor() {
    // Icons are found by name at run time: `trashOutline` is registered as `trash-outline`, the
    // name used in the template. Without this the delete button would have no picture.
    addIcons({ trashOutline });
  }
}
