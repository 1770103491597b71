import { Component } from '@angular/core';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';

/** The shell of the signed-in areas. Its bar never shows, but pages look it up by its id. */
@Component({
  selector: 'app-tabs',
  imports: [IonRouterOutlet],
  styles: `
    nav {
      display: none !important;
    }
  `,
  template: `
    <ion-router-outlet />
    <nav id="main-tabs">
      <a href="/tabs/home">Home</a>
      <a href="/tabs/wallet">My Wallet</a>
      <a href="/tabs/vehicle">Vehicle</a>
      <a href="/tabs/potential-dispute">Potential Dispute</a>
      <a href="/tabs/ticket">Helpdesk</a>
    </nav>
  `,
})
export class TabsPage {}
