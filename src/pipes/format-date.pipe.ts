/*
 * Lets templates show a date value in a named form through dateText, which gives undefined for
 * unreadable text such as 'soon'.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import { type DateForm, dateText } from '../services/core/text/date-text';
import type { DateValue } from '../services/core/text/dates';

/** For templates; code calls `dateText`. */
@Pipe({ name: 'formatDate' })
export class FormatDatePipe implements PipeTransform {
  transform(value: DateValue | null | undefined, form: DateForm): string | undefined {
    return dateText(value, form);
  }
}
