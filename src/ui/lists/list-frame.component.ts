import { Component, effect, ElementRef, inject, input, viewChild } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { EmptyComponent } from '../page/empty.component';
import { FailedComponent } from '../page/failed.component';
import { TryAgainComponent } from '../page/try-again.component';
import { SkeletonRowsComponent } from './skeleton-rows.component';
import type { FramedList } from './sliced';

/** So many pixels before the end the next page is asked for; `.near` is as high. */
const AHEAD = 400;

/** What stands around the rows of a list: the first load, nothing there, a failure, and the next page as the end comes near. */
@Component({
  selector: 'app-list-frame',
  imports: [EmptyComponent, FailedComponent, IonSpinner, SkeletonRowsComponent, TryAgainComponent],
  styleUrl: './list-frame.component.scss',
  template: `
    @if (list().rows()?.length) {
      <ng-content />
      @if (list().failed()) {
        <app-try-again
          class="line"
          [class.over]="list().again()"
          [text]="list().failure()"
          [what]="failed()"
          (retry)="list().retry()"
        />
      } @else if (list().loading()) {
        @if (list().again()) {
          <div class="late" role="status"><ion-spinner name="bubbles" /> Updating...</div>
        } @else {
          <div class="line" role="status"><ion-spinner name="bubbles" /> Loading more data...</div>
        }
      } @else if (!list().done() || list().pastEnd) {
        <div #near class="near" [class.end]="list().done()"></div>
      }
    } @else {
      @if (list().failed()) {
        <app-failed [what]="failed()" [text]="list().failure()" (retry)="list().retry()" />
      } @else if (list().rows() && !list().loading()) {
        <!-- Not while it is read again: there may be some by now. -->
        <app-empty [text]="empty()" />
      } @else {
        @if (list().waiting; as waiting) {
          <div class="line" role="status">{{ waiting }}</div>
        }
        <app-skeleton-rows />
      }
    }
  `,
})
export class ListFrameComponent<T> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly list = input.required<FramedList<T>>();
  /** What is said when there are no rows. */
  readonly empty = input.required<string>();
  readonly failed = input('This list could not be loaded');
  private readonly near = viewChild<ElementRef<HTMLElement>>('near');

  constructor() {
    effect((onCleanup) => {
      const { place } = this.list();
      place(() => this.inSight());
      onCleanup(() => place(() => 0)); // behind another tab there is no place to keep
    });
    effect((onCleanup) => {
      const near = this.near()?.nativeElement;
      // Pages rendered without a layout, as in unit tests, have no observer.
      if (!near || !('IntersectionObserver' in globalThis)) return;
      this.list().rows();
      /** Where it was out of sight. What comes up from there was scrolled for; what never was there was not. */
      let below = 0;
      // A new watch reports at once, so a tall window is filled page by page.
      const watch = new IntersectionObserver((marks) => {
        const { isIntersecting, boundingClientRect } = marks.at(-1)!;
        if (isIntersecting) this.more(boundingClientRect.top < below);
        else below = boundingClientRect.top;
      });
      watch.observe(near);
      onCleanup(() => watch.disconnect());
    });
  }

  private more(scrolled: boolean): void {
    const { done, more, pastEnd } = this.list();
    if (!done()) void more(scrolled);
    else if (scrolled) pastEnd?.();
  }

  /** The part of the rows that is above the lower edge of the screen, or soon will be. */
  private inSight(): number {
    const { top, height } = this.host.getBoundingClientRect();
    return height ? Math.min(1, (innerHeight + AHEAD - top) / height) : 1;
  }
}
