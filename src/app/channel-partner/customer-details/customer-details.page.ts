/*
 * Loads one customer by the id handed over from the page before and shows the record in sections.
 * The reply passes through customerRecord, which turns it into label and value pairs and
 * documents, so the template holds no rules about fields. While there is no record, the panel
 * shows either placeholders or the failure with a retry. A press on a document hands its id to the
 * one tray at the foot of the page.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { received } from '../../../services/core/page/hand-off';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { onboardingService } from '../../../services/onboarding.service';
import type { Id } from '../../../services/records/records';
import { DocumentTrayComponent } from '../../../ui/documents/document-tray.component';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { PairsComponent } from '../../../ui/page/pairs.component';
import { customerRecord } from './customer-record';
import { KeptDocumentComponent } from './kept-document.component';

/** One customer as the backend holds it, to read. */
@Component({
  selector: 'app-customer-details',
  imports: [
    DocumentTrayComponent,
    FailedComponent,
    IonContent,
    KeptDocumentComponent,
    PageHeaderComponent,
    PairsComponent,
    SkeletonRowsComponent,
  ],
  styles: `
    h2 {
      margin-bottom: 12px;
    }
    app-pairs + app-kept-document {
      margin-top: var(--gap);
    }
  `,
  template: `
    <app-page-header heading="Customer Details" [back]="backFromCustomerDetails" />
    <ion-content>
      <div class="page">
        @if (record(); as record) {
          <section class="panel">
            <h2>Customer Basic Info</h2>
            <app-pairs none="" [pairs]="record.basic" />
            @for (document of record.identity; track document.label) {
              <app-kept-document [document]="document" (viewed)="tray.view($event)" />
            }
          </section>
          <section class="panel">
            <h2>Customer Accounts Details</h2>
            <app-pairs [pairs]="record.account" />
          </section>
          @if (record.papers; as papers) {
            <section class="panel">
              <h2>Documents</h2>
              @for (document of papers; track $index) {
                <app-kept-document [document]="document" (viewed)="tray.view($event)" />
              }
            </section>
          }
        } @else {
          <section class="panel">
            @if (details.loading()) {
              <app-skeleton-rows />
            } @else {
              <app-failed
                what="This customer could not be loaded"
                [text]="details.failure()"
                (retry)="details.load()"
              />
            }
          </section>
        }
      </div>
      <app-document-tray #tray [(open)]="docTray" />
    </ion-content>
  `,
})
@Guarded('customer-details.page')
export class CustomerDetailsPage {
  private readonly commonService = inject(CommonService);
  /**
   * Inside the initialiser the bare name is the imported token; the injected instance is reached
   * only through this.
   */
  private readonly onboardingService = inject(onboardingService);
  private readonly nav = inject(NavController);

  /**
   * Taken once, when the page is built; a retry asks for the same customer again.
   */
  private readonly customerId = received<Id>()();
  /**
   * Shared with the document tray in both directions; the empty string means closed.
   */
  protected readonly docTray = signal<'' | 'document'>('');
  /**
   * Only describes the request, which starts with load(). The assertion on the id rests on the
   * constructor, which calls load() only when there is an id.
   */
  protected readonly details = fetched(() =>
    this.commonService.request(this.onboardingService.getDetails(this.customerId!)),
  );
  /**
   * Stays undefined until a reply with data has arrived, and this is what sends the template to
   * its placeholder or failure branch. A change in the reply converts the record anew.
   */
  protected readonly record = computed(() => {
    const record = this.details.value()?.data;
    return record && customerRecord(record);
  });

  constructor() {
    // The function is declared below, but field initialisers have all run by now, so it can be
    // passed on and called here.
    onHardwareBack(this.backFromCustomerDetails);
    // Without an id there is nothing to ask for, so the page leaves at once. The test is against
    // undefined alone: an id of 0 would still be loaded.
    if (this.customerId === undefined) this.backFromCustomerDetails();
    else void this.details.load();
  }

  protected readonly backFromCustomerDetails = (): void => {
    void this.nav.navigateBack('/customer-info');
  };
}
