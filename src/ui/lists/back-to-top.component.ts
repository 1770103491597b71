/*
 * Shows a round button once the surrounding `ion-content` is scrolled far enough, and scrolls back
 * up on a tap. Scroll events set one signal and the template draws the button from it; the tap
 * does not hide the button itself, the events of the scroll that follows do.
 */
import { Component, ElementRef, inject, input, type OnInit, signal } from '@angular/core';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronUp } from 'ionicons/icons';
import { Guarded } from '../../services/core/faults';

/** Leads from deep inside a long page back to its top. Stands directly in `ion-content`. */
@Component({
  selector: 'app-back-to-top',
  imports: [IonFab, IonFabButton, IonIcon],
  host: { slot: 'fixed' },
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @if (backToTop()) {
      <ion-fab slot="fixed" vertical="bottom" horizontal="end" [style.bottom.px]="raised() ? 88 : null">
        <ion-fab-button aria-label="Back to top" (click)="gotToTop()">
          <ion-icon name="chevron-up" aria-hidden="true" />
        </ion-fab-button>
      </ion-fab>
    }
  `,
})
@Guarded('back-to-top.component')
export class BackToTopComponent implements OnInit {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** How far down, in pixels, the button appears. */
  readonly past = input(100);
  /** Another round button lies below. */
  readonly raised = input(false);
  /** The user is that deep inside the page. */
  readonly backToTop = signal(false);

  constructor() {
    addIcons({ chevronUp });
  }

  /**
   * Outside an `ion-content` there is nothing to listen to, and the button never appears.
   */
  ngOnInit(): void {
    const content = this.content();
    if (!content) return;
    // Ionic sends `ionScroll` only where this is switched on.
    content.scrollEvents = true;
    content.addEventListener('ionScroll', (event) =>
      this.getScrollPos((event as CustomEvent<{ scrollTop: number }>).detail.scrollTop),
    );
  }

  protected getScrollPos(scrolled: number): void {
    // The limit itself does not count: with 100, the button is hidden at 100 and there at 101.
    // `past` is read at each event, so a changed limit holds from the next scroll on.
    this.backToTop.set(scrolled > this.past());
  }

  protected async gotToTop(): Promise<void> {
    // Asked at each tap, so a changed system setting is respected at once: a jump for those who
    // want less motion, otherwise a second of scrolling.
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    await this.content()?.scrollToTop(calm ? 0 : 1000);
  }

  private content(): HTMLIonContentElement | null {
    return this.host.closest('ion-content');
  }
}
