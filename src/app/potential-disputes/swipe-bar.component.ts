/*
 * Offers a button that runs the caller's action after a full swipe or a plain tap, and tells the
 * action which of the two it was. A gesture passes through start, move and end, which share its
 * starting point, its length and whether it has become a swipe; the click that follows arrives in
 * tap. Both ways meet in run, which admits one action at a time.
 */
import { Component, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronForward } from 'ionicons/icons';

/** How much of the way counts as a full swipe. */
const FULL = 0.8;
/** Fingers tremble: less than this, in pixels, is a tap. */
const TAP = 8;

/** A swipe to the end of the bar does what cannot be taken back. Whoever cannot swipe taps, and can be asked first. */
@Component({
  selector: 'app-swipe-bar',
  imports: [IonIcon],
  styles: `
    button {
      position: relative;
      display: flex;
      align-items: center;
      width: 100%;
      min-height: 56px;
      padding: 4px;
      border: 0;
      border-radius: 28px;
      background: var(--accent);
      color: #fff;
      font: var(--t-strong);
      touch-action: pan-y;
      user-select: none;
    }
    button:disabled {
      background: #dde4ee;
      color: var(--ink-soft);
    }
    span {
      flex: 1 1 auto;
      padding-inline: 12px;
    }
    /* As wide as the knob, so that the words stand in the middle; in a narrow bar they take its place. */
    button::after {
      content: '';
      flex: 0 9999 48px;
    }
    ion-icon {
      flex: none;
      width: 24px;
      height: 24px;
      padding: 12px;
      border-radius: 50%;
      background: var(--paper);
      color: var(--accent);
    }
  `,
  template: `
    <button
      #bar
      type="button"
      [disabled]="busy()"
      (pointerdown)="start($event, bar)"
      (pointermove)="move($event)"
      (pointerup)="end()"
      (pointercancel)="moved.set(0)"
      (click)="tap()"
    >
      <ion-icon name="chevron-forward" aria-hidden="true" [style.translate]="moved() + 'px'" />
      <span>Swipe to Raise Dispute</span>
    </button>
  `,
})
export class SwipeBarComponent {
  readonly action = input.required<(swiped: boolean) => Promise<unknown>>();
  protected readonly moved = signal(0);
  protected readonly busy = signal(false);
  private from?: number;
  private way = 0;
  private swiping = false;

  constructor() {
    addIcons({ chevronForward });
  }

  protected start({ pointerId, clientX }: PointerEvent, bar: HTMLElement): void {
    // With the pointer captured, moves and the release still reach the bar when the finger slides
    // off it.
    bar.setPointerCapture(pointerId);
    this.from = clientX;
    // The knob takes 48 pixels and the padding 4 on either side, together 56. A bar 356 pixels
    // wide leaves a way of 300, and 240 of them make a full swipe.
    this.way = bar.clientWidth - 56;
    this.swiping = false;
  }

  protected move({ clientX }: PointerEvent): void {
    if (this.from === undefined) return;
    this.moved.set(Math.min(Math.max(clientX - this.from, 0), this.way));
    // Once true it stays true for the gesture, so dragging out and back again is not taken for a
    // tap.
    this.swiping ||= this.moved() > TAP;
  }

  protected end(): void {
    // Has to be worked out before the two lines below reset what it depends on.
    const full = this.from !== undefined && this.moved() >= this.way * FULL;
    this.from = undefined;
    this.moved.set(0);
    if (full) void this.run(true);
  }

  /** The browser reports a click after a swipe too. */
  protected tap(): void {
    if (!this.swiping) void this.run(false);
    // A click from the keyboard comes without a pointerdown, so the mark of an earlier swipe must
    // be gone by then.
    this.swiping = false;
  }

  private async run(swiped: boolean): Promise<void> {
    // The disabled button follows only with the next rendering; this check also stops a second
    // call that comes before it.
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await this.action()(swiped);
    } finally {
      // Also reached when the action fails, so the bar can be used again.
      this.busy.set(false);
    }
  }
}
