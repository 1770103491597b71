import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { platformName } from '../../platform/device';
import { Guarded } from '../../services/core/faults';
import { onEnter } from '../../services/core/page/page-life';
import { emptySession } from '../../services/core/session/session';
import { sessionStore } from '../../services/core/session/session-store';

/** Where everybody begins who is not signed in, and where every sign-out ends. */
@Component({
  selector: 'app-landing-screen',
  templateUrl: './landing-screen.page.html',
  styleUrl: './landing-screen.page.scss',
})
@Guarded('landing-screen.page')
export class LandingScreenPage {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);

  constructor() {
    onEnter(() => this.start());
  }

  private start(): void {
    emptySession();
    const platform = platformName();
    sessionStore.set('platformDetail', platform);
    const next = platform === 'web' ? '/about-taleso' : '/intro-slider';
    void this.prepare(next);
    setTimeout(() => void this.nav.navigateRoot(next, { replaceUrl: true }), 2000);
  }

  /** Fetches the next screen's script while the name is on show. If that fails, the router tries again. */
  private async prepare(next: string): Promise<void> {
    const route = this.router.config.find(({ path }) => `/${path}` === next);
    await Promise.resolve(route?.loadComponent?.()).catch(() => undefined);
  }
}
