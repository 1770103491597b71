import { Component, effect, type ElementRef, input, viewChild } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { EmptyComponent } from '../page/empty.component';
import { FailedComponent } from '../page/failed.component';
import { TryAgainComponent } from '../page/try-again.component';
import { SkeletonRowsComponent } from './skeleton-rows.component';
import type { FramedList } from './sliced';

/** What stands around the rows of a list: the first load, nothing there, a failure, and the next page as the end comes near. */
@Component({
  selector: 'app-list-frame',
  imports: [EmptyComponent, FailedComponent, IonSpinner, NgTemplateOutlet, SkeletonRowsComponent, TryAgainComponent],
  styleUrl: './list-frame.component.scss',
  template: `
    @let failing = list().failure() !== undefined;
    @if (list().rows()?.length) {
      @if (failing && list().page() === 0) {
        <ng-container [ngTemplateOutlet]="again" />
      }
      <ng-content />
      @if (failing) {
        @if (list().page() > 0) {
          <ng-container [ngTemplateOutlet]="again" />
        }
      } @else if (list().loading()) {
        @if (list().page() > 0) {
          <div class="line" role="status"><ion-spinner name="bubbles" /> Loading more data...</div>
        }
      } @else if (!list().done()) {
        <div #near class="near"></div>
      }
    } @else {
      @if (failing) {
        <app-failed [what]="failed()" [text]="list().failure()" (retry)="list().retry()" />
      } @else if (list().rows()) {
        <app-empty [text]="empty()" />
      } @else {
        @if (list().waiting; as waiting) {
          <div class="line" role="status">{{ waiting }}</div>
        }
        <app-skeleton-rows />
      }
    }
    <ng-template #again>
      <app-try-again class="line" [text]="list().failure()" [what]="failed()" (retry)="list().retry()" />
    </ng-template>
  `,
})
export class ListFrameComponent<T> {
  readonly list = input.required<FramedList<T>>();
  /** What is said when there are no rows. */
  readonly empty = input.required<string>();
  readonly failed = input('This list could not be loaded');
  private readonly near = viewChild<ElementRef<HTMLElement>>('near');

  constructor() {
    effect((onCleanup) => {
      const near = this.near()?.nativeElement;
      // Pages rendered without a layout, as in unit tests, have no observer.
      if (!near || !('IntersectionObserver' in globalThis)) return;
      this.list().rows();
      // A new watch reports at once, so a tall window is filled page by page.
      const watch = new IntersectionObserver((marks) => {
        if (marks.some((mark) => mark.isIntersecting)) void this.more(near);
      });
      watch.observe(near);
      onCleanup(() => watch.disconnect());
    });
  }

  private async more(near: HTMLElement): Promise<void> {
    const scrolled = await near.closest('ion-content')?.getScrollElement();
    await this.list().more(!!scrolled?.scrollTop);
  }
}
