import { Component } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** The shell of the signed-in areas. Its bar never shows, but pages look it up by its id. */
@Component({
  selector: 'app-tabs',
  imports: [IonRouterOutlet, RouterLink],
  styles: `
    nav {
      display: none !important;
    }
  `,
  template: `
    <ion-router-outlet />
    <nav id="main-tabs">
      <a routerLink="/tabs/home">Home</a>
      <a routerLink="/tabs/wallet">My Wallet</a>
      <a routerLink="/tabs/vehicle">Vehicle</a>
      <a routerLink="/tabs/potential-dispute">Potential Dispute</a>
      <a routerLink="/tabs/ticket">Helpdesk</a>
    </nav>
  `,
})
export class TabsPage {}
