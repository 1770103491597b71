import { Service } from '@angular/core';
import { ApiService, query } from './api.service';
import { CONSTANTS } from './constants';
import { Guarded } from './core/faults';
import type { SuccessReply } from './records/replies';

export interface NotificationItem {
  /** The two characters "\n" stand between its lines. */
  body: string | null;
  /** Date and time of day, one blank between them. */
  dateTime: string | null;
}

@Service()
@Guarded('fcm.services')
export class FcmService extends ApiService {
  /** Ten at a time; a shorter page is the last. */
  getNotification(pageNo: number) {
    return this.get<SuccessReply<NotificationItem[]>>(CONSTANTS.NOTIFICATION + query({ page: pageNo, size: 10 }));
  }
}
