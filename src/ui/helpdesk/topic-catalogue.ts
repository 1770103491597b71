import { computed, inject, Service, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { keepTopics } from '../../services/core/helpdesk/helpdesk-topics';
import { keepTable } from '../../services/core/request/kept-tables';
import { onSessionEnd } from '../../services/core/session/session';
import { sessionStore } from '../../services/core/session/session-store';
import type { HelpdeskTopicEntry, HelpdeskTopicGroup } from '../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../services/service-request.service';

/** Topics of this category are reasons for a dispute; all others are for tickets. */
export const DISPUTE_REASONS = 'Fastag Dispute';

/** What the helpdesk can be asked about. Screens share it, so that only the first of them has to wait. */
@Service()
@Guarded('topic-catalogue')
export class TopicCatalogue {
  private readonly commonService = inject(CommonService);
  private readonly requests = inject(ServiceRequestService);
  private readonly catalogue = fetched(() =>
    this.commonService.request(this.requests.getAllServiceRequestCategories()).then(withData),
  );
  private readonly subCat = signal<HelpdeskTopicGroup[] | undefined>(undefined);

  readonly failed = this.catalogue.failed;
  readonly failure = this.catalogue.failure;
  readonly loading = this.catalogue.loading;
  /** Categories with the topics that can be chosen. */
  readonly groups = computed(() =>
    this.subCat()
      ?.map(({ category_desc, subCate }) => ({
        category_desc,
        subCate: subCate.filter(({ status_id }) => Number(status_id) === 1),
      }))
      .filter(({ subCate }) => subCate.length),
  );
  /** All topics by their `topicId`, those of the past too. */
  readonly topics = computed((): Readonly<Record<string, HelpdeskTopicEntry | undefined>> => {
    this.subCat();
    return sessionStore.getJson('IdBasedCat') ?? {};
  });

  constructor() {
    onSessionEnd(() => {
      this.catalogue.clear();
      this.subCat.set(undefined);
    });
  }

  async load(): Promise<void> {
    void keepTable('ticketDocTypeList', this.requests.getDocList());
    await this.catalogue.load();
    const reply = this.catalogue.value();
    if (reply && !this.failed()) this.subCat.set(keepTopics(reply.data));
  }
}
