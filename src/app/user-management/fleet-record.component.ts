/*
 * Frames a details page with a header and shows one of three states below it. A failure is looked
 * at first and hides the page's content even where an older value is still held; next comes the
 * content, and skeleton rows stand in until there is either.
 */
import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { Fetched } from '../../services/core/request/fetched';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { ReadableDirective } from '../../ui/page/readable.directive';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';

/** What stands around a record: the way back, and what is said when it could not be read. */
@Component({
  selector: 'app-fleet-record',
  imports: [FailedComponent, IonContent, PageHeaderComponent, ReadableDirective, SkeletonRowsComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-page-header [heading]="heading()" [back]="back()" />
    <ion-content appReadable>
      <div class="page">
        @if (record().failed()) {
          <!-- An older record may no longer be true, and changes start from it. -->
          <section class="panel">
            <app-failed alone [what]="failed()" [text]="record().failure()" (retry)="record().load()" />
          </section>
        } @else if (record().value()) {
          <ng-content />
        } @else {
          <section class="panel"><app-skeleton-rows [rows]="4" /></section>
        }
      </div>
    </ion-content>
  `,
})
export class FleetRecordComponent {
  readonly heading = input.required<string>();
  readonly back = input.required<string>();
  /**
   * The page owns this and starts its loading; here it is only read, and loaded again on retry.
   * Projected content is created by the page even while it is not displayed, so its bindings must
   * cope with a record that has no value yet.
   */
  readonly record = input.required<Fetched<unknown>>();
  readonly failed = input.required<string>();
}
