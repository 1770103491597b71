import { Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { addIcons } from 'ionicons';
import { add, search } from 'ionicons/icons';
import { onlySpecialCharacters } from '../../services/core/validators';
import { ListFrameComponent } from './list-frame.component';
import { RefresherComponent } from './refresher.component';
import type { SearchedList } from './searched-list';

/** What stands around the rows of a tab: its search, and the button that adds something. */
@Component({
  selector: 'app-fleet-list',
  imports: [IonContent, IonFab, IonFabButton, IonIcon, IonInput, ListFrameComponent, RefresherComponent],
  styles: `
    :host {
      display: contents;
    }
    .search {
      display: flex;
      align-items: center;
      gap: 4px;
      padding-bottom: var(--gap);
    }
    .error-text {
      margin: 0 0 12px;
    }
  `,
  template: `
    <ion-content>
      <app-refresher [refresh]="list().refresh" />
      <div class="page">
        <section class="panel">
          @if (list().filled()) {
            <div class="search">
              <ion-input
                type="search"
                clearInput
                [attr.aria-label]="label()"
                [placeholder]="label()"
                [value]="list().text()"
                (ionInput)="list().text.set($event.detail.value ?? '')"
              >
                <ion-icon slot="start" name="search" aria-hidden="true" />
              </ion-input>
              <ng-content select="ion-buttons" />
            </div>
            @if (onlySpecialCharacters(list().text())) {
              <p class="error-text" role="alert">{{ notAllowed }}</p>
            }
          }
          <ng-content select="app-chips" />
          <app-list-frame [list]="list().shown" [empty]="empty()" [failed]="failed()">
            <ng-content />
          </app-list-frame>
        </section>
        <ng-content select="app-tray" />
      </div>
      @if (addLabel(); as label) {
        <ion-fab slot="fixed" vertical="bottom" horizontal="end">
          <ion-fab-button [attr.aria-label]="label" (click)="added.emit()">
            <ion-icon name="add" aria-hidden="true" />
          </ion-fab-button>
        </ion-fab>
      }
    </ion-content>
  `,
})
export class FleetListComponent<T> {
  readonly list = input.required<SearchedList<T>>();
  /** Of the search. */
  readonly label = input.required<string>();
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  /** Of the button that adds something; without it there is none. */
  readonly addLabel = input<string | false>();
  readonly added = output();
  protected readonly notAllowed = 'Special characters like @ $ % <> “ ‘ = + & \\ ? / are not allowed';
  protected readonly onlySpecialCharacters = onlySpecialCharacters;

  constructor() {
    addIcons({ add, search });
  }
}
