/*
 * Lists sales agents page by page, with a search by name, and leads from each agent to the
 * customers. The object from salesList holds both the filter and the rows: a search applies a new
 * name to the filter, and the request takes its name from there. The template reads rows, chips
 * and search text from that same object. The chosen agent's name travels to the next page through
 * the session store.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { peopleOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import { sessionStore } from '../../../services/core/session/session-store';
import type { SalesAgentRow } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { EntryCardComponent } from '../../../ui/lists/entry-card.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { salesList } from '../../../ui/lists/filtered-list';
import { SearchListComponent } from '../../../ui/lists/search-list.component';
import { PadKeyComponent } from '../../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import type { Pair } from '../../../ui/page/pairs.component';

/** A channel partner's representatives. Each leads to the customers that he or she has taken on. */
@Component({
  selector: 'app-sales-info',
  imports: [
    IonContent,
    PadKeyComponent,
    PageHeaderComponent,
    EntryCardComponent,
    RefresherComponent,
    SearchListComponent,
  ],
  template: `
    <app-page-header heading="Sales Agent Info" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="agents.refresh" />
      <app-search-list
        hides
        label="Search by Sales Agent Name"
        tooShort="please enter minimum 4 characters"
        empty="No customers found."
        failed="Your sales agents could not be loaded"
        [list]="agents.list"
        [chips]="chips()"
        [text]="agents.filter.applied().name"
        (searched)="agents.filter.apply({ name: $event })"
        (reload)="agents.refresh()"
      >
        @for (agent of agents.list.rows(); track agent.salesAgentId) {
          <app-entry-card [name]="agent.name" [pairs]="details(agent)">
            <button appPadKey type="button" icon="people-outline" (click)="goToCustomer(agent.name)">Customers</button>
          </app-entry-card>
        }
      </app-search-list>
    </ion-content>
  `,
})
@Guarded('sales-info.page')
export class SalesInfoPage {
  /**
   * The bare name in the initialiser is the imported token, not this field.
   */
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  /**
   * The first argument gives the filter its starting value, an empty name. The second tells how to
   * ask for a page and how to find the rows in its reply.
   */
  protected readonly agents = salesList(
    { name: '' },
    {
      // The filter calls the field name, the service AgentName; this is the one place where the
      // two are matched.
      ask: (pageNo, { name }) => this.onboardingService.getAgentList({ pageNo, AgentName: name }),
      // A reply without agents counts as an empty list, so the template can loop over it without a
      // check.
      rows: ({ data }) => data.salesAgents ?? [],
    },
  );
  /**
   * Follows the applied filter, not what is being typed. The pair joins the text to show with the
   * filter field it belongs to.
   */
  protected readonly chips = computed(() => this.agents.filter.chips([this.agents.filter.applied().name, 'name']));

  constructor() {
    addIcons({ peopleOutline });
    onHardwareBack(this.back);
    // Ionic keeps a page in its stack when another is opened on top, and the constructor does not
    // run again on return. Loading is therefore tied to entering the page and not started here
    // directly.
    onEnter(this.agents.list.reload);
  }

  /**
   * Takes only the fields it shows from the row; the agent's name is left to the card's own
   * heading.
   */
  protected details({ customerCount, mobileNumber, emailId }: SalesAgentRow): Pair[] {
    return [
      { label: 'Total Customers', value: customerCount },
      { label: 'Mobile Number', value: mobileNumber },
      { label: 'Email', value: emailId, wide: true },
    ];
  }

  protected goToCustomer(name: string): void {
    // Stored before navigating, so the customer page finds it when it opens. It is the name that
    // is stored, not salesAgentId.
    sessionStore.set('customerSalesList', name);
    void this.nav.navigateForward('/customer-info');
  }

  /**
   * Set before the constructor body runs, which passes it to the hardware button. The result of
   * the navigation is handed on, not awaited.
   */
  protected readonly back = (): unknown => this.nav.navigateBack('/tabs/home');
}
