/*
 * Shows the fines of the vehicle whose number was handed over, pending and disposed ones under a
 * tab each. One request brings both kinds; they are joined into one list whose entries carry their
 * tab, so a change of tab filters and asks nothing. The reply's data are kept beside that list,
 * because the entries alone cannot tell an empty tab from one that did not come. Entering the page
 * starts the list anew, or leads back where no vehicle number was received.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { addIcons } from 'ionicons';
import { documentTextOutline, downloadOutline, eyeOutline } from 'ionicons/icons';
import { map } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { received } from '../../services/core/page/hand-off';
import { onEnter } from '../../services/core/page/page-life';
import type { ChallanRecord, Challans } from '../../services/records/tolls-and-challans.records';
import { onboardingService } from '../../services/onboarding.service';
import { EntryCardComponent } from '../../ui/lists/entry-card.component';
import { ListFrameComponent } from '../../ui/lists/list-frame.component';
import { narrowed } from '../../ui/lists/narrowed';
import { pagedList } from '../../ui/lists/paged-list';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { sliced } from '../../ui/lists/sliced';
import { ActionDirective } from '../../ui/page/action.directive';
import { EmptyComponent } from '../../ui/page/empty.component';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { type Pair, PairsComponent } from '../../ui/page/pairs.component';
import { TrayComponent } from '../../ui/page/tray.component';
import { wayBack } from '../../ui/page/way-back';
import { challanDetails, challanSummary } from './challan-texts';
import { SegmentsComponent } from '../../ui/page/segments.component';

/**
 * These are also the beginnings of the reply's member names: `none` adds "_data" to the chosen
 * tab, so "Pending" reads `Pending_data`. Renaming a tab here would break that lookup.
 */
const TABS = ['Pending', 'Disposed'] as const;
type Tab = (typeof TABS)[number];

interface Challan {
  tab: Tab;
  record: ChallanRecord;
  summary: Pair[];
}

/**
 * A null record stays in the list as null instead of being dropped; the page's test expects a
 * reply with such a record to be shown as a failure. A missing list gives no entries.
 */
const listed = (tab: Tab, records: readonly (ChallanRecord | null)[] | null | undefined): (Challan | null)[] =>
  (records ?? []).map((record) => record && { tab, record, summary: challanSummary(record) });

/** The traffic fines of one vehicle. */
@Component({
  selector: 'app-ulip-challan-list',
  imports: [
    ActionDirective,
    EmptyComponent,
    EntryCardComponent,
    IonContent,
    SegmentsComponent,
    ListFrameComponent,
    PadKeyComponent,
    PageHeaderComponent,
    PairsComponent,
    RefresherComponent,
    TrayComponent,
  ],
  templateUrl: './ulip-challan-list.page.html',
  styleUrl: './ulip-challan-list.page.scss',
})
@Guarded('ulip-challan-list.page')
export class UlipsChallanListPage {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);

  protected readonly back = wayBack('/ulip-challan-vehicle-list');
  protected readonly vehNo = received<string>();
  private readonly found = signal<Challans | null | undefined>(undefined);
  protected readonly challans = pagedList({
    // Success without data becomes a failure, and so does a responseStatus of "ERROR", whatever
    // the reply says of its success. Other replies pass unchanged.
    ask: () =>
      this.onboardingService.eChallanList(this.vehNo()!).pipe(
        // The reply says "success" also when the register could not be asked, or gave nothing: then no fine is known of.
        map((reply) =>
          (reply.success && !reply.data) || reply.data?.responseStatus === 'ERROR'
            ? { success: false, data: null, message: 'Please check after sometime.' }
            : reply,
        ),
      ),
    rows: ({ data }) => [...listed('Pending', data?.Pending_data), ...listed('Disposed', data?.Disposed_data)],
    // Keeps the two lists apart as they came, for `none` to look at the length of the chosen one.
    came: ({ data }) => this.found.set(data),
    // One reply holds all the fines, so no further page is asked for.
    last: () => true,
    waiting: 'Initiating challan check for your vehicle.',
  });
  private readonly content = viewChild.required(IonContent);
  protected readonly tabs = TABS;
  protected readonly tab = signal<Tab>('Pending');
  protected readonly filteredItems = sliced(
    narrowed(this.challans, ({ tab }) => tab === this.tab()),
    this.tab,
  );
  /** Only an empty list says that there are no fines: one that did not come says nothing. */
  protected readonly none = computed(
    () => !!this.challans.rows() && !this.challans.failed() && this.found()?.[`${this.tab()}_data`]?.length === 0,
  );

  protected readonly tray = signal<'' | 'details'>('');
  /**
   * A change of tab closes the tray but leaves this as it is; the next fine that is opened
   * replaces it.
   */
  protected readonly selectedChallan = signal<ChallanRecord | undefined>(undefined);
  /**
   * The vehicle number handed over stands in where the record has none of its own.
   */
  protected readonly details = computed(() => {
    const challan = this.selectedChallan();
    return challan ? challanDetails(challan, this.vehNo()!) : [];
  });

  constructor() {
    addIcons({ documentTextOutline, downloadOutline, eyeOutline });
    onEnter(() => (this.vehNo() ? this.challans.restart() : this.back()));
  }

  /**
   * The scroll position belongs to the list that is being left, so the other one starts at its
   * top.
   */
  protected goToTab(tab: Tab): void {
    this.tab.set(tab);
    this.tray.set('');
    void this.content().scrollToTop();
  }

  protected openDetails(challan: ChallanRecord): void {
    this.selectedChallan.set(challan);
    this.tray.set('details');
  }

  protected async downloadChallan(challan: ChallanRecord): Promise<void> {
    // The number handed over replaces the record's own, even where it has one; the other members
    // go back as the register gave them. Without a reply nothing is downloaded.
    const asked = this.onboardingService.downloadEChallan({ ...challan, vehicle_no: this.vehNo() });
    const reply = await this.commonService.attempt(asked);
    if (reply) await this.commonService.downloadPDF(reply, 'eChallan');
  }
}
