import { NgTemplateOutlet } from '@angular/common';
import { booleanAttribute, Component, computed, input, model, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { documentTextOutline, downloadOutline, optionsOutline } from 'ionicons/icons';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page/page-life';
import { ActionDirective } from '../page/action.directive';
import { ChipsComponent } from '../lists/chips.component';
import { chosenRow } from '../lists/chosen-row';
import { PageHeaderComponent } from '../page/page-header.component';
import { PairsComponent } from '../page/pairs.component';
import { RefresherComponent } from '../lists/refresher.component';
import { SegmentsComponent } from '../page/segments.component';
import { TransactionListComponent } from '../money/transaction-list.component';
import { TrayComponent } from '../page/tray.component';
import { FilterFormComponent } from './filter-form.component';
import type { AccountLine, AccountList } from './account-list';

/** The whole page of a ledger: lists with their filters, files and details. Panels and trays of the page's own go between the tags. */
@Component({
  selector: 'app-ledger',
  imports: [
    ActionDirective,
    ChipsComponent,
    FilterFormComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonIcon,
    NgTemplateOutlet,
    PageHeaderComponent,
    PairsComponent,
    RefresherComponent,
    SegmentsComponent,
    TransactionListComponent,
    TrayComponent,
  ],
  templateUrl: './ledger.component.html',
  styleUrl: './ledger.component.scss',
})
@Guarded('ledger.component')
export class LedgerComponent {
  /** One, or several behind tabs. */
  readonly lists = input.required<readonly AccountList[]>();
  /** Where a list may come late: how many there can be. */
  readonly places = input(0);
  /** Once the rows are scrolled, the list's own heading stands in its place. */
  readonly heading = input.required<string>();
  readonly back = input.required<string>();
  /** Nothing goes between the tags: wide windows have no second column for it. */
  readonly alone = input(false, { transform: booleanAttribute });
  readonly tray = model<string>('');
  /** The user asks for everything anew; the list is on its way already. */
  readonly refreshed = output();

  /** The heading of the list that was chosen. */
  private readonly tab = signal('');
  protected readonly current = computed(
    () => this.lists().find(({ heading }) => heading === this.tab()) ?? this.lists()[0],
  );
  protected readonly headings = computed(() => this.lists().map(({ heading }) => heading));
  protected readonly chosen = chosenRow<AccountLine>(
    () => this.current().list.rows(),
    ({ id }) => id,
  );
  protected readonly backToTop = signal(false);

  protected readonly doRefresh = (): Promise<void> => {
    this.tray.set('');
    this.refreshed.emit();
    return this.current().refresh();
  };

  constructor() {
    addIcons({ documentTextOutline, downloadOutline, optionsOutline });
    onEnter(() => this.tray.set(''));
  }

  protected getScrollPos(scrolled: number): void {
    this.backToTop.set(scrolled > 30);
  }

  protected goToTab(heading: string): void {
    this.tab.set(heading);
    this.tray.set('');
  }

  protected openFilter(): void {
    this.current().openFilter();
    this.tray.set('filter');
  }

  protected getDetails(line: AccountLine): void {
    this.chosen.set(line);
    this.tray.set('details');
  }
}
