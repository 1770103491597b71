import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';

/**
 * Goes to the first marked field, or one of the `others`: below the fold a button that does not go on would seem dead. For a
 * page's constructor.
 */
export function problemFinder(others = ''): () => void {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  const show = async (): Promise<void> => {
    const marked = host.querySelector(`.ion-invalid, [role=alert]${others && `, ${others}`}`);
    marked?.scrollIntoView({ block: 'center', behavior: 'smooth' });
    // The message of a picker or a document names the button that it belongs to by its id.
    const field = marked?.id ? host.querySelector(`[aria-describedby="${marked.id}"]`) : marked;
    const native = await (field as HTMLIonInputElement | null)?.getInputElement?.(); // it may have come in only now
    (native ?? (field as HTMLElement | null))?.focus({ preventScroll: true });
  };
  return () => void afterNextRender(() => void show(), { injector });
}
