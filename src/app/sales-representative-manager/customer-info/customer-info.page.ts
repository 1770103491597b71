import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { carOutline, createOutline, eyeOutline, optionsOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/fetched';
import { onEnter, onHardwareBack } from '../../../services/core/page-life';
import { sessionStore } from '../../../services/core/session-store';
import type { PipelineCustomer } from '../../../services/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { filterState } from '../../../ui/lists/filter-state';
import { PersonCardComponent } from '../../../ui/lists/person-card.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { salesList } from '../../../ui/lists/sales-list';
import { SearchListComponent } from '../../../ui/lists/search-list.component';
import { PadKeyComponent } from '../../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import type { Pair } from '../../../ui/page/pairs.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { customerChips, customerQuery, NO_FILTER } from '../customer-filter';
import { CustomerFilterComponent, type NumberField } from '../customer-filter.component';
import type { CustomerVehiclesHandoff } from '../customer-vehicles/hand-offs';
import { statusLabels, statusList } from './customer-status';

const MOBILE: NumberField = {
  label: 'Mobile Number',
  placeholder: 'Eg : 9876543210',
  inputmode: 'numeric',
  keep: (text) => text.replace(/\D/g, ''),
  wrong: (text) => text.length < 10,
  problem: 'Please enter mobile number.',
};

/** The customers that are being taken on, and how far each of them has come. */
@Component({
  selector: 'app-customer-info',
  imports: [
    CustomerFilterComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    PadKeyComponent,
    PageHeaderComponent,
    PersonCardComponent,
    RefresherComponent,
    SearchListComponent,
    TrayComponent,
  ],
  styles: `
    .remarks {
      margin: 12px 0 0;
      overflow-wrap: anywhere;
    }
  `,
  template: `
    <app-page-header heading="Customer Info" [back]="back" />
    <ion-content>
      <app-refresher [refresh]="doRefresh" />
      <app-search-list
        asTyped
        hides
        label="Search by Customer Name"
        tooShort="please enter minimum 4 caharcters"
        empty="No customers found."
        failed="Your customers could not be loaded"
        [list]="list"
        [chips]="chips()"
        [text]="filter.applied().name"
        (searched)="filter.apply({ name: $event })"
        (reload)="filter.clear()"
      >
        <ion-buttons>
          <ion-button aria-label="Filter" (click)="openFilter()">
            <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
        <app-tray name="filter" heading="Filter" [(open)]="tray">
          <app-customer-filter
            [filter]="filter"
            [number]="mobile"
            [agents]="choosesAgent() ? agents() : undefined"
            [statuses]="statusList"
            (applied)="filterData()"
          />
        </app-tray>
        @for (customer of list.rows(); track customer.customerId) {
          <app-person-card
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
          </app-person-card>
        }
      </app-search-list>
    </ion-content>
  `,
})
@Guarded('customer-info.page')
export class CustomerInfoPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  protected readonly role = sessionStore.get('customerType');
  /** The agent whose customers a partner has opened. */
  private readonly agent = signal(sessionStore.get('customerSalesList'));
  protected readonly tray = signal<'' | 'filter'>('');
  protected readonly mobile = MOBILE;
  protected readonly statusList = statusList;
  protected readonly statusLabels = statusLabels;

  protected readonly filter = filterState(NO_FILTER, () => void this.list.restart());
  protected readonly chips = computed(() => customerChips(this.filter));
  protected readonly list = salesList({
    ask: (pageNo) => {
      const { number, agent, status } = this.filter.applied();
      return this.onboardingService.getCustomerList({
        ...customerQuery(this.filter.applied()),
        pageNo,
        mobileNumber: number,
        status,
        salesAgentName: this.agent(),
        salesAgentId: agent,
      });
    },
    rows: ({ data }) => data?.customers ?? [],
  });

  protected readonly choosesAgent = computed(() => this.role === 'CHANNEL_PARTNER' && !this.agent());
  private readonly agentList = fetched(() =>
    this.commonService.request(this.onboardingService.getSalesAgentList(), { loader: true }),
  );
  /** By name: the backend tells the customers of an agent by it. */
  protected readonly agents = computed(() =>
    [...new Set(this.agentList.value()?.data?.salesAgents?.map(({ name }) => name))].map((name) => ({
      value: name,
      text: name,
    })),
  );

  constructor() {
    addIcons({ carOutline, createOutline, eyeOutline, optionsOutline });
    sessionStore.remove('customerSalesList');
    onHardwareBack(this.back);
    onEnter(() => {
      this.tray.set('');
      return this.doRefresh();
    });
  }

  protected details(customer: PipelineCustomer): Pair[] {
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

  /** Every customer, newly read. */
  protected readonly doRefresh = async (): Promise<void> => {
    if (this.chips().length) this.filter.clear();
    else await this.list.refresh();
  };

  protected openFilter(): void {
    this.filter.edit();
    this.tray.set('filter');
    if (this.choosesAgent() && !this.agentList.value()) void this.agentList.load();
  }

  protected filterData(): void {
    this.tray.set('');
    this.filter.apply();
  }

  protected goToView({ customerId }: PipelineCustomer): void {
    void this.commonService.openWith('/customer-details', customerId);
  }

  protected edit({ customerId }: PipelineCustomer): void {
    void this.commonService.openWith('/customer-onboarding', customerId);
  }

  protected goTo({ customerId, status }: PipelineCustomer): void {
    void this.commonService.openWith('/vehicle-list', { id: customerId, status } satisfies CustomerVehiclesHandoff);
  }

  protected readonly back = (): unknown => this.nav.navigateBack(this.agent() ? '/sales-info' : '/tabs/home');
}
