import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { ListFrameComponent } from './list-frame.component';
import { RefresherComponent } from './refresher.component';
import { SearchBoxComponent } from './search-box.component';
import type { LocalList } from './local-list';

/** What stands around the rows of a tab: its search, and the button that adds something. */
@Component({
  selector: 'app-local-list',
  imports: [IonContent, IonFab, IonFabButton, IonIcon, ListFrameComponent, RefresherComponent, SearchBoxComponent],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <ion-content>
      <app-refresher [refresh]="list().refresh" />
      <div class="page two">
        <div class="side"><ng-content select="app-tray" /></div>
        <section class="panel main">
          @if (list().filled()) {
            <app-search-box
              live
              hinted
              [capitals]="capitals()"
              [label]="label()"
              [text]="list().text()"
              (textChange)="list().text.set($event)"
            >
              <ng-content select="ion-buttons" />
            </app-search-box>
          }
          <ng-content select="app-chips" />
          <app-list-frame [list]="list().shown" [empty]="empty()" [failed]="failed()">
            <ng-content />
          </app-list-frame>
        </section>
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
export class LocalListComponent<T> {
  readonly list = input.required<LocalList<T>>();
  /** Of the search. */
  readonly label = input.required<string>();
  readonly capitals = input(false, { transform: booleanAttribute });
  readonly empty = input.required<string>();
  readonly failed = input.required<string>();
  /** Of the button that adds something; without it there is none. */
  readonly addLabel = input<string | false>();
  readonly added = output();

  constructor() {
    addIcons({ add });
  }
}
