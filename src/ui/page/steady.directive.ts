import { computed, Directive, ElementRef, inject, input, untracked } from '@angular/core';

/** Once true, it keeps the element as high as it is then: what comes later scrolls in it, and what lies below stays. */
@Directive({
  selector: '[appSteady]',
  host: { '[style.height.px]': 'height()', '[style.overflow-y]': 'height() && "auto"' },
})
export class SteadyDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly appSteady = input.required<boolean>();
  protected readonly height = computed(() => (this.appSteady() ? untracked(() => this.host.offsetHeight) : 0) || null);
}
