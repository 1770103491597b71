import { type Answer, OFFLINE } from '../request/answer';
import type { UploadedDocument } from '../../records/onboarding.records';
import type { SuccessReply } from '../../records/replies';
import { SETTINGS } from '../../settings';

/** Where a document that was sent is kept, or what went wrong: without its id it is as good as lost. */
export function uploaded(answer: Answer<SuccessReply<UploadedDocument | null>>): UploadedDocument | string {
  if (!answer.ok) return answer.text || OFFLINE;
  return answer.reply.data?.docId ? answer.reply.data : SETTINGS.NO_WORDS_MSG;
}
