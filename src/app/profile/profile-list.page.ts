/*
 * Lists the profiles linked to a user and lets one be switched to, removed or added. Each entry
 * settles whose list it is, from the handoff or else from the signed-in user, and loads it.
 * Switching opens a new session with the token from the reply and starts the app's navigation
 * afresh; removing asks first and then reads the list again.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add, close } from 'ionicons/icons';
import { AccountSession, startRoute } from '../../services/account-session.service';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { fetched } from '../../services/core/request/fetched';
import { ProfileService } from '../../services/profile.service';
import type { ProfileHandoff } from '../../services/records/records';
import { SETTINGS } from '../../services/settings';
import { AvatarComponent } from '../../ui/page/avatar.component';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';

@Component({
  selector: 'app-profile-list',
  imports: [
    AvatarComponent,
    FailedComponent,
    IonButton,
    IonContent,
    IonIcon,
    PageHeaderComponent,
    SkeletonRowsComponent,
  ],
  templateUrl: './profile-list.page.html',
  styleUrl: './profile-list.page.scss',
})
@Guarded('profile-list.page')
export class ProfileListPage {
  private readonly accountSession = inject(AccountSession);
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly profileService = inject(ProfileService);

  /**
   * Empty until the first entry. Its mobile number tells whose list is on the page, so it has to
   * change together with the list.
   */
  protected readonly userData = signal<ProfileHandoff>({});
  protected readonly profiles = fetched(() =>
    this.commonService.request(this.profileService.getOwnerProfileListService()),
  );
  protected readonly back = (): unknown => this.nav.navigateBack('/profile');

  constructor() {
    addIcons({ add, close });
    onEnter(() => this.show());
    onHardwareBack(this.back);
  }

  /**
   * The numbers are compared before the new user is set, otherwise they would always be equal and
   * another user's profiles would stay in view while loading. For the same user the list is kept
   * and only read again.
   */
  private async show(): Promise<void> {
    const user = this.commonService.dataReceive<ProfileHandoff>() ?? this.signedIn();
    if (user.mobNo !== this.userData().mobNo) this.profiles.clear(); // each profile has its own
    this.userData.set(user);
    await this.profiles.load();
  }

  /** For a page that was reloaded, or that another profile has come to. */
  private signedIn(): ProfileHandoff {
    // Without user details every field is undefined, and the page still opens.
    const { userName: name, mobileNo: mobNo, emailId: email } = this.commonService.getUserDetails() ?? {};
    return { name, mobNo, email };
  }

  /**
   * Without a reply nothing changes. A reply without a token is a failure too, told in the
   * backend's words or, if it has none, in the general ones. The session is opened before the
   * move, since the start page is worked out from the user it returns; without that user the page
   * stays.
   */
  protected async switchProfile(mobileNumber: string): Promise<void> {
    const reply = await this.commonService.attempt(this.profileService.switchProfileService(mobileNumber));
    if (!reply) return;
    const { authToken, message } = reply.data ?? {};
    if (!authToken) return this.commonService.errorToast(message ?? SETTINGS.NO_WORDS_MSG);
    const user = await this.accountSession.open(authToken, mobileNumber, { linked: true });
    if (user) await this.nav.navigateRoot(startRoute(user));
  }

  /**
   * The mobile number is the message of the question, so the user sees which profile would go.
   */
  protected async confirmRemove(mobileNumber: string): Promise<void> {
    const header = 'Are you sure you want to remove profile?';
    const agreed = await this.commonService.ask({ header, message: mobileNumber, yes: 'Yes', no: 'No', danger: true });
    if (agreed) await this.removeProfile(mobileNumber);
  }

  private async removeProfile(mobileNumber: string): Promise<void> {
    const asked = this.profileService.removeProfileService(mobileNumber);
    const removed = await this.commonService.change(asked, { toast: true });
    // Reads the list again even if the outcome is unknown, because only the list can tell whether
    // the profile is gone. After a refusal it is still right as it stands.
    if (removed.state !== 'refused') return this.profiles.load();
  }

  protected async createOwner(): Promise<void> {
    await this.nav.navigateForward('/profile/switch-profile');
  }
}
