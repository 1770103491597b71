/*
 * Shows the blocks for an empty, a failed and a loading list, one at a time. The address names the
 * state, which picks both the block and the heading: "Notifications" for empty, "My Vehicles"
 * otherwise.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyComponent } from '../../ui/page/empty.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';

@Component({
  selector: 'app-gallery-states',
  imports: [EmptyComponent, FailedComponent, IonContent, PageHeaderComponent, SkeletonRowsComponent],
  template: `
    <app-page-header [heading]="state === 'empty' ? 'Notifications' : 'My Vehicles'" back="/gallery" />
    <ion-content>
      <div class="page">
        @switch (state) {
          @case ('empty') {
            <app-empty text="No notifications available." />
          }
          @case ('failed') {
            <app-failed what="Your vehicles could not be loaded" />
          }
          @default {
            <app-skeleton-rows />
          }
        }
      </div>
    </ion-content>
  `,
})
export class StatesPage {
  /**
   * Read once, when the page is built. Whatever is neither "empty" nor "failed", "loading"
   * included, falls to the skeleton rows.
   */
  protected readonly state = inject(ActivatedRoute).snapshot.params['state'];
}
