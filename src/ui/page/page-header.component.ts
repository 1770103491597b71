import { afterRenderEffect, booleanAttribute, Component, computed, ElementRef, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowBack } from 'ionicons/icons';
import { nameScreen } from './screen-name';

/** The arrow leads to a path, or calls a function; without either there is no arrow. */
@Component({
  selector: 'app-page-header',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar],
  styles: `
    :host {
      display: contents;
    }
  `,
  template: `
    <ion-header>
      <ion-toolbar>
        @if (back()) {
          <ion-buttons slot="start">
            <ion-button aria-label="Back" (click)="leave()">
              <ion-icon slot="icon-only" name="arrow-back" aria-hidden="true" />
            </ion-button>
          </ion-buttons>
        }
        <ion-title role="heading" aria-level="1" [attr.aria-label]="fullName()" (click)="titleLeads() && leave()"
          ><span>{{ heading() }}</span></ion-title
        >
        <ng-content />
      </ion-toolbar>
      <ng-content select="app-wizard-step, app-segments" />
    </ion-header>
  `,
})
export class PageHeaderComponent {
  private readonly nav = inject(NavController);
  readonly heading = input.required<string>();
  /** What sets this screen apart from others with its heading. Browsers and screen readers say both. */
  readonly screenName = input<string>();
  protected readonly fullName = computed(() => {
    const name = this.screenName();
    return name ? `${name} – ${this.heading()}` : undefined;
  });
  readonly back = input<string | (() => unknown)>();
  /** A tap on the heading leads back too. */
  readonly titleLeads = input(false, { transform: booleanAttribute });

  constructor() {
    addIcons({ arrowBack });
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect(() => {
      this.heading(); // it may change, or come, while the page shows
      this.fullName();
      void nameScreen(host.closest('.ion-page'));
    });
  }

  protected leave(): void {
    const back = this.back();
    if (typeof back === 'string') void this.nav.navigateBack(back);
    else back?.();
  }
}
