import { computed, inject, Service } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { withData } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { keepTopics } from '../../services/core/helpdesk/helpdesk-topics';
import { keepTable } from '../../services/core/request/kept-tables';
import { onSessionEnd } from '../../services/core/session/session';
import { sessionStore } from '../../services/core/session/session-store';
import type { HelpdeskTopicEntry } from '../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../services/service-request.service';

/** Topics of this category are reasons for a dispute; all others are for tickets. */
export const DISPUTE_REASONS = 'Fastag Dispute';

/** The helpdesk's topics by category, kept in the session too. For an injection context. */
export function helpdeskTopics() {
  const commonService = inject(CommonService);
  const requests = inject(ServiceRequestService);
  return fetched(async () => {
    const answer = withData(await commonService.request(requests.getAllServiceRequestCategories()));
    return answer.ok ? { ...answer, reply: keepTopics(answer.reply.data) } : { ...answer, reply: undefined };
  });
}

/** What the helpdesk can be asked about. Screens share it, so that only the first of them has to wait. */
@Service()
@Guarded('topic-catalogue')
export class TopicCatalogue {
  private readonly requests = inject(ServiceRequestService);
  private readonly catalogue = helpdeskTopics();

  readonly failed = this.catalogue.failed;
  readonly failure = this.catalogue.failure;
  readonly loading = this.catalogue.loading;
  /** Categories with the topics that can be chosen. */
  readonly groups = computed(() =>
    this.catalogue
      .value()
      ?.map(({ category_desc, subCate }) => ({
        category_desc,
        subCate: subCate.filter(({ status_id }) => Number(status_id) === 1),
      }))
      .filter(({ subCate }) => subCate.length),
  );
  /** All topics by their `topicId`, those of the past too. The session may have them from an earlier time. */
  readonly topics = computed((): Readonly<Record<string, HelpdeskTopicEntry | undefined>> | undefined => {
    this.catalogue.value();
    return sessionStore.getJson('IdBasedCat');
  });

  constructor() {
    onSessionEnd(this.catalogue.clear);
  }

  load(): Promise<void> {
    void keepTable('ticketDocTypeList', this.requests.getDocList());
    return this.catalogue.load();
  }
}
