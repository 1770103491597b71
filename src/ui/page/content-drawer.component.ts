/*
 * Moves a fixed panel between two resting places by a vertical swipe on its header. `state` holds
 * the place of rest and `pulled` the finger's offset from it; the host bindings turn both into
 * classes and CSS variables, from which the transform is calculated. While `pulled` is defined the
 * transition is off, so the panel sticks to the finger; once it is undefined again, the panel
 * glides to its place.
 */
import { afterNextRender, Component, DestroyRef, ElementRef, inject, input, signal, viewChild } from '@angular/core';
import { GestureController } from '@ionic/angular/gesture-controller';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronUp } from 'ionicons/icons';

/** Content below the foot of the window, which the user pulls up over the whole of it. */
@Component({
  selector: 'app-content-drawer',
  imports: [IonIcon],
  host: {
    '[class.up]': "state() === 'top'",
    '[class.held]': 'pulled() !== undefined',
    '[style.--handle]': "handleHeight() + 'px'",
    '[style.--pulled]': "(pulled() ?? 0) + 'px'",
  },
  styles: `
    :host {
      position: fixed;
      z-index: 9999;
      inset: 100% 0 auto;
      height: 100%;
      overflow: auto;
      border-radius: 8px 8px 0 0;
      background: var(--paper);
      box-shadow: 0 -6px 24px rgb(9 20 45 / 0.22);
      transform: translateY(calc(var(--pulled) - var(--handle)));
      transition: transform 0.3s ease-out;
    }
    :host(.up) {
      transform: translateY(calc(var(--pulled) - 100%));
    }
    :host(.held) {
      transition: none;
    }
    header {
      display: grid;
      place-items: center;
      height: 88px;
      font-size: 24px;
      touch-action: none;
    }
    :host(.up) ion-icon {
      rotate: 180deg;
    }
  `,
  template: `
    <header id="header" #header><ion-icon name="chevron-up" aria-hidden="true" /></header>
    <ng-content />
  `,
})
export class ContentDrawerComponent {
  private readonly header = viewChild.required<ElementRef<HTMLElement>>('header');
  /** How much of the drawer shows while it is down, in pixels. */
  readonly handleHeight = input(138);
  readonly state = signal<'bottom' | 'top'>('bottom');
  /** How far the finger has moved it, in pixels downwards. */
  protected readonly pulled = signal<number | undefined>(undefined);

  constructor() {
    addIcons({ chevronUp });
    const gestures = inject(GestureController);
    const life = inject(DestroyRef);
    // The header exists only after rendering. `inject` is called before, as this callback runs
    // outside the injection context.
    afterNextRender(() => {
      const swipe = gestures.create({
        el: this.header().nativeElement,
        gestureName: 'slide-drawer-swipe',
        direction: 'y',
        // Zero, not undefined, so that `held` applies from the first touch.
        onStart: () => this.pulled.set(0),
        // While down, the drawer cannot be pushed lower: 100 becomes 0, -40 stays -40.
        onMove: ({ deltaY }) => this.pulled.set(this.state() === 'top' ? deltaY : Math.min(deltaY, 0)),
        onEnd: ({ deltaY }) => this.settle(deltaY),
      });
      swipe.enable();
      // Releases the gesture's listeners together with the component.
      life.onDestroy(() => swipe.destroy());
    });
  }

  /** A short pull changes nothing. */
  private settle(deltaY: number): void {
    const enough = innerHeight / 20;
    // In a window of 800 pixels `enough` is 40. A lowered drawer rises below -40, so -41 lifts it;
    // a raised one stays up below 40, so 39 keeps it and 40 lets it down.
    this.state.set(deltaY < (this.state() === 'top' ? enough : -enough) ? 'top' : 'bottom');
    this.pulled.set(undefined);
  }
}
