import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';

/** Goes to the first marked field: below the fold a button that does not go on would seem dead. For a page's constructor. */
export function problemFinder(): () => void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  const show = (): void => {
    const marked = host.querySelector('.ion-invalid, [role=alert]');
    marked?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    // The message of a picker or a document names the button that it belongs to by its id.
    const field = marked?.id ? host.querySelector(`[aria-describedby="${marked.id}"]`) : marked;
    (field?.querySelector<HTMLElement>('input, textarea') ?? (field as HTMLElement | null))?.focus({
      preventScroll: true,
    });
  };
  return () => void afterNextRender(show, { injector });
}
