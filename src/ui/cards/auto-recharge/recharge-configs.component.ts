/*
 * Lists the recharge rules and leads on to making, opening or deleting one, each by a call to the
 * model passed in. The button at the top follows the state of the list. While `rows` is undefined
 * it is disabled and reads "New configuration", since undefined is not a length of 0; an empty
 * list turns it into "Enable auto-recharge". If loading fails with no rows to show, the button
 * goes away, but rows that are still there keep it.
 */
import { Component, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cardOutline, trashOutline } from 'ionicons/icons';
import type { IssuedCard } from '../../../services/records/prepaid.records';
import { ListFrameComponent } from '../../lists/list-frame.component';
import { PageHeaderComponent } from '../../page/page-header.component';
import type { RechargeConfigs } from './auto-recharge';
import { AutoRechargeIntroComponent } from './auto-recharge-intro.component';

/** The page with the rules by which cards are recharged. */
@Component({
  selector: 'app-recharge-configs',
  imports: [AutoRechargeIntroComponent, IonButton, IonContent, IonIcon, ListFrameComponent, PageHeaderComponent],
  styleUrl: './recharge-configs.component.scss',
  template: `
    @let model = configs();
    @let rows = model.configurationList.rows();
    <app-page-header heading="Prepaid Cards" screenName="Auto-recharge" [back]="model.back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <app-auto-recharge-intro />
          @if (rows || !model.configurationList.failed()) {
            <ion-button expand="block" [disabled]="!rows" (click)="model.unassignedCardList()">
              {{ rows?.length === 0 ? 'Enable auto-recharge' : 'New configuration' }}
            </ion-button>
          }
        </section>
        <section class="panel">
          <app-list-frame
            empty="No configurations yet."
            failed="Your configurations could not be loaded"
            [list]="model.configurationList"
          >
            @for (config of rows; track config.id) {
              <div class="config">
                <button type="button" (click)="model.goToConfigDetails(config.id)">
                  <ion-icon name="card-outline" aria-hidden="true" />
                  <span
                    ><strong>₹&nbsp;{{ config.rechargeUpto }}</strong> Recharge up to</span
                  >
                  <span
                    ><strong>₹&nbsp;{{ config.threshold }}</strong> Threshold</span
                  >
                  <span
                    ><strong>{{ config.totalCards }}</strong> Total cards assigned</span
                  >
                </button>
                <button type="button" class="delete" aria-label="Delete" (click)="model.confirm(config)">
                  <ion-icon name="trash-outline" aria-hidden="true" />
                </button>
              </div>
            }
          </app-list-frame>
        </section>
      </div>
    </ion-content>
  `,
})
export class RechargeConfigsComponent<Card extends IssuedCard> {
  /**
   * Rows are tracked by `config.id`, so the ids have to be unique within the list. Opening and
   * deleting are two buttons side by side rather than one inside the other, so a click on delete
   * does not open the rule as well.
   */
  readonly configs = input.required<RechargeConfigs<Card>>();

  constructor() {
    // Registers the icons under the names `card-outline` and `trash-outline`, by which the rows
    // ask for them.
    addIcons({ cardOutline, trashOutline });
  }
}
