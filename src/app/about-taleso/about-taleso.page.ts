import { NgComponentOutlet } from '@angular/common';
import { Component, inject, signal, type Type } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { openOutside } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { ISSUER } from '../../services/core/request/issuer';

const HEADINGS = { terms: 'Terms & Conditions', policy: 'Privacy Policy', contact: 'Contact Us' };

/** Presents the product to visitors of the web client. */
@Component({
  selector: 'app-about-taleso',
  imports: [IonButton, IonContent, NgComponentOutlet],
  templateUrl: './about-taleso.page.html',
  styleUrl: './about-taleso.page.scss',
})
@Guarded('about-taleso.page')
export class AboutTalesoPage {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);

  /** The legal text that stands in place of the presentation. */
  protected readonly view = signal<{ page: Type<unknown>; inputs: Record<string, unknown> } | undefined>(undefined);

  /** Few visitors open these texts, and all wait for the first page: so they are fetched when they are asked for. */
  protected async get(name: string): Promise<void> {
    const view = name === 'terms' || name === 'contact' ? name : 'policy';
    const files = Promise.all([import('../../ui/page/article-page.component'), import('./legal-texts')]);
    const scripts = await this.commonService.attempt(files);
    if (!scripts) return;
    const [{ ArticlePageComponent }, texts] = scripts;
    const load = async () => ({ ok: true, reply: { message: texts[view] } });
    this.view.set({ page: ArticlePageComponent, inputs: { heading: HEADINGS[view], back: () => this.back(), load } });
  }

  private back(): void {
    this.view.set(undefined);
  }

  protected goto(page: string): void {
    void openOutside(page === 'Issuer' ? ISSUER.terms : ISSUER.grievances);
  }

  protected goTo(): void {
    void this.nav.navigateForward('/intro-slider');
  }
}
