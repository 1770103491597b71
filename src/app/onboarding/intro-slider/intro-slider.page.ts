import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { NavController } from '@ionic/angular/nav-controller';
import { Guarded } from '../../../services/core/faults';
import { UpdateCheck } from '../../../services/update-check';
import { SlidesComponent } from '../../../ui/page/slides.component';

/** The first screen on a phone: what the app does, slide by slide. */
@Component({
  selector: 'app-intro-slider',
  imports: [IonButton, SlidesComponent],
  templateUrl: './intro-slider.page.html',
  styleUrl: './intro-slider.page.scss',
})
@Guarded('intro-slider.page')
export class IntroSliderPage {
  private readonly nav = inject(NavController);
  private readonly updates = inject(UpdateCheck);

  protected readonly slides = [
    {
      picture: 'toll',
      heading: 'Pay tolls without stopping',
      text: 'Recharge the FASTags of all your vehicles in one place.',
    },
    {
      picture: 'wallet',
      heading: 'See where the money goes',
      text: 'Wallet, cards and every toll, up to date.',
    },
    {
      picture: 'trips',
      heading: 'Know each trip before it starts',
      text: 'Plan the route and its tolls, then follow the vehicle.',
    },
  ];
  protected readonly shown = signal(0);

  /** The update page, where one is due, opens over the sign-in page; nobody waits for the answer. */
  protected nextPage(): void {
    void this.nav.navigateForward('/login');
    void this.updates.checkUpdate();
  }
}
