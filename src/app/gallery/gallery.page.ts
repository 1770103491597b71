/*
 * The entrance to the gallery: it lists the sample pages as links and shows the logo and the
 * drawer itself. The entries serve both as link and as label, and being relative they resolve
 * below the gallery's own address.
 */
import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { ContentDrawerComponent } from '../../ui/page/content-drawer.component';
import { LogoComponent } from '../../ui/page/logo.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';

@Component({
  selector: 'app-gallery',
  imports: [
    ContentDrawerComponent,
    IonContent,
    IonItem,
    IonLabel,
    IonList,
    LogoComponent,
    PageHeaderComponent,
    RouterLink,
  ],
  template: `
    <app-page-header heading="Blocks" />
    <ion-content>
      <div class="page">
        <section class="panel"><app-logo /></section>
        <ion-list class="panel">
          @for (page of pages; track page) {
            <ion-item button [routerLink]="page">
              <ion-label>{{ page }}</ion-label>
            </ion-item>
          }
        </ion-list>
      </div>
    </ion-content>
    <app-content-drawer
      ><section class="panel">Pulled up by its head, a drawer covers the page.</section></app-content-drawer
    >
  `,
})
export class GalleryPage {
  /**
   * Each entry must match a path in the gallery's routes. The part after "result/" must also be a
   * key of the result page's table, while the states page shows its skeleton for a state it does
   * not know.
   */
  protected readonly pages = [
    'states/empty',
    'states/failed',
    'states/loading',
    'list',
    'wallet',
    'form',
    'result/success',
    'result/failed',
    'result/pending',
    'result/asking',
  ];
}
