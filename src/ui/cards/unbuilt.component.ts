import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyComponent } from '../page/empty.component';
import { PageHeaderComponent } from '../page/page-header.component';

/** Stands in for a screen until that is built; without a way back it lies under a tab. */
@Component({
  selector: 'app-unbuilt',
  imports: [EmptyComponent, IonContent, PageHeaderComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    @if (back(); as path) {
      <app-page-header heading="Prepaid Cards" [back]="path" />
    }
    <ion-content>
      <div class="page slim"><app-empty text="This page is coming soon." /></div>
    </ion-content>
  `,
})
export class UnbuiltComponent {
  readonly back = input<string>();
}
