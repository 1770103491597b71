import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { openOutside } from '../../platform/device';
import { request } from '../../services/core/answer';
import { Guarded } from '../../services/core/faults';
import { ArticlePageComponent } from '../../ui/article-page.component';
import { ISSUER } from './issuer';

const HEADINGS = { terms: 'Terms & Conditions', policy: 'Privacy Policy', contact: 'Contact Us' };

/** Presents the product to visitors of the web client. */
@Component({
  selector: 'app-about-taleso',
  imports: [ArticlePageComponent, IonButton, IonContent],
  templateUrl: './about-taleso.page.html',
  styleUrl: './about-taleso.page.scss',
})
@Guarded('about-taleso.page')
export class AboutTalesoPage {
  private readonly nav = inject(NavController);

  /** The legal text that stands in place of the presentation. */
  protected readonly view = signal<keyof typeof HEADINGS | undefined>(undefined);
  protected readonly legal = computed(() => {
    const view = this.view();
    if (!view) return undefined;
    const load = () => request(import('./legal-texts').then((texts) => ({ message: texts[view] })));
    return { heading: HEADINGS[view], load };
  });

  protected get(view: string): void {
    this.view.set(view === 'terms' || view === 'contact' ? view : 'policy');
  }

  protected readonly back = (): void => this.view.set(undefined);

  protected goto(page: string): void {
    void openOutside(page === 'Issuer' ? ISSUER.terms : ISSUER.grievances);
  }

  protected goTo(): void {
    void this.nav.navigateForward('/intro-slider');
  }
}
