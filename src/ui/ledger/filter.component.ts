/*
 * Draws a page of radio buttons from a fixed table of groups, under a header with the user's
 * avatar. No handler listens to the radio groups, so a choice stays within its group and goes no
 * further. The way back is worked out once, at construction, by cutting the current path from its
 * first "/filter" on, query included: "/wallet/filter?x=1" leads to "/wallet".
 */
import { Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { sessionStore } from '../../services/core/session/session-store';
import { AvatarComponent } from '../page/avatar.component';
import { PageHeaderComponent } from '../page/page-header.component';

/** Shows the choices of a filter; nothing depends on them. */
@Component({
  selector: 'app-filter',
  imports: [AvatarComponent, IonContent, IonRadio, IonRadioGroup, PageHeaderComponent],
  styles: `
    app-avatar {
      margin-inline-end: 12px; /* ends where the column ends */
    }
    h3 {
      margin-top: var(--gap);
      font: var(--t-strong);
    }
    ion-radio {
      display: block;
    }
  `,
  template: `
    <app-page-header heading="Filter" [back]="list"><app-avatar slot="end" [name]="name" /></app-page-header>
    <ion-content>
      <div class="page">
        <section class="panel">
          <h2>Filter by:</h2>
          @for (group of groups; track group.heading) {
            <h3 [id]="group.heading">{{ group.heading }}</h3>
            <ion-radio-group [attr.aria-labelledby]="group.heading">
              @for (choice of group.choices; track choice) {
                <ion-radio labelPlacement="end" justify="start" [value]="choice">{{ choice }}</ion-radio>
              }
            </ion-radio-group>
          }
        </section>
      </div>
    </ion-content>
  `,
})
export class FilterComponent {
  /**
   * Read once when the page is built; without stored user details it is undefined and the avatar
   * gets no name.
   */
  protected readonly name = sessionStore.getJson('userDetails')?.userName;
  /**
   * The template tracks groups by heading and choices by their text, so headings must differ from
   * one another, and so must the choices within a group. A choice's text is also its radio
   * button's value.
   */
  protected readonly groups = [
    { heading: 'Vehicle', choices: ['Vehicle Number'] },
    { heading: 'Transactions type', choices: ['Credit', 'Debit'] },
  ];
  /** The list that the filter belongs to stands one step up. */
  protected readonly list = inject(Location)
    .path()
    .replace(/\/filter.*/, '');
}
