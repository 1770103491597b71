import { inject } from '@angular/core';
import { CommonService } from '../../../services/common.service';
import type { VehicleDocument } from '../../../services/customer-vehicle';
import type { UploadedDocument } from '../../../services/records/onboarding.records';
import { onboardingService } from '../../../services/onboarding.service';

/** Sends one of a vehicle's documents: gives where it is kept, or what went wrong. For an injection context. */
export function documentSender() {
  const commonService = inject(CommonService);
  const service = inject(onboardingService);
  return async (file: File, kind: VehicleDocument): Promise<UploadedDocument | string> =>
    commonService.upload(service.addDocument(file, kind.type));
}
