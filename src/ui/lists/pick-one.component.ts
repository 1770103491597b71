import { booleanAttribute, Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ActionDirective } from '../page/action.directive';
import { BadgeRowComponent } from './badge-row.component';
import { ListFrameComponent } from './list-frame.component';
import { PageHeaderComponent } from '../page/page-header.component';
import type { PagedList } from './paged-list';
import { sliced } from './sliced';

export interface Choice<T = unknown> {
  id: unknown;
  name?: string;
  value: T;
}

/** What a dialog shows in which a tap on a row acts at once. */
@Component({
  selector: 'app-pick-one',
  imports: [ActionDirective, BadgeRowComponent, IonContent, ListFrameComponent, PageHeaderComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-page-header [heading]="heading()" [back]="back()" />
    <ion-content>
      <app-list-frame [list]="shown()" [empty]="empty()" [failed]="failed()">
        @for (choice of shown().rows(); track choice.id) {
          <button
            appBadgeRow
            type="button"
            [icon]="icon()"
            [name]="choice.name"
            [plate]="plate()"
            [appAction]="() => take()(choice.value)"
          ></button>
        }
      </app-list-frame>
    </ion-content>
  `,
})
export class PickOneComponent<T> {
  readonly heading = input.required<string>();
  readonly list = input.required<PagedList<Choice<T>>>();
  readonly icon = input.required<string>();
  readonly plate = input(false, { transform: booleanAttribute });
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  readonly back = input.required<() => unknown>();
  readonly take = input.required<(value: T) => Promise<unknown>>();
  protected readonly shown = computed(() => sliced(this.list()));
}
