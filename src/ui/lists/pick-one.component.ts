/*
 * Offers the rows of a paged list in a dialog and runs the parent's `take` on the value of the row
 * that was tapped. The list is read when the dialog opens and drawn in slices through `sliced`.
 * The outcome of `take`, together with `once`, decides whether the dialog closes and with which
 * role.
 */
import { booleanAttribute, Component, computed, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Visits } from '../../services/core/page/page-life';
import { ActionDirective } from '../page/action.directive';
import { BadgeRowComponent } from './badge-row.component';
import { ListFrameComponent } from './list-frame.component';
import { PageHeaderComponent } from '../page/page-header.component';
import type { PagedList } from './paged-list';
import { sliced } from './sliced';

export interface Choice<T = unknown> {
  /**
   * Rows are tracked by it in the template, so it has to be unique within a page of the list.
   */
  id: unknown;
  name?: string;
  value: T;
}

/** What a dialog shows in which a tap on a row acts at once. It closes with "confirm" once that is done. */
@Component({
  selector: 'app-pick-one',
  imports: [ActionDirective, BadgeRowComponent, IonContent, ListFrameComponent, PageHeaderComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <app-page-header titleLeads [heading]="heading()" [back]="back" />
    <ion-content>
      <app-list-frame [list]="shown()" [empty]="empty()" [failed]="failed()">
        @for (page of shown().pages(); track $index) {
          <div class="rows">
            @for (choice of page; track choice.id) {
              <button
                appBadgeRow
                type="button"
                [icon]="icon()"
                [name]="choice.name"
                [plate]="plate()"
                [appAction]="() => pick(choice.value)"
              ></button>
            }
          </div>
        }
      </app-list-frame>
    </ion-content>
  `,
})
export class PickOneComponent<T> implements OnInit {
  private readonly dialog = inject(IonModalToken);
  private readonly visits = inject(Visits);
  readonly heading = input.required<string>();
  readonly list = input.required<PagedList<Choice<T>>>();
  readonly icon = input.required<string>();
  readonly plate = input(false, { transform: booleanAttribute });
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  /** Gives whether it is done. */
  readonly take = input.required<(value: T) => Promise<boolean>>();
  /** There is no second try: the dialog closes, with no result, also when it is not done. */
  readonly once = input(false, { transform: booleanAttribute });
  /**
   * Kept in a computed because the slice holds its own count of drawn rows: the template calls
   * this several times and must get the same object, which lasts until another list is passed in.
   */
  protected readonly shown = computed(() => sliced(this.list()));
  protected readonly back = (): unknown => this.dialog.dismiss();

  ngOnInit(): void {
    // Required inputs have no value yet in the constructor, so the first read waits until here.
    // Rows that the list already holds stay in view meanwhile.
    void this.list().refresh();
  }

  protected async pick(value: T): Promise<void> {
    const done = await this.take()(value);
    // Not done and not `once`: the dialog stays open, and the user may tap again. With `once` it
    // goes on to close without a role.
    if (!done && !this.once()) return;
    const told = await this.dialog.dismiss(done ? 'confirm' : undefined);
    // The role "confirm" reached nobody in that case, so the change is announced through `stale`
    // instead. Where nothing was done there is nothing to announce.
    if (done && !told) this.visits.stale.next(); // the user had closed the dialog meanwhile
  }
}
