import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';

/** Brings the first marked field into view: below the fold a button that does not go on would seem dead. For a page's constructor. */
export function problemFinder(): () => void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  const show = (): void =>
    host.querySelector('.ion-invalid, [role=alert]')?.scrollIntoView({ block: 'center', behavior: 'smooth' });
  return () => void afterNextRender(show, { injector });
}
