/*
 * Adds a profile by its mobile number and a one-time password. The shared form runs the steps, and
 * this page gives it the requests and what follows them: an accepted code opens a linked session,
 * then the list of profiles is shown. Entering the page starts again at the mobile number.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AccountSession } from '../../services/account-session.service';
import { Guarded } from '../../services/core/faults';
import { onEnter, onHardwareBack } from '../../services/core/page/page-life';
import { PushRegistration } from '../../services/core/page/push-registration';
import { ProfileService } from '../../services/profile.service';
import { OtpForm } from '../../ui/otp-form/otp-form';
import { OtpFormComponent } from '../../ui/otp-form/otp-form.component';

@Component({
  selector: 'app-switch-profile',
  imports: [OtpFormComponent],
  template: `<app-otp-form [form]="form" />`,
})
@Guarded('switch-profile.page')
export class SwitchProfilePage {
  private readonly accountSession = inject(AccountSession);
  private readonly nav = inject(NavController);
  private readonly profileService = inject(ProfileService);
  private readonly push = inject(PushRegistration);

  /**
   * The push address is read when the code is verified, not when the form is made, so one that
   * arrives in between is still sent. If no session could be opened, "accepted" gives false and
   * the page does not move on.
   */
  protected readonly form = new OtpForm({
    generate: (mobNo) => this.profileService.loginGenOtpService(mobNo),
    verify: (otp, mobileNumber) =>
      this.profileService.loginVerifyOtpService({ otp, mobileNumber, ...this.push.address }),
    asked: () => void this.push.pushNotification(),
    accepted: async (authToken, mobNo, awaited) =>
      !!(await this.accountSession.open(authToken, mobNo, { linked: true, awaited })) && this.showList(),
    leave: () => this.showList(),
  });

  constructor() {
    onEnter(() => this.form.openMobForm());
    onHardwareBack(() => this.form.backToLogin());
  }

  private showList(): Promise<boolean> {
    return this.nav.navigateBack('/profile/profile-list');
  }
}
