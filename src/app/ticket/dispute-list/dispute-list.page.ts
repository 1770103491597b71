/*
 * Frames the dispute list with a header, a refresher and a back-to-top control, and holds no rows
 * of its own. The control's backToTop() steers the rest: once it is true, the heading changes from
 * "Dispute" to "All Dispute", the Filter button appears and the list learns of it through its
 * scrolled input. Filter and refresh reach the list's own methods through the template reference.
 * The header arrow and the hardware back button share one exit.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { optionsOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { BackToTopComponent } from '../../../ui/lists/back-to-top.component';
import { DisputeStatusComponent } from '../../../ui/helpdesk/dispute-status.component';
import { TopicCatalogue } from '../../../ui/helpdesk/topic-catalogue';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';

@Component({
  selector: 'app-dispute-list',
  imports: [
    BackToTopComponent,
    DisputeStatusComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    RefresherComponent,
  ],
  template: `
    <app-page-header [heading]="top.backToTop() ? 'All Dispute' : 'Dispute'" [back]="dispuBackFun">
      @if (top.backToTop()) {
        <ion-buttons slot="end">
          <ion-button aria-label="Filter" (click)="disputes.openModel()">
            <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      }
    </app-page-header>
    <ion-content>
      <app-refresher [refresh]="disputes.doRefresh" />
      <app-dispute-status #disputes searched [scrolled]="top.backToTop()" />
      <app-back-to-top #top />
    </ion-content>
  `,
})
@Guarded('dispute-list.page')
export class DisputeListPage {
  private readonly nav = inject(NavController);

  constructor() {
    addIcons({ optionsOutline });
    onHardwareBack(() => this.dispuBackFun());
    const catalogue = inject(TopicCatalogue);
    // The topics are asked for only when the shared catalogue has no groups yet. The page does not
    // wait for them.
    if (!catalogue.groups()) void catalogue.load();
  }

  /**
   * An arrow field keeps `this` bound, because the template hands the function itself to the
   * header.
   */
  protected readonly dispuBackFun = (): void => {
    void this.nav.navigateBack('/tabs/potential-dispute');
  };
}
