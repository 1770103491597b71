import { Pipe, type PipeTransform } from '@angular/core';
import { getTicketTags } from '../services/core/helpdesk/ticket-fields';

/** The caption of a helpdesk field, for its key. Any other text stays as it is. */
@Pipe({ name: 'formatLabel' })
export class FormatLabelPipe implements PipeTransform {
  transform(key: string): string {
    const fields = getTicketTags();
    return (Object.hasOwn(fields, key) && fields[key]?.label) || key;
  }
}
