import { Pipe, type PipeTransform } from '@angular/core';

/** The letters of an avatar: the first ones of the first two words. */
@Pipe({ name: 'getInitials' })
export class GetInitialsPipe implements PipeTransform {
  transform(name: string | null | undefined): string | undefined {
    const [first = '', second = ''] = name?.split(' ') ?? [];
    return name ? (first.charAt(0) + second.charAt(0)).toUpperCase() : undefined;
  }
}
