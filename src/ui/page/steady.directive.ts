import { Directive, effect, ElementRef, inject, input } from '@angular/core';

/**
 * While true, the element stays as high as it is, so that nothing moves below it: what comes late scrolls in it. Where it ends
 * below what is seen of the page, it takes the height that it needs.
 */
@Directive({ selector: '[appSteady]' })
export class SteadyDirective {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly appSteady = input.required<boolean>();

  constructor() {
    effect((ended) => {
      if (!this.appSteady()) return;
      let before = 0; // the height that was drawn last
      const resized = new ResizeObserver(() => {
        const { top, height } = this.host.getBoundingClientRect();
        const foot = this.host.closest('ion-content')!.getBoundingClientRect().bottom;
        if (!before || top + before >= foot) return void (before = height);
        resized.disconnect();
        Object.assign(this.host.style, { height: `${before}px`, overflowY: 'auto' });
      });
      resized.observe(this.host);
      ended(() => {
        resized.disconnect();
        Object.assign(this.host.style, { height: '', overflowY: '' });
      });
    });
  }
}
