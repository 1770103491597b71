/*
 * Lists the customers who are being taken on, each with a status, and opens the details, the
 * onboarding or the vehicles of one. Loading runs through `customerList`, which calls `ask` with a
 * page number and the filter. Two session values steer the page: the role decides what is shown
 * and may be edited, and the agent, if one was handed over, narrows the list and changes the way
 * back. That agent is read as the page is made and then removed from the session, in this order.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { carOutline, createOutline, eyeOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { sessionStore } from '../../../services/core/session/session-store';
import type { CustomerListItem } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { digitsOf } from '../../../ui/forms/digits.directive';
import { EntryCardComponent } from '../../../ui/lists/entry-card.component';
import { PadKeyComponent } from '../../../ui/page/pad-key.component';
import type { Pair } from '../../../ui/page/pairs.component';
import type { NumberField } from '../customer-filter.component';
import { customerList, customerQuery } from '../customer-list';
import { CustomerListComponent } from '../customer-list.component';
import type { CustomerVehiclesHandoff } from '../customer-vehicles/hand-offs';
import { statusLabels, statusList } from './customer-status';

const MOBILE: NumberField = {
  label: 'Mobile Number',
  placeholder: 'Eg : 9876543210',
  inputmode: 'numeric',
  keep: digitsOf(10),
  // Looks at the length alone and relies on `keep` to let nothing but digits through: '98765' is
  // wrong, '9876543210' is not.
  wrong: (text) => text.length !== 10,
  problem: 'Please enter mobile number.',
};

/** The customers that are being taken on, and how far each of them has come. */
@Component({
  selector: 'app-customer-info',
  imports: [CustomerListComponent, EntryCardComponent, PadKeyComponent],
  styles: `
    .remarks {
      margin: 12px 0 0;
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <app-customer-list
      heading="Customer Info"
      [customers]="customers"
      [back]="back"
      [number]="mobile"
      [choosesAgent]="role === 'CHANNEL_PARTNER' && !agent"
      [statuses]="statusList"
    >
      @for (page of customers.list.pages(); track $index) {
        <div class="rows">
          @for (customer of page; track customer.customerId) {
            <app-entry-card
              [name]="customer.customerName"
              [pairs]="details(customer)"
              [status]="statusLabels(customer.status)"
            >
              <button appPadKey type="button" icon="eye-outline" (click)="goToView(customer)">Details</button>
              @if (role === 'SALES_AGENT' && customer.status !== 'APPROVED') {
                <button appPadKey type="button" icon="create-outline" (click)="edit(customer)">Edit</button>
              }
              <button appPadKey type="button" icon="car-outline" (click)="goTo(customer)">Vehicles</button>
              @if (customer.status === 'REJECTED') {
                <p class="remarks">Remarks : {{ customer.remarks }}</p>
              }
            </app-entry-card>
          }
        </div>
      }
    </app-customer-list>
  `,
})
@Guarded('customer-info.page')
export class CustomerInfoPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  /**
   * A sales agent can edit customers until they are approved. A channel partner sees whose
   * customer each one is and can filter by agent, unless the page was opened for one agent
   * already.
   */
  protected readonly role = sessionStore.get('customerType');
  /** The agent whose customers a partner has opened. */
  protected readonly agent = sessionStore.get('customerSalesList');
  /**
   * A template reaches the members of its class but not the module's constants, so these three are
   * put within its reach.
   */
  protected readonly mobile = MOBILE;
  protected readonly statusList = statusList;
  protected readonly statusLabels = statusLabels;

  private readonly agentList = fetched(() => this.commonService.request(this.onboardingService.getSalesAgentList()));
  /**
   * Two fields of the request narrow it by agent. `salesAgentName` is the agent the page was
   * opened for and stays the same while the page lives; `salesAgentId` follows the filter and
   * carries a name here, since the options below have names as their values.
   */
  protected readonly customers = customerList({
    ask: (pageNo, filter) =>
      this.onboardingService.getCustomerList({
        ...customerQuery(filter),
        pageNo,
        mobileNumber: filter.number,
        status: filter.status,
        salesAgentName: this.agent,
        salesAgentId: filter.agent,
      }),
    // A reply without customers counts as an empty page.
    rows: ({ data }) => data.customers ?? [],
    agents: {
      source: this.agentList,
      /** By name: the backend tells the customers of an agent by it. */
      options: computed(() => {
        // Undefined until the agents have come; a Set made from undefined is empty, so there are
        // simply no options yet.
        const names = this.agentList.value()?.data?.salesAgents?.map(({ name }) => name);
        // Agents who share a name become one option, as the filter could not tell them apart: 'A',
        // 'B', 'A' gives two.
        return [...new Set(names)].map((name) => ({ value: name, text: name }));
      }),
    },
  });

  constructor() {
    addIcons({ carOutline, createOutline, eyeOutline });
    // Field initialisers run before the constructor's body, so `agent` has its value by now. Left
    // in the session, it would narrow the list to the same agent the next time the page is made,
    // even when it is opened from the home tab.
    sessionStore.remove('customerSalesList');
  }

  /**
   * The row for the sales agent is spread in for a partner alone, who sees six rows where others
   * see five.
   */
  protected details(customer: CustomerListItem): Pair[] {
    const { customerType, mobileNumber, salesAgentName, vehicleCount } = customer;
    return [
      { label: 'Customer Type', value: customerType },
      { label: 'Mobile Number', value: mobileNumber },
      ...(this.role === 'CHANNEL_PARTNER' ? [{ label: 'Sales Agent', value: salesAgentName }] : []),
      { label: 'Created On', value: customer.applicationCreationDate },
      { label: 'Last Updated On', value: customer.applicationModificationDate },
      { label: 'Total Vehicles', value: vehicleCount },
    ];
  }

  /**
   * Hands over the bare id, as `edit` does, whereas the vehicle list takes an object.
   */
  protected goToView({ customerId }: CustomerListItem): void {
    void this.commonService.openWith('/customer-details', customerId);
  }

  protected edit({ customerId }: CustomerListItem): void {
    void this.commonService.openWith('/customer-onboarding', customerId);
  }

  /**
   * The status goes along because the vehicle list's hand-off carries it. `added` is left out: it
   * marks a return from adding a vehicle, and none was added on this way.
   */
  protected goTo({ customerId, status }: CustomerListItem): void {
    void this.commonService.openWith('/vehicle-list', { id: customerId, status } satisfies CustomerVehiclesHandoff);
  }

  /**
   * Goes by the field, not the session, where the agent is no longer found. A partner who came for
   * one agent returns to '/sales-info', others to the home tab.
   */
  protected readonly back = (): unknown => this.nav.navigateBack(this.agent ? '/sales-info' : '/tabs/home');
}
