/*
 * Offers two ways on: a button to the tickets already raised, and the topic list, which starts a
 * new one. A chosen topic is not put into the address but left in the shared MyEvent service,
 * where the add-ticket route looks for it. The topics belong to the shared TopicCatalogue, which
 * is told to load as the page is built.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { ticketOutline } from 'ionicons/icons';
import { Guarded } from '../../services/core/faults';
import { onHardwareBack } from '../../services/core/page/page-life';
import type { HelpdeskTopic } from '../../services/records/helpdesk.records';
import { MyEvent } from '../../services/myevent.services';
import { TopicCatalogue } from '../../ui/helpdesk/topic-catalogue';
import { TopicListComponent } from '../../ui/helpdesk/topic-list.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';

/** The helpdesk's door: the user's tickets, and the topics for a new one. */
@Component({
  selector: 'app-ticket',
  imports: [IonButton, IonContent, IonIcon, PageHeaderComponent, TopicListComponent],
  template: `
    <app-page-header heading="Helpdesk" [back]="ticketBackFun" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <ion-button expand="block" fill="outline" (click)="gotoListing()">
            <ion-icon slot="start" name="ticket-outline" aria-hidden="true" />
            Tickets
          </ion-button>
        </section>
        <app-topic-list (chosen)="selectedCat($event)" />
      </div>
    </ion-content>
  `,
})
@Guarded('ticket.page')
export class TicketPage {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly myEvent = inject(MyEvent);

  constructor() {
    addIcons({ ticketOutline });
    onHardwareBack(() => this.ticketBackFun());
    // Not awaited, so the page shows while the topics are still coming. Unlike the dispute list,
    // this page calls load() without looking at groups() first.
    void inject(TopicCatalogue).load();
  }

  /**
   * Kept as an arrow field so that `this` survives being passed to the header as a plain function.
   */
  protected readonly ticketBackFun = (): void => {
    void this.nav.navigateBack('/tabs/home');
  };

  protected gotoListing(): void {
    void this.router.navigateByUrl('/tabs/ticket/helpdesk-list');
  }

  protected selectedCat(topic: HelpdeskTopic): void {
    // The topic must be stored before navigating: the guard of add-ticket sends the user back to
    // this page when it finds none.
    this.myEvent.selectedCate = topic;
    void this.router.navigateByUrl('/tabs/ticket/add-ticket');
  }
}
