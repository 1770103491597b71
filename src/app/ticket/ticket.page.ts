import { Component, computed, inject } from '@angular/core';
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
import { FailedComponent } from '../../ui/page/failed.component';
import { DISPUTE_REASONS, TopicCatalogue } from '../../ui/helpdesk/topic-catalogue';
import { TopicGroupComponent } from '../../ui/helpdesk/topic-group.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';

/** The helpdesk's door: the user's tickets, and the topics for a new one. */
@Component({
  selector: 'app-ticket',
  imports: [
    FailedComponent,
    IonButton,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    SkeletonRowsComponent,
    TopicGroupComponent,
  ],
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
        @if (subCat(); as groups) {
          @for (group of groups; track group.category_desc) {
            <app-topic-group [heading]="group.category_desc" [topics]="group.subCate" (chosen)="selectedCat($event)" />
          }
        } @else {
          <section class="panel">
            @if (catalogue.failure() === undefined) {
              <app-skeleton-rows />
            } @else {
              <app-failed
                what="The topics could not be loaded"
                [text]="catalogue.failure()"
                (retry)="catalogue.load()"
              />
            }
          </section>
        }
      </div>
    </ion-content>
  `,
})
@Guarded('ticket.page')
export class TicketPage {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly myEvent = inject(MyEvent);
  protected readonly catalogue = inject(TopicCatalogue);
  protected readonly subCat = computed(() =>
    this.catalogue.groups()?.filter(({ category_desc }) => category_desc !== DISPUTE_REASONS),
  );

  constructor() {
    addIcons({ ticketOutline });
    onHardwareBack(() => this.ticketBackFun());
    void this.catalogue.load();
  }

  protected readonly ticketBackFun = (): void => {
    void this.nav.navigateBack('/tabs/home');
  };

  protected gotoListing(): void {
    void this.router.navigateByUrl('/tabs/ticket/helpdesk-list');
  }

  protected selectedCat(topic: HelpdeskTopic): void {
    this.myEvent.selectedCate = topic;
    void this.router.navigateByUrl('/tabs/ticket/add-ticket');
  }
}
