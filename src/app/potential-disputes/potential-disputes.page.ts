/*
 * Holds two tabs, one to raise and follow disputes and one for double debits, and decides at each
 * entry which of them opens. A marker kept in CommonService links two visits: selectedCat sets it
 * before leaving for the ticket form, and enter reads and empties it. Unless something replaces
 * the marker in between, the next entry therefore opens the double debits. Going back is handled
 * in one place, which first closes an open part of the dispute tab and only then leaves the page.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { alertCircleOutline, listOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import type { HelpdeskTopic } from '../../services/records/helpdesk.records';
import { MyEvent } from '../../services/myevent.services';
import { disputeFilter, DisputeStatusComponent } from '../../ui/helpdesk/dispute-status.component';
import { TopicCatalogue } from '../../ui/helpdesk/topic-catalogue';
import { TopicListComponent } from '../../ui/helpdesk/topic-list.component';
import { PadKeyComponent } from '../../ui/page/pad-key.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { DoubleDebitsComponent } from './double-debits.component';
import { SegmentsComponent } from '../../ui/page/segments.component';

/** Disputes that the user raises, follows, or is offered because a toll seems to have been debited twice. */
@Component({
  selector: 'app-potential-disputes',
  imports: [
    DisputeStatusComponent,
    DoubleDebitsComponent,
    IonContent,
    SegmentsComponent,
    PadKeyComponent,
    PageHeaderComponent,
    RefresherComponent,
    TopicListComponent,
  ],
  templateUrl: './potential-disputes.page.html',
  styles: `
    .pad {
      --share: 50%;
    }
  `,
})
@Guarded('potential-disputes.page')
export class PotentialDisputesPage {
  private readonly router = inject(Router);
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly myEvent = inject(MyEvent);
  /**
   * Undefined while the double debits are not rendered, so every use has to allow for that.
   */
  private readonly doubleDebits = viewChild(DoubleDebitsComponent);
  private readonly catalogue = inject(TopicCatalogue);

  protected readonly tabs = [
    { name: 'dispute', label: 'Dispute' },
    { name: 'poD', label: 'Potential Dispute' },
  ] as const;
  protected readonly tab = signal<'poD' | 'dispute'>('dispute');
  /** What the tab "Dispute" shows. */
  protected readonly part = signal<'tiles' | 'raiseDis' | 'disList'>('tiles');
  /** Kept while the user looks at another part of the page. */
  protected readonly filter = disputeFilter();

  constructor() {
    addIcons({ alertCircleOutline, listOutline });
    onHardwareBack(() => this.back());
    onEnter((from) => this.enter(from));
  }

  protected gotoListing(tab: 'poD' | 'dispute'): void {
    this.tab.set(tab);
  }

  /**
   * Topic and marker are stored before the navigation starts, so both are in place when the next
   * page is built.
   */
  protected selectedCat(topic: HelpdeskTopic): void {
    this.myEvent.selectedCate = topic;
    this.commonService.dataSent('fromDispute');
    void this.router.navigateByUrl('/tabs/ticket/add-ticket');
  }

  /**
   * From 'raiseDis' or 'disList' the first call returns to the tiles and the second goes home. On
   * the tab 'poD' one call goes home, whatever part the other tab was showing.
   */
  protected readonly back = (): void => {
    if (this.tab() === 'dispute' && this.part() !== 'tiles') this.part.set('tiles');
    else void this.nav.navigateBack('/tabs/home');
  };

  /** The browser's own button leads back from a debit, too, and from a dispute's documents. */
  private enter(from = ''): void {
    // Coming back from the documents leaves tab, part and filter as they were, and the marker
    // unread.
    if (from === '/document-list') return;
    const isBack = from.startsWith('/tabs/potential-dispute/details/');
    const fromDispute = isBack || this.commonService.dataReceive() === 'fromDispute';
    // Emptied even where the address alone has settled the matter and the marker was not read;
    // otherwise it would steer a later entry.
    this.commonService.dataSent('');
    this.part.set('tiles');
    this.filter.clear();
    this.tab.set(fromDispute ? 'poD' : 'dispute');
    // If the tab is only now being switched to, there is no component to call yet, and its
    // constructor loads the list itself. The call matters when it is already there with an older
    // list.
    if (fromDispute) void this.doubleDebits()?.getPoDList();
    void this.catalogue.load();
  }
}
