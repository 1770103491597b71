import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  carOutline,
  copyOutline,
  downloadOutline,
  hourglassOutline,
  optionsOutline,
  shareSocialOutline,
} from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { money } from '../../../services/core/amounts';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/fetched';
import { onEnter, onHardwareBack } from '../../../services/core/page-life';
import { sessionStore } from '../../../services/core/session-store';
import { alphaNumeric } from '../../../services/core/validators';
import type { ApprovedCustomer } from '../../../services/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { filterState } from '../../../ui/lists/filter-state';
import { PersonCardComponent } from '../../../ui/lists/person-card.component';
import { RefresherComponent } from '../../../ui/lists/refresher.component';
import { salesList } from '../../../ui/lists/sales-list';
import { SearchListComponent } from '../../../ui/lists/search-list.component';
import { ActionDirective } from '../../../ui/page/action.directive';
import { PadKeyComponent } from '../../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import type { Pair } from '../../../ui/page/pairs.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { customerChips, customerQuery, NO_FILTER } from '../customer-filter';
import { CustomerFilterComponent, type NumberField } from '../customer-filter.component';
import type { IssuerCustomerHandoff } from '../customer-vehicles/hand-offs';

const CUSTOMER_ID: NumberField = {
  label: 'Customer Id',
  placeholder: 'Eg : c123456789',
  inputmode: 'text',
  keep: (text) => text,
  wrong: (text) => text.length !== 10 || alphaNumeric(text),
  problem: 'Please enter customer id.',
};

/** The customers that the issuing bank has approved, with their wallets. */
@Component({
  selector: 'app-customer-info-list',
  imports: [
    ActionDirective,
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
    .count {
      margin: 12px 0 0;
      color: var(--ink-soft);
    }
    @media (max-width: 767px) {
      .count {
        margin: 0;
        padding: 0 var(--gap) 12px;
      }
    }
  `,
  template: `
    <app-page-header heading="Approved Customers" [back]="back" />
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
          <ion-button aria-label="Download" [appAction]="downloadCsv">
            <ion-icon slot="icon-only" name="download-outline" aria-hidden="true" />
          </ion-button>
          <ion-button aria-label="Filter" (click)="openFilter()">
            <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
        @if (isPartner && list.rows()) {
          <p class="count">Total count : {{ count() }}</p>
        }
        <app-tray name="filter" heading="Filter" [(open)]="tray">
          <app-customer-filter
            [filter]="filter"
            [number]="customerId"
            [agents]="isPartner ? agents() : undefined"
            (applied)="filterData()"
          />
        </app-tray>
        @for (customer of list.rows(); track customer.customerId) {
          <app-person-card [name]="customer.customerName" [pairs]="details(customer)">
            @if (platform === 'web') {
              <button appPadKey type="button" icon="copy-outline" [appAction]="copyData(customer)">Copy Details</button>
            } @else if (platform) {
              <button appPadKey type="button" icon="share-social-outline" [appAction]="shareFunction(customer)">
                Share
              </button>
            }
            <button appPadKey type="button" icon="car-outline" (click)="open('/issuer-vehicle-list', customer)">
              Vehicles
            </button>
            <button appPadKey type="button" icon="hourglass-outline" (click)="open('/pending-vehicle-list', customer)">
              Pending Vehicles
            </button>
          </app-person-card>
        }
      </app-search-list>
    </ion-content>
  `,
})
@Guarded('customer-info-list.page')
export class CustomerInfoListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  private readonly role = sessionStore.get('customerType');
  protected readonly isPartner = this.role === 'CHANNEL_PARTNER';
  protected readonly platform = this.commonService.getLocalPlatformDetail();
  protected readonly tray = signal<'' | 'filter'>('');
  protected readonly customerId = CUSTOMER_ID;

  protected readonly filter = filterState(NO_FILTER, () => void this.list.restart());
  protected readonly chips = computed(() =>
    customerChips(this.filter, (id) => this.agents().find(({ value }) => value === id)?.text),
  );
  /** Of all pages. */
  protected readonly count = signal(0);
  protected readonly list = salesList({
    ask: (pageNo) => {
      const { number, agent } = this.filter.applied();
      return this.onboardingService.getIssuerList({
        ...customerQuery(this.filter.applied()),
        pageNo,
        userNumber: this.commonService.getLocalUserId(),
        userType: this.role,
        customerId: number,
        salesAgentId: agent,
      });
    },
    rows: ({ data }) => {
      this.count.set(data?.count ?? 0);
      return data?.data ?? [];
    },
  });

  private readonly agentList = fetched(() =>
    this.commonService.request(this.onboardingService.getSalesAgentDropdown(), { loader: true }),
  );
  protected readonly agents = computed(() =>
    (this.agentList.value()?.data ?? []).map(({ salesAgentId, salesAgentName }) => ({
      value: String(salesAgentId),
      text: salesAgentName,
    })),
  );

  constructor() {
    addIcons({ carOutline, copyOutline, downloadOutline, hourglassOutline, optionsOutline, shareSocialOutline });
    onHardwareBack(this.back);
    onEnter(() => {
      this.tray.set('');
      return this.doRefresh();
    });
  }

  protected details(customer: ApprovedCustomer): Pair[] {
    const { salesAgentId, salesAgentName, walletBalance, virtualAccountBalance } = customer;
    const agent = (...pairs: Pair[]) => (this.isPartner ? pairs : []);
    return [
      { label: 'Customer Type', value: customer.customerType },
      { label: 'Mobile Number', value: customer.mobileNumber },
      { label: 'Customer id', value: customer.customerId, copy: true },
      ...agent({ label: 'Sales Agent Id', value: salesAgentId }, { label: 'Sales Agent Name', value: salesAgentName }),
      { label: 'Date Of Wallet Creation', value: customer.dateOfWalletCreation },
      { label: 'Wallet Balance', value: money(walletBalance) },
      { label: 'Virtual Account Balance', value: money(virtualAccountBalance), none: '' },
      { label: 'Wallet Id', value: customer.walletId, copy: true },
      { label: 'Wallet Status', value: customer.walletStatus },
      { label: 'Wallet KYC Status', value: customer.kycStatus },
      ...agent({ label: 'Sales Agent', value: salesAgentName }),
      { label: 'Total Vehicles', value: customer.totalVehicleCount },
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
    if (this.isPartner && !this.agentList.value()) void this.agentList.load();
  }

  protected filterData(): void {
    this.tray.set('');
    this.filter.apply();
  }

  /** All customers, whatever the list is filtered by. */
  protected readonly downloadCsv = async (): Promise<void> => {
    const answer = await this.commonService.request(this.onboardingService.downloadCsv());
    if (answer.ok) await this.commonService.saveCsv({ data: answer.reply.message }, 'customer_details');
    else await this.commonService.errorToast(answer.text);
  };

  protected readonly copyData = (customer: ApprovedCustomer) => () => this.onboardingService.copyFunction(customer);
  protected readonly shareFunction = (customer: ApprovedCustomer) => () =>
    this.onboardingService.shareFunction(customer);

  protected open(list: string, { customerId, mobileNumber }: ApprovedCustomer): void {
    void this.commonService.openWith(list, {
      id: customerId,
      mobNo: mobileNumber ?? '',
    } satisfies IssuerCustomerHandoff);
  }

  protected readonly back = (): unknown => this.nav.navigateBack('/tabs/home');
}
