import { inject } from '@angular/core';
import { CommonService } from '../../services/common.service';
import type { DocumentUpload } from '../../services/records/helpdesk.records';
import { ServiceRequestService } from '../../services/service-request.service';
import type { AttachmentChoice } from '../documents/attachment-form.component';
import { Modals } from '../page/modals';

/**
 * Takes one document for a ticket or a dispute and sends it; the user is told how that went. Gives the file's name when it
 * arrived. For a component's construction.
 */
export function documentAdder() {
  const commonService = inject(CommonService);
  const modals = inject(Modals);
  const requests = inject(ServiceRequestService);
  return async ({ id, isDisputeForm }: Pick<DocumentUpload, 'id' | 'isDisputeForm'>): Promise<string | undefined> => {
    const choice = await modals.open<AttachmentChoice>(
      () => import('../../models/helpdesk-attachment.component').then((file) => file.HelpdeskAttachmentComponent),
      'Helpdesk Attachment',
      { _isDisputeForm: isDisputeForm },
    );
    if (choice?.userOption !== 'confirm') return undefined;
    const { file, docKey } = choice;
    const asked = requests.uploadTiketDoc({ file, id, docKey, isDisputeForm });
    const sent = await commonService.change(asked);
    if (sent.state !== 'done') return undefined;
    await commonService.simpleAlert('Success', 'Document Uploaded Successfully');
    return file.name;
  };
}
