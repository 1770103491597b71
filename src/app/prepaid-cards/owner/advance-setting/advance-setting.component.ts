/*
 * Passes the card it was opened with to the controls and holds no settings itself. The template
 * loops over a list of no card or one, tracked by the object, so that a different card object
 * discards the old controls and builds new ones.
 */
import { Component, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { receivedOrBack } from '../../../../services/core/page/hand-off';
import type { PrepaidCard } from '../../../../services/records/prepaid.records';
import { PageHeaderComponent } from '../../../../ui/page/page-header.component';
import { wayBack } from '../../../../ui/page/way-back';
import { CardControlsComponent } from './card-controls.component';

/**
 * Given to both the back button and receivedOrBack, so the two cannot drift apart.
 */
const CARD = '/owner-cards-details';

@Component({
  selector: 'app-advance-setting',
  imports: [CardControlsComponent, IonContent, PageHeaderComponent],
  template: `
    <app-page-header heading="Prepaid Cards" screenName="Advanced settings" [back]="back" />
    <ion-content>
      @for (card of opened(); track card) {
        <app-card-controls [card]="card" />
      }
    </ion-content>
  `,
})
export class AdvanceSettingComponent {
  protected readonly back = wayBack(CARD);
  private readonly card = receivedOrBack<PrepaidCard>(CARD);
  /** One at most: another card gets controls of its own. */
  protected readonly opened = computed(() => [this.card() ?? []].flat());
}
