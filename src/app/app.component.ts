/*
 * Keeps taps and keyboard focus away from the screens while a loader covers them, and calls
 * shield() whenever a dialog comes or goes. Two guards read covered(): the document listeners ask
 * at the moment of the event, and the effect makes the outlet and the modals inert when the
 * signals behind it change. The effect also gives the focus back afterwards.
 */
import { Component, effect, inject } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { covered, loaders, waitsFor } from '../services/core/loaders';
import { followOtherWindows } from '../services/core/session/session';
import { BackButtons } from '../services/core/page/page-life';
import { shield } from '../services/core/page/shield';
import { announcePages } from '../ui/page/screen-name';

/** A dialog comes or goes. */
const DIALOGS = ['ionAlertWillPresent', 'ionAlertWillDismiss', 'ionModalWillPresent', 'ionModalWillDismiss'];
/** What the loaders cover. */
const BENEATH = 'ion-app > ion-router-outlet, ion-modal';

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet, IonSpinner],
  templateUrl: './app.component.html',
  styleUrl: './app.component.scss',
})
export class AppComponent {
  protected readonly loaders = loaders;
  protected readonly waitsFor = waitsFor;
  protected readonly backButtons = inject(BackButtons);

  constructor() {
    announcePages();
    followOtherWindows();
    for (const turn of DIALOGS) document.addEventListener(turn, () => shield());
    // A second tap may come before the screen is drawn anew.
    for (const act of ['click', 'submit'])
      document.addEventListener(act, (event) => covered() && isBeneath(event.target) && suppress(event), true);
    let focused: Element | null = null;
    effect(() => {
      // Must come before the loop: a part that turns inert loses the focus, and
      // document.activeElement would then be the body.
      if (covered()) focused = document.activeElement;
      // Dialogs lie beside the outlet.
      for (const part of document.querySelectorAll<HTMLElement>(BENEATH)) part.inert = covered();
      // The focus goes back only if nothing else took it meanwhile, such as a field in a newly
      // opened dialog.
      if (!covered() && document.activeElement === document.body && focused instanceof HTMLElement)
        focused.focus({ preventScroll: true });
    });
  }
}

/**
 * closest also tests the target itself. An alert beside the outlet matches neither selector, so
 * its buttons still work.
 */
const isBeneath = (target: EventTarget | null): boolean => target instanceof Element && !!target.closest(BENEATH);

function suppress(event: Event): void {
  event.preventDefault();
  event.stopPropagation();
}
