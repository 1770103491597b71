/*
 * Puts together the home tab of the signed-in account: menu, message, wallet, vehicles, tickets
 * and customers, each with a request of its own. `enter` runs whenever the page is entered and
 * either signs out, leads to a payment's result, sets the page up for another account or refreshes
 * what is there. The first root of the menu decides which blocks are allowed. The menu and the
 * user record kept in the session store fill in until the new replies arrive, and successful
 * replies update them for the next time.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { appsOutline, chevronForward, informationCircleOutline } from 'ionicons/icons';
import { environment } from '../../environments/environment';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { drawn, drawnOnce } from '../../services/core/page/drawn';
import { exitOnSecondBack, pinHistory } from '../../services/core/page/exit';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { addressOf } from '../../services/core/session/menu-gate';
import { atMost, inTime } from '../../services/core/page/in-time';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { openPayment } from '../../services/core/session/open-payment';
import { roleChoice } from '../../services/core/session/role-choice';
import { sessionStore } from '../../services/core/session/session-store';
import { UpdateCheck } from '../../services/update-check';
import { isNewer } from '../../services/core/version';
import { DynamicMenuService } from '../../services/dynamic-menu.service';
import { onboardingService } from '../../services/onboarding.service';
import type { MenuNode, UserDetails } from '../../services/records/records';
import { ProfileService } from '../../services/profile.service';
import { ServiceRequestService } from '../../services/service-request.service';
import { VehicleService } from '../../services/vehicle.service';
import { WalletService } from '../../services/wallet.service';
import { BalanceComponent } from '../../ui/money/balance.component';
import { ActionDirective } from '../../ui/page/action.directive';
import { HomeHeaderComponent } from '../../ui/page/home-header.component';
import { SteadyDirective } from '../../ui/page/steady.directive';
import { leastTile } from '../../ui/page/pad-key.component';
import { tagStatusHue } from '../../ui/vehicles/tag-status';
import { CustomerCountsComponent } from './customer-counts.component';
import { DisputeCardComponent } from './dispute-card.component';

/**
 * Compared letter for letter with the stored `customerType`; a role that is not listed here leads
 * to a sign-out on entry.
 */
const ROLES = ['FLEET_MANAGER', 'DRIVER', 'CHANNEL_PARTNER', 'SALES_AGENT', 'CORPORATE_CUSTOMER'];
const NO_HOME = `You were signed out: your account has no role that this app serves.
Please write to ${environment.supportEmail}.`;

/** After so many milliseconds without services the user wants a way on, though their answer may still come. */
const LONG_WAIT = 20_000;

@Component({
  selector: 'app-home',
  imports: [
    ActionDirective,
    BalanceComponent,
    CustomerCountsComponent,
    DisputeCardComponent,
    HomeHeaderComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    SteadyDirective,
  ],
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
})
@Guarded('home.page')
export class HomePage {
  private readonly router = inject(Router);
  private readonly commonService = inject(CommonService);
  private readonly menuService = inject(DynamicMenuService);
  private readonly onboardingService = inject(onboardingService);
  private readonly profileService = inject(ProfileService);
  private readonly walletService = inject(WalletService);
  private readonly vehicleService = inject(VehicleService);
  private readonly requestService = inject(ServiceRequestService);
  private readonly updateCheck = inject(UpdateCheck);

  private readonly content = viewChild(IonContent);

  protected readonly menu = fetched(
    () => this.commonService.request(this.menuService.getAllMenuService()).then(withData),
    { still: true },
  );
  protected readonly details = fetched(
    () => this.commonService.request(this.profileService.getProfileDetails()).then(withData),
    { still: true },
  );
  protected readonly wallet = fetched(() =>
    this.commonService.request(this.walletService.checkBalance({ mode: 'BAL' })).then(withData),
  );
  protected readonly vehicles = fetched(() => this.commonService.request(this.vehicleService.vehicleCount()));
  /**
   * The number is read when the request is made, so the same object serves the next account too.
   */
  protected readonly tickets = fetched(() =>
    this.commonService.request(this.requestService.getTicketByCustometId(sessionStore.get('mobNo') ?? '')),
  );
  protected readonly customers = fetched(() => this.commonService.request(this.onboardingService.getCount()));

  /**
   * True only while a menu request has been running for longer than `LONG_WAIT`; `enter` takes it
   * as a reason to ask again.
   */
  protected readonly menuOverdue = signal(false);
  /**
   * The wallet's failure from before the current check, which `refusal` falls back on while that
   * check runs.
   */
  private refusedBefore?: string;

  /** Whose home this is; Ionic keeps the page while the user changes the role or the profile. */
  protected readonly account = signal('');
  /**
   * The stored role as of the last `setUp`, held in a signal so that the computed values follow
   * it.
   */
  protected readonly type = signal<string | undefined>(undefined);

  /** The account's menu and record as they were the last time: most often they still hold, and then nothing moves. */
  private readonly lastMenu = signal<MenuNode[] | undefined>(undefined);
  private readonly lastDetails = signal<UserDetails | undefined>(undefined);

  /**
   * A fresh reply wins over the remembered menu. Undefined means that neither is there, which
   * several blocks treat differently from an empty menu.
   */
  protected readonly roots = computed(() => this.menu.value()?.data ?? this.lastMenu());
  protected readonly featureList = computed(() => this.roots()?.[0]?.feature);
  protected readonly displayList = computed(() => this.roots()?.[0]?.childMenus ?? []);
  /**
   * The fallback applies to the whole record, not to the message: a fresh record without a message
   * shows none, even if the remembered one had some.
   */
  protected readonly message = computed(() => (this.details.value()?.data ?? this.lastDetails())?.message);
  /**
   * Read from the remembered record alone; the fresh reply contributes only its message.
   */
  protected readonly userName = computed(() => this.lastDetails()?.userName);
  protected readonly countsCustomers = computed(() => ['CHANNEL_PARTNER', 'SALES_AGENT'].includes(this.type() ?? ''));
  /**
   * Stays undefined until the vehicles have been counted; a reply without `data` gives an empty
   * list.
   */
  protected readonly vrnStates = computed(() => {
    const counted = this.vehicles.value();
    return counted && (counted.data ?? []).map((state) => ({ ...state, hue: tagStatusHue(state.status) }));
  });
  /**
   * Counts may be text or missing: '3', null and 2 add up to 5.
   */
  protected readonly totalVehicles = computed(() =>
    this.vrnStates()?.reduce((sum, { count }) => sum + Number(count || 0), 0),
  );
  /** How many statuses there are tells where all that stands below them begins. */
  protected readonly below = inTime(
    () => !!this.roots() && (!this.isAllowed('vehicle') || !!this.vehicles.value() || this.vehicles.failed()),
    () => `${this.account()} ${!!this.roots()}`,
  );
  /**
   * Without a reply the counts are undefined rather than 0. Tickets with other statuses appear
   * only in the total: statuses 5, 2, 2 and 3 give 4 in total, 1 closed and 2 open.
   */
  protected readonly ticketCounts = computed(() => {
    const lists = this.tickets.value()?.results;
    const having = (status: number): number | undefined => lists?.filter((ticket) => ticket.status === status).length;
    return [
      { label: 'Total tickets', count: lists?.length, status: undefined },
      { label: 'Closed tickets', count: having(5), status: 'Closed' },
      { label: 'Open tickets', count: having(2), status: 'Open' },
    ];
  });
  /** The balance comes first, the rest with the next picture. */
  protected readonly rest = drawnOnce();
  /** Pictures that could not be shown; a plain sign stands in for them. */
  protected readonly lostIcons = signal<ReadonlySet<string | undefined>>(new Set());
  protected readonly year = new Date().getFullYear();

  constructor() {
    addIcons({ appsOutline, chevronForward, informationCircleOutline });
    exitOnSecondBack();
    onEnter((from) => this.enter(from));
    onStale(() => this.checkBal()); // it keeps what the last answer had against the wallet
  }

  /**
   * False as long as there is no menu, so a caller that wants to show something earlier has to
   * look at `roots` as well.
   */
  protected isAllowed(block: string): boolean {
    return this.featureList()?.includes(block) ?? false;
  }

  /** Until the menu has told, the place is kept for what the role usually has: nothing jumps when it is there. */
  protected readonly mayShowWidget = computed(
    () => this.isAllowed('fastag_widget') || (!this.roots() && !this.menu.failed() && this.type() !== 'FLEET_MANAGER'),
  );
  /** Whoever has no menu, or none yet, still gets to the account. */
  protected readonly showsHeader = computed(() => this.isAllowed('header') || !this.featureList()?.length);

  protected async goToModule(menuUrl?: string): Promise<void> {
    if (!menuUrl) return;
    const opened = this.router.navigateByUrl(addressOf(menuUrl));
    await opened.catch(() => undefined); // the router's own handler has told the user
  }

  protected widest(tiles: MenuNode[] | undefined): string {
    return leastTile(tiles?.map(({ name }) => name));
  }

  protected loseIcon(icon: string | undefined): void {
    // A new set is needed: signals compare by identity, and adding to the old one would notify
    // nobody.
    this.lostIcons.update((lost) => new Set(lost).add(icon));
  }

  protected goToWallet(): void {
    void this.goToModule('tabs/wallet');
  }

  /** The last word on the wallet counts: one that was refused since takes no money. */
  protected readonly addMoney = async (): Promise<void> => {
    // Taken before the wait and asked after it; if it then says no, the tap comes to nothing.
    const waits = this.commonService.patience();
    // Only a known refusal is worth a new check; otherwise the user goes straight on. If the wait
    // ends before the answer is in, `refusal` still returns the old text, and the refusal stands.
    if (this.refusal() !== undefined) await atMost(this.checkBal());
    if (!waits()) return;
    const failure = this.refusal();
    if (failure !== undefined) return this.commonService.errorToast(failure);
    this.commonService.dataSent('back');
    this.commonService.routeToPage('../tabs/wallet/recharge', { op: 'BAL' });
  };

  protected goToVehicle(status?: string): void {
    // Without a status the router leaves the parameter out of the address.
    void this.open('/tabs/vehicle', { status });
  }

  protected goToSR(status?: string): void {
    void this.open('/tabs/ticket/helpdesk-list', { filterFlag: true, status });
  }

  /** What the last answer had against the wallet, also while it is read again. */
  private refusal(): string | undefined {
    return this.wallet.loading() ? this.refusedBefore : this.wallet.failure();
  }

  protected async checkBal(): Promise<void> {
    // Has to come before `load()`, while the last failure can still be read. If a check is already
    // running, `refusal` returns the value kept so far, so overlapping checks do not lose it.
    this.refusedBefore = this.refusal();
    await this.wallet.load();
    const reply = this.wallet.value();
    // A value can outlast a failed load, so both are tested: only a fresh reply may change the
    // stored customer.
    if (!reply || this.wallet.failed()) return;
    if (reply.data.customer_id) sessionStore.set('customer_id', reply.data.customer_id);
  }

  protected async getAllMenu(): Promise<void> {
    this.menuOverdue.set(false);
    // Started before the request and cleared after it, so a quick answer leaves `menuOverdue`
    // untouched.
    const timer = setTimeout(() => this.menuOverdue.set(true), LONG_WAIT);
    await this.menu.load();
    clearTimeout(timer);
    // The timer may have fired while the menu was loading.
    this.menuOverdue.set(false);
    const reply = this.menu.value();
    // This is what `setUp` reads as `lastMenu`; a failed load leaves the stored menu as it was.
    if (reply && !this.menu.failed()) sessionStore.setJson('menuList', reply.data);
  }

  private async getUserDetails(): Promise<void> {
    await this.details.load();
    const known = sessionStore.getJson('userDetails');
    const message = this.details.value()?.data?.message;
    // Only the message is replaced, the rest of the stored record stays. Where no record is
    // stored, none is created.
    if (known && !this.details.failed()) sessionStore.setJson('userDetails', { ...known, message });
  }

  private open(path: string, queryParams: Record<string, unknown>): Promise<void> {
    // Turned into text because `goToModule` takes an address, which gives these calls its handling
    // of failed navigation. The parameters travel as text too: `filterFlag` arrives as 'true'.
    return this.goToModule(this.router.serializeUrl(this.router.createUrlTree([path], { queryParams })));
  }

  private async enter(from?: string): Promise<void> {
    // Both tests come before any loading. The first needs no waiting, and `evaded` is asked only
    // if it passes.
    if (this.mustSignOut() || (await roleChoice.evaded())) return this.signOut();
    const payment = openPayment.toldAfterLogIn();
    // Returns before `account` is touched, so the next entry still does the set-up that is due.
    if (payment) return this.commonService.routeToPage(payment.result, { left: true });
    // Number and role together: a change of either counts as another account.
    const account = `${sessionStore.get('mobNo')} ${sessionStore.get('customerType')}`;
    if (account !== this.account()) this.setUp(account);
    else {
      if (from?.startsWith('/tabs/wallet')) this.wallet.clear(); // the user has seen a newer balance there
      void this.checkBal(); // a top-up or a payment may lie between
      this.countAgain();
      if (this.menu.failed() || this.menuOverdue()) void this.getAllMenu(); // earlier, its answer may be on the way
    }
  }

  /** A vehicle, a ticket or a customer may have come in between. */
  private countAgain(): void {
    // Only the blocks that the menu allows are counted again. `setUp` loads vehicles and tickets
    // without asking, since the menu may not have arrived by then.
    if (this.isAllowed('vehicle')) void this.vehicles.load();
    if (this.isAllowed('helpdesk')) void this.tickets.load();
    if (this.countsCustomers()) void this.customers.load();
  }

  private mustSignOut(): boolean {
    if (!this.hasHome()) return true;
    // The comparison of version and package below applies to the web alone.
    if (platformName() !== 'web') return false;
    const signedInWith = sessionStore.get('versionWeb');
    // A session begun under an older web version, or under another package, does not carry on in
    // this one.
    return isNewer(environment.versionWeb, signedInWith) || sessionStore.get('packageIdWeb') !== environment.packageId;
  }

  private hasHome(): boolean {
    return ROLES.includes(sessionStore.get('customerType') ?? '');
  }

  private signOut(): void {
    const signedIn = sessionStore.get('authToken') !== undefined;
    // Only a signed-in user whose role has no home gets the message; the other reasons sign out
    // without one. The session is read before `logout` ends it.
    if (signedIn && !this.hasHome()) void this.commonService.tell(NO_HOME, { stays: true });
    this.commonService.logout();
  }

  /** The page is as far down as the account before had scrolled it. */
  private async startAtTop(): Promise<void> {
    await drawn(); // what is hidden does not scroll
    await this.content()?.scrollToTop();
  }

  private setUp(account: string): void {
    // Cleared before anything is loaded, or the figures of the account before would show under the
    // new one.
    for (const part of [this.menu, this.details, this.wallet, this.vehicles, this.tickets, this.customers])
      part.clear();
    // Still the account before at this point; it is empty on the first set-up, when there is
    // nothing to scroll back.
    if (this.account()) void this.startAtTop();
    this.account.set(account);
    // Must be set before `countsCustomers` is asked below, which reads it.
    this.type.set(sessionStore.get('customerType'));
    this.lastMenu.set(sessionStore.getJson('menuList'));
    this.lastDetails.set(sessionStore.getJson('userDetails'));
    // None of the loads is awaited: they run side by side, and a slow one holds up no other.
    void this.getAllMenu();
    void this.checkBal();
    void this.getUserDetails();
    void this.vehicles.load();
    void this.tickets.load();
    if (this.countsCustomers()) void this.customers.load();
    pinHistory();
    void this.updateCheck.checkUpdate();
  }
}
