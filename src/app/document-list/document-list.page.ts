/*
 * Lists the documents of one ticket, dispute or vehicle, and can save a vehicle's challan to the
 * device. The data handed over with the route tells the kind of record and its id: `read` picks
 * the request by that kind and brings each reply into one common shape, from which the rows and a
 * dispute's title come. The constructor starts the first load, and a refresh repeats it. The
 * challan takes two requests in a row, the second made with the answer of the first.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { documentOutline, downloadOutline } from 'ionicons/icons';
import { CommonService } from '../../services/common.service';
import type { Answer } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { wholeFile } from '../../services/core/files/files';
import { routeData } from '../../services/core/page/hand-off';
import type { Id } from '../../services/records/records';
import { ServiceRequestService } from '../../services/service-request.service';
import { VehicleService } from '../../services/vehicle.service';
import { ActionDirective } from '../../ui/page/action.directive';
import { EmptyComponent } from '../../ui/page/empty.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { wayBack } from '../../ui/page/way-back';
import { RefresherComponent } from '../../ui/lists/refresher.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';

/** Whose documents are shown. */
interface DocumentListHandoff {
  id: Id;
  op: 'tickets' | 'dispute' | 'vehicles' | 'fleet-manager';
  /** Only vehicles with a tag have a challan. */
  tagId?: unknown;
}

/**
 * One row, whichever request it came from. Tickets fill the size and no file name; disputes and
 * vehicles fill the file name and no size.
 */
interface AttachmentListEntry {
  heading: string;
  /** Without its folders; "NA" while the document is missing. */
  fileName?: string;
  size?: number;
}

interface Documents {
  title?: string;
  entries: AttachmentListEntry[];
}

/**
 * The keys are the values of `op`. A new kind without an entry here would lead back to the
 * vehicles.
 */
const BACK = {
  tickets: '/tabs/ticket/helpdesk-list',
  dispute: '/tabs/ticket/dispute-list',
  'fleet-manager': '/tabs/fleet-manager-vehicle',
  vehicles: '/tabs/vehicle',
};

/** The documents that a ticket, a dispute or a vehicle has. */
@Component({
  selector: 'app-document-list',
  imports: [
    ActionDirective,
    EmptyComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    PageHeaderComponent,
    RefresherComponent,
    SkeletonRowsComponent,
  ],
  templateUrl: './document-list.page.html',
  styleUrl: './document-list.page.scss',
})
@Guarded('document-list.page')
export class DocumentListPage {
  private readonly commonService = inject(CommonService);
  private readonly requests = inject(ServiceRequestService);
  private readonly vehicleService = inject(VehicleService);
  private readonly asked = routeData<DocumentListHandoff>();

  protected readonly documents = fetched(() => this.read());
  /**
   * A dispute is titled by its reply, so "NA" stands there while none has brought a title. The
   * others show the id from the hand-off and need no reply for it.
   */
  protected readonly title = computed(() =>
    this.asked.op === 'dispute' ? (this.documents.value()?.title ?? 'NA') : String(this.asked.id ?? ''),
  );
  /**
   * The first fallback covers a missing `op`, the second one that has no entry in `BACK`.
   */
  protected readonly back = wayBack(BACK[this.asked.op ?? 'vehicles'] ?? BACK.vehicles);
  protected readonly tagged = this.asked.op === 'vehicles' && !!this.asked.tagId;

  constructor() {
    addIcons({ documentOutline, downloadOutline });
    void this.documents.load();
  }

  protected readonly doRefresh = (): Promise<void> => this.documents.load();

  /** The backend makes the challan first, then hands it out. */
  protected readonly downloadChallan = async (): Promise<void> => {
    // Either step may come back empty, and then the method ends before anything is saved.
    const made = await this.commonService.attempt(this.vehicleService.generatePdf({ vrn: String(this.asked.id) }));
    if (!made) return;
    const content = await this.commonService.attempt(wholeFile(this.vehicleService.downloadPdf(made)));
    if (!content) return;
    const { type: mime } = content;
    await this.commonService.saveFile({ name: made.data, content, mime, directory: 'Documents' });
  };

  private async read(): Promise<Answer<Documents>> {
    const { id = '', op } = this.asked;
    // Called without its service below, so `request` must not need `this` from the call.
    const { request } = this.commonService;
    switch (op) {
      case 'tickets':
        return converted(await request(this.requests.viewTicketById(id)), ({ attachments = [] }) => ({
          entries: attachments.map(({ name, size }) => ({ heading: name, size })),
        }));
      case 'dispute':
        // A null message becomes undefined, which lets the title fall back to "NA"; null data
        // gives an empty list.
        return converted(await request(this.requests.disputeAttachment(id)), ({ humanMessage, data }) => ({
          title: humanMessage ?? undefined,
          entries: (data ?? []).map((row) => entry(row.doc_type, row.file_name)),
        }));
      case 'vehicles':
        // This reply is an object from type to path: { BACKPIC: 'x/b.jpg' } gives one row with the
        // heading SIDEPIC and the file name b.jpg.
        return converted(await request(this.vehicleService.attachment(String(id))), ({ data }) => ({
          entries: Object.entries(data ?? {}).map(([type, path]) => entry(type, path)),
        }));
      default:
        // Without a known kind nothing is asked for, and the page has an empty list instead of a
        // failure.
        return { ok: true, reply: { entries: [] } };
    }
  }
}

/**
 * A failed answer keeps all it says about the failure; only its reply is dropped, as that has the
 * type of the request and not of the page.
 */
const converted = <T>(answer: Answer<T>, documents: (reply: T) => Documents): Answer<Documents> =>
  answer.ok ? { ok: true, reply: documents(answer.reply) } : { ...answer, reply: undefined };

/**
 * 'docs/7/rc.pdf' has its last slash at 6, so the name starts at 7: 'rc.pdf'. Without a slash the
 * search gives -1, and the slice from 0 keeps the whole path.
 */
const entry = (type: string, path: string | null): AttachmentListEntry => ({
  heading: type === 'BACKPIC' ? 'SIDEPIC' : type,
  fileName: path ? path.slice(path.lastIndexOf('/') + 1) : 'NA',
});
