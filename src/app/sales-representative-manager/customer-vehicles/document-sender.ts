import { inject } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import { OFFLINE } from '../../../services/core/answer';
import type { VehicleDocument } from '../../../services/customer-vehicle';
import type { UploadedDocument } from '../../../services/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';
import { SETTINGS } from '../../../services/settings';

/** Sends one of a vehicle's documents: gives where it is kept, or what went wrong. For an injection context. */
export function documentSender() {
  const commonService = inject(CommonService);
  const service = inject(onboardingService);
  return async (file: File, kind: VehicleDocument): Promise<UploadedDocument | string> => {
    const answer = await commonService.request(service.addDocument(file, kind.type), { loader: true });
    if (!answer.ok) return answer.text || OFFLINE;
    const kept = answer.reply.data as UploadedDocument | null;
    return kept?.docId ? kept : SETTINGS.NO_WORDS_MSG;
  };
}
