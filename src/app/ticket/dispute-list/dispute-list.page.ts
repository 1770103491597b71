import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { BackToTopComponent } from '../../../ui/lists/back-to-top.component';
import { DisputeStatusComponent } from '../../../ui/helpdesk/dispute-status.component';
import { TopicCatalogue } from '../../../ui/helpdesk/topic-catalogue';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';

@Component({
  selector: 'app-dispute-list',
  imports: [BackToTopComponent, DisputeStatusComponent, IonContent, PageHeaderComponent, RefresherComponent],
  template: `
    <app-page-header heading="Dispute" [back]="dispuBackFun" />
    <ion-content>
      <app-refresher [refresh]="disputes.doRefresh" />
      <app-dispute-status #disputes searched />
      <app-back-to-top />
    </ion-content>
  `,
})
@Guarded('dispute-list.page')
export class DisputeListPage {
  private readonly nav = inject(NavController);

  constructor() {
    onHardwareBack(() => this.dispuBackFun());
    const catalogue = inject(TopicCatalogue);
    if (!catalogue.groups()) void catalogue.load();
  }

  protected readonly dispuBackFun = (): void => {
    void this.nav.navigateBack('/tabs/potential-dispute');
  };
}
