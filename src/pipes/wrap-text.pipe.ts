import { Pipe, type PipeTransform } from '@angular/core';

/** Shortens a long reference, so that it keeps to one line. */
@Pipe({ name: 'wrapText' })
export class WrapTextPipe implements PipeTransform {
  transform(text: string | null | undefined, longest: number): string | undefined {
    if (!text) return undefined;
    return text.length > longest ? `${text.slice(0, longest - 1)} ...` : text;
  }
}
