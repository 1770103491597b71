import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { platformName } from '../../platform/device';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page-life';
import { emptySession } from '../../services/core/session';
import { sessionStore } from '../../services/core/session-store';

/** Where everybody begins who is not signed in, and where every sign-out ends. */
@Component({
  selector: 'app-landing-screen',
  templateUrl: './landing-screen.page.html',
  styleUrl: './landing-screen.page.scss',
})
@Guarded('landing-screen.page')
export class LandingScreenPage {
  private readonly nav = inject(NavController);

  constructor() {
    onEnter(() => this.start());
  }

  private start(): void {
    emptySession();
    const platform = platformName();
    sessionStore.set('platformDetail', platform);
    const next = platform === 'web' ? '/about-taleso' : '/intro-slider';
    setTimeout(() => void this.nav.navigateRoot(next, { replaceUrl: true }), 2000);
  }
}
