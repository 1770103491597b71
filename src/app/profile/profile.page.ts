/*
 * Shows the signed-in user with role, avatar, app version and links, and leads on to the profile
 * list, the customer type and the logout. User data is read from the session at each entry. The
 * avatar is read once, and from then on the methods that change it keep the store, this page and
 * the listeners in step. The avatar picker is a state of this page, not a page of its own.
 */
import { Component, type ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { provideTranslateService, TranslatePipe } from '@ngx-translate/core';
import { provideTranslateHttpLoader } from '@ngx-translate/http-loader';
import { addIcons } from 'ionicons';
import { environment } from '../../environments/environment';
import { platformName } from '../../platform/device';
import { CommonService } from '../../services/common.service';
import { SHARE_LINK } from '../../services/constants';
import { drawn } from '../../services/core/page/drawn';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { homeRoute } from '../../services/core/session/home-route';
import { sessionStore } from '../../services/core/session/session-store';
import { EventEmitterService } from '../../services/event-emitter.service';
import type { ProfileHandoff, UserDetails } from '../../services/records/records';
import { AvatarComponent } from '../../ui/page/avatar.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import * as icons from './profile-icons';
import { roleLabel } from './role-label';

/**
 * The translation service is provided here, so the page has its own instance, set to English,
 * instead of one shared with the app.
 */
@Component({
  selector: 'app-profile',
  imports: [AvatarComponent, IonButton, IonContent, IonIcon, IonItem, IonLabel, PageHeaderComponent, TranslatePipe],
  providers: [provideTranslateService({ lang: 'en', loader: provideTranslateHttpLoader() })],
  templateUrl: './profile.page.html',
  styleUrl: './profile.page.scss',
})
@Guarded('profile.page')
export class ProfilePage {
  private readonly commonService = inject(CommonService);
  private readonly events = inject(EventEmitterService);
  private readonly nav = inject(NavController);

  /**
   * These two elements are there for the keyboard focus: it goes into the picker when that opens
   * and back to the opener when it closes.
   */
  private readonly opener = viewChild.required<ElementRef<HTMLElement>>('opener');
  private readonly picker = viewChild.required<ElementRef<HTMLElement>>('picker');

  /**
   * Paths of 17 numbered pictures. The files count from 1 and the index from 0, so the list runs
   * from "flat (1).png" to "flat (17).png".
   */
  protected readonly avatarImg = Array.from(
    { length: 17 },
    (_, index) => `../../assets/img/avatar/Flat/flat (${index + 1}).png`,
  );
  protected readonly version = `${environment.appVersion} (${environment.appBuildDate})`;
  /**
   * The rows are data for the template. Each holds a function, so nothing is opened or shared
   * until its row is used.
   */
  protected readonly links = [
    {
      title: 'Customer Support',
      rows: [{ icon: 'help-circle-outline', label: 'FAQs', open: () => this.open('/static/faqs') }],
    },
    { title: 'App', rows: [{ icon: 'share-social-outline', label: 'Share App', open: () => this.shareTo() }] },
    {
      title: 'Legal',
      rows: [
        {
          icon: 'shield-checkmark-outline',
          label: 'Privacy Policy',
          open: () => this.open('/static/privacy-policy'),
        },
        { icon: 'document-text-outline', label: 'Terms of Use', open: () => this.open('/static/terms-of-use') },
        { icon: 'information-circle-outline', label: 'About Us', open: () => this.open('/static/about-us') },
      ],
    },
  ];

  protected readonly userData = signal<Partial<UserDetails>>({});
  protected readonly customerType = signal<string | undefined>(undefined);
  /**
   * Undefined means that no picture was chosen.
   */
  protected readonly avatar = signal(sessionStore.get('avatar'));
  /** The avatar picker is open. */
  protected readonly popUp = signal(false);

  protected readonly roleLabel = roleLabel;
  /**
   * Takes one step at a time: with the picker open it only closes that, and the next call leaves
   * the page.
   */
  protected readonly leave = (): void => (this.popUp() ? this.closePopUp() : this.back());

  constructor() {
    addIcons(icons);
    onEnter(() => this.getUserDetails());
    onHardwareBack(() => this.back());
  }

  /**
   * Called at each entry, because Ionic can keep a page alive and the constructor would not run
   * again for a changed user.
   */
  private getUserDetails(): void {
    this.customerType.set(sessionStore.get('customerType'));
    this.userData.set(this.commonService.getUserDetails() ?? {});
  }

  /**
   * The focus has to wait until the picker is drawn: an element that is not yet visible cannot
   * take it.
   */
  protected async openPopUp(): Promise<void> {
    this.popUp.set(true);
    await drawn();
    this.picker().nativeElement.focus();
  }

  /**
   * Gives the focus back to where the user was; otherwise it would be lost with the closed picker.
   */
  protected closePopUp(): void {
    this.popUp.set(false);
    this.opener().nativeElement.focus();
  }

  /**
   * The picture is stored before it is shown, so whoever reads the store on hearing of the change
   * finds the new one.
   */
  protected setProfile(picture: string): void {
    sessionStore.set('avatar', picture);
    this.showAvatar(picture);
  }

  protected removeProfile(): void {
    sessionStore.remove('avatar');
    this.showAvatar(undefined);
  }

  /**
   * The shared end of choosing and removing; undefined tells the listeners that there is no
   * picture any more.
   */
  private showAvatar(picture: string | undefined): void {
    this.avatar.set(picture);
    this.events.setData(picture); // the home screens show it too
    this.closePopUp();
  }

  /**
   * The data must be sent before the page opens, as the list looks for it on entry. The names
   * change on the way: userName, mobileNo and emailId become name, mobNo and email.
   */
  protected goToProfileList(): void {
    const { userName: name, mobileNo: mobNo, emailId: email } = this.userData();
    this.commonService.dataSent({ name, mobNo, email } satisfies ProfileHandoff);
    this.open('/profile/profile-list');
  }

  protected gotoCustomerType(): void {
    this.open('/customer-type');
  }

  private async shareTo(): Promise<void> {
    // Everything that is not iOS gets the Android link, a browser on a computer too.
    const url = SHARE_LINK[platformName() === 'ios' ? 'ios' : 'android'];
    const shared = await this.commonService.share('Click link to install app.', { title: 'Share App', url });
    // If nothing was shared, the user still gets the link, on the clipboard.
    if (!shared) await this.commonService.copy(url, 'Link copied');
  }

  protected logout(): void {
    this.commonService.logout();
  }

  protected back(): void {
    // The home route is worked out at the time of leaving, not when the page is built.
    void this.nav.navigateBack(homeRoute());
  }

  private open(path: string): void {
    void this.nav.navigateForward(path);
  }
}
