import { Component, effect } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { covered, loaders } from '../services/core/loaders';
import { announcePages } from '../ui/page/screen-name';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, IonSpinner],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
})
export class AppComponent {
  protected readonly loaders = loaders;

  constructor() {
    announcePages();
    let focused: Element | null = null;
    effect(() => {
      if (covered()) focused = document.activeElement;
      // Dialogs lie beside the outlet.
      for (const part of document.querySelectorAll<HTMLElement>('ion-app > ion-router-outlet, ion-modal'))
        part.inert = covered();
      if (!covered() && document.activeElement === document.body && focused instanceof HTMLElement)
        focused.focus({ preventScroll: true });
    });
  }
}
