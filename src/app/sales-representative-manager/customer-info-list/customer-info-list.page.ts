/*
 * Lists approved customers page by page with their wallets, and leads on to the vehicles of one of
 * them. The shared `customerList` drives the loading: it turns a page number and the filter into a
 * request through `ask`, then takes the customers and the total from the reply. The role read from
 * the session decides whether sales agents are shown and can be filtered by. The CSV download goes
 * past the list and its filter.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { carOutline, copyOutline, downloadOutline, hourglassOutline, shareSocialOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { money } from '../../../services/core/text/amounts';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { sessionStore } from '../../../services/core/session/session-store';
import { alphaNumeric } from '../../../services/core/text/validators';
import type { IssuerCustomerListItem } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { EntryCardComponent } from '../../../ui/lists/entry-card.component';
import { ActionDirective } from '../../../ui/page/action.directive';
import { PadKeyComponent } from '../../../ui/page/pad-key.component';
import type { Pair } from '../../../ui/page/pairs.component';
import type { NumberField } from '../customer-filter.component';
import { customerList, customerQuery } from '../customer-list';
import { CustomerListComponent } from '../customer-list.component';
import type { IssuerCustomerHandoff } from '../customer-vehicles/hand-offs';

const CUSTOMER_ID: NumberField = {
  label: 'Customer Id',
  placeholder: 'Eg : c123456789',
  inputmode: 'text',
  // Cuts what is typed to ten characters, so a length that is still wrong can only be too short.
  // The example 'c123456789' has exactly ten and is kept whole.
  keep: (text) => text.slice(0, 10),
  // A truthy result of `alphaNumeric` counts as wrong here: it reports a problem and does not
  // confirm that the text is fine.
  wrong: (text) => text.length !== 10 || alphaNumeric(text),
  problem: 'Please enter customer id.',
};

/** The customers that the issuing bank has approved, with their wallets. */
@Component({
  selector: 'app-customer-info-list',
  imports: [ActionDirective, CustomerListComponent, EntryCardComponent, IonButton, IonIcon, PadKeyComponent],
  styles: `
    .count {
      margin: 0 0 12px;
      color: var(--ink-soft);
    }
  `,
  template: `
    <app-customer-list
      heading="Approved Customers"
      [customers]="customers"
      [back]="back"
      [number]="customerId"
      [choosesAgent]="isPartner"
    >
      <ion-button aria-label="Download" [appAction]="downloadCsv">
        <ion-icon slot="icon-only" name="download-outline" aria-hidden="true" />
      </ion-button>
      @if (isPartner && customers.list.rows(); as rows) {
        <p class="count">Total count : {{ rows.length && count() }}</p>
      }
      @for (page of customers.list.pages(); track $index) {
        <div class="rows">
          @for (customer of page; track customer.customerId) {
            <app-entry-card [name]="customer.customerName" [pairs]="details(customer)">
              @if (platform === 'web') {
                <button appPadKey type="button" icon="copy-outline" [appAction]="copyData(customer)">
                  Copy Details
                </button>
              } @else if (platform) {
                <button appPadKey type="button" icon="share-social-outline" [appAction]="shareFunction(customer)">
                  Share
                </button>
              }
              <button appPadKey type="button" icon="car-outline" (click)="goTo('/issuer-vehicle-list', customer)">
                Vehicles
              </button>
              <button
                appPadKey
                type="button"
                icon="hourglass-outline"
                (click)="goTo('/pending-vehicle-list', customer)"
              >
                Pending Vehicles
              </button>
            </app-entry-card>
          }
        </div>
      }
    </app-customer-list>
  `,
})
@Guarded('customer-info-list.page')
export class CustomerInfoListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  /**
   * Read once, when the page is made, and used twice: it settles `isPartner` and goes out with
   * each request for the list as `userType`.
   */
  private readonly role = sessionStore.get('customerType');
  protected readonly isPartner = this.role === 'CHANNEL_PARTNER';
  /**
   * On 'web' a card offers to copy the details, on another named platform to share them; with an
   * empty value it has neither button.
   */
  protected readonly platform = this.commonService.getLocalPlatformDetail();
  protected readonly customerId = CUSTOMER_ID;

  /** Of all pages. */
  protected readonly count = signal(0);
  /**
   * Describes the request without sending it; the filter calls `load` when it has no agents to
   * offer.
   */
  private readonly agentList = fetched(() =>
    this.commonService.request(this.onboardingService.getSalesAgentDropdown()),
  );
  /**
   * The number typed in the filter is a customer id on this list and is sent as such. An agent is
   * picked by id, turned into text because the filter holds texts. The options are computed, so
   * they are empty at first and fill in when the agents arrive.
   */
  protected readonly customers = customerList({
    ask: (pageNo, filter) =>
      this.onboardingService.getIssuerList({
        ...customerQuery(filter),
        pageNo,
        userNumber: this.commonService.getLocalUserId(),
        userType: this.role,
        customerId: filter.number,
        salesAgentId: filter.agent,
      }),
    // A reply without customers becomes an empty page, so the template always has something to
    // loop over.
    rows: ({ data }) => data.data ?? [],
    // Keeps the total that came with the latest reply, or 0 if it brought none. The template shows
    // it only while there are rows: with 20 rows and a count of 134 it says 134, with no rows it
    // says 0 whatever is kept here.
    came: ({ data }) => this.count.set(data?.count ?? 0),
    agents: {
      source: this.agentList,
      options: computed(() =>
        (this.agentList.value()?.data ?? []).map(({ salesAgentId, salesAgentName }) => ({
          value: String(salesAgentId),
          text: salesAgentName,
        })),
      ),
    },
  });

  constructor() {
    // The template names its icons by text, such as 'car-outline', and Ionicons finds them by that
    // name only after they are registered; `carOutline` is registered under the dashed form too.
    addIcons({ carOutline, copyOutline, downloadOutline, hourglassOutline, shareSocialOutline });
  }

  protected details(customer: IssuerCustomerListItem): Pair[] {
    const { salesAgentId, salesAgentName, walletBalance, virtualAccountBalance } = customer;
    // Gives the pairs back for a partner and an empty array for others, so they can be spread in
    // place without breaking the order. A partner sees 13 pairs, others 10.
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

  /** All customers, whatever the list is filtered by. */
  protected readonly downloadCsv = async (): Promise<void> => {
    // Taken before the request and asked after it. If it then gives false, the answer is dropped,
    // with neither a file nor a message.
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(this.onboardingService.downloadCsv());
    if (!waits()) return;
    // The text of the CSV comes in the reply's `message`, so it is wrapped as `data` for
    // `saveCsv`.
    if (answer.ok) await this.commonService.saveCsv({ data: answer.reply.message }, 'customer_details');
    else await this.commonService.errorToast(answer.text);
  };

  /**
   * Gives a function instead of copying: the template calls this while it renders each card, and
   * the copying has to wait for the button. `shareFunction` works the same way.
   */
  protected readonly copyData = (customer: IssuerCustomerListItem) => () =>
    this.onboardingService.copyFunction(customer);
  protected readonly shareFunction = (customer: IssuerCustomerListItem) => () =>
    this.onboardingService.shareFunction(customer);

  /**
   * Either vehicle list gets the same hand-off. A missing mobile number is passed as an empty
   * text, not left undefined, because customerVehicleForm takes an undefined `mobNo` to mean a
   * customer who is not yet approved and then searches another list.
   */
  protected goTo(list: string, { customerId, mobileNumber }: IssuerCustomerListItem): void {
    void this.commonService.openWith(list, {
      id: customerId,
      mobNo: mobileNumber ?? '',
    } satisfies IssuerCustomerHandoff);
  }

  /**
   * An arrow function, because it is handed to the list component as a value and would lose `this`
   * as a plain method.
   */
  protected readonly back = (): unknown => this.nav.navigateBack('/tabs/home');
}
