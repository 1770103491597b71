import { Location } from '@angular/common';
import { Component, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CommonService } from '../services/common.service';
import { loaders } from '../services/core/loaders';
import { firstScreen } from './first-screen';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, IonSpinner],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
})
export class AppComponent {
  private readonly location = inject(Location);
  protected readonly loaders = loaders;

  constructor() {
    inject(CommonService); // sets the theme
    const path = this.location.path().replace(/[?#].*/, '') || '/';
    if (ngDevMode && path.startsWith('/gallery')) return;
    // Before the router looks at the address: showing "/" first would sign the user out.
    const target = firstScreen(path);
    if (target) this.location.replaceState(target);
  }
}
