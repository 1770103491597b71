/*
 * Signs a user in with a mobile number and a one-time code, and leads numbers without an account
 * to registration. `OtpForm` holds the state of the form and calls back into the page to request
 * and verify codes, to handle an unknown number and to open the session. Each entry starts global
 * init and the reading of SMS codes in the background, then sends a user who is already signed in
 * onwards where that applies. Self-onboarding receives its data as a hand-off stored just before
 * the navigation.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { NavController } from '@ionic/angular/nav-controller';
import { exitApp, platformName } from '../../../platform/device';
import { SmsCodes } from '../../../platform/sms-codes';
import { AccountSession, startRoute } from '../../../services/account-session.service';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { GlobalInit } from '../../../services/global-init';
import { orNo } from '../../../services/core/request/answer';
import { onEnter, onHardwareBack, Visits } from '../../../services/core/page/page-life';
import { PushRegistration } from '../../../services/core/page/push-registration';
import { sessionStore } from '../../../services/core/session/session-store';
import { onboardingService } from '../../../services/onboarding.service';
import type { SelfOnboardingHandoff, SignupHandoff, UserDetails } from '../../../services/records/records';
import { OtpForm } from '../../../ui/otp-form/otp-form';
import { OtpFormComponent } from '../../../ui/otp-form/otp-form.component';

@Component({
  selector: 'app-login',
  imports: [IonButton, OtpFormComponent],
  template: `
    <app-otp-form [form]="form" exit="Exit">
      @if (form.refused()?.code === 'AP101' && onboard() === 'false') {
        <ion-button fill="clear" (click)="register()">Signup</ion-button>
      }
    </app-otp-form>
  `,
})
@Guarded('login.page')
export class LoginPage {
  private readonly accountSession = inject(AccountSession);
  private readonly commonService = inject(CommonService);
  private readonly globalInit = inject(GlobalInit);
  private readonly nav = inject(NavController);
  private readonly onboardingService = inject(onboardingService);
  private readonly push = inject(PushRegistration);
  private readonly sms = inject(SmsCodes);
  private readonly visits = inject(Visits);

  /** Whether a number without an account may open one by itself; unknown until global init has answered. */
  protected readonly onboard = signal<string | undefined>(undefined);
  /**
   * The latest run of global init, kept so that a check which needs `onboard` can wait for it.
   */
  private initialized?: Promise<void>;
  /**
   * Undefined until the platform has answered; a code requested earlier goes out without a hash.
   */
  private code?: string;
  /** A rejected customer who comes back from self-onboarding. */
  private returning?: SelfOnboardingHandoff;

  protected readonly form = new OtpForm({
    generate: (recipient) => this.onboardingService.loginGenOtpService({ otpHashCode: this.code, recipient }),
    // `push.address` is spread in at the time of the call, so it carries whatever is known by
    // then.
    verify: (otp, mobileNumber) =>
      this.onboardingService.loginVerifyOtpService({ otp, mobileNumber, ...this.push.address }),
    asked: () => this.codeRequested(),
    unknownNumber: (mobNo, text) => this.checkIncompleteOnboarding(mobNo, text),
    accepted: (authToken, mobNo, awaited) => this.signIn(authToken, mobNo, awaited),
    leave: () => exitApp(),
  });

  constructor() {
    onEnter(() => this.start());
    // While the number is being entered, a press with `uncovered` set is left alone here; every
    // other press goes to `backToLogin`.
    onHardwareBack((uncovered) => {
      if (!uncovered || this.form.loginForm() !== 'loginMobForm') this.form.backToLogin();
    });
  }

  private async start(): Promise<void> {
    if (this.visits.isBackFrom('/update-app')) return; // what was typed is still there
    const handOff = this.commonService.dataReceive<SelfOnboardingHandoff>();
    // Both flags are needed. Any other hand-off counts as a plain visit and leaves the number
    // empty.
    this.returning = handOff?.rejectedCustomer && handOff.newOnboard ? handOff : undefined;
    this.form.openMobForm();
    this.form.mobNo.set(this.returning?.mobileNumber ?? '');
    // The call runs up to its first await at once, so `setAppVersion` has done its work before
    // `login` is read below. Moving it down could let a session from another version pass.
    this.initialized = this.appGlobalInit();
    void this.genCode();
    // Who comes back from self-onboarding stays on the form even with a session.
    if (sessionStore.get('login') !== 'true' || this.returning) return;
    if (isRejected(this.commonService.getUserDetails())) {
      // Taken before the await, so it can tell afterwards whether the page is still waiting for
      // this answer.
      const waits = this.commonService.patience();
      const user = await this.accountSession.reread(); // the application may have been sent again since, or approved
      if (!waits()) return;
      if (isRejected(user)) return void (await this.resubmitPopUp(user, sessionStore.get('mobNo')));
    } else if (platformName() !== 'ios') return;
    // Reached on any platform by a user whose stored rejection is no longer confirmed, and on iOS
    // also by one who had none stored.
    await this.nav.navigateRoot('/tabs/home');
  }

  private async appGlobalInit(): Promise<void> {
    this.commonService.setAppVersion(); // first: another version empties the store
    void this.commonService.getDeviceInfo().then((info) => sessionStore.setJson('deviceInfo', info));
    const { selfonboard } = await this.globalInit.ask();
    // An answer without `selfonboard` keeps the value known so far: 'true' followed by undefined
    // stays 'true'.
    this.onboard.update((known) => selfonboard ?? known);
  }

  private codeRequested(): void {
    // One reading yields at most one code, so each request starts its own.
    void this.readMsg();
    void this.push.pushNotification();
    // Without the address nothing of the fleet could be read after the sign-in, without `onboard` nobody could register.
    if (sessionStore.get('apiBaseURL') === undefined || this.onboard() === undefined)
      this.initialized = this.appGlobalInit();
  }

  private async genCode(): Promise<void> {
    this.code = await this.sms.appHash();
    // Without a hash no reading starts here; `codeRequested` still starts one later.
    if (this.code) await this.readMsg();
  }

  private async readMsg(): Promise<void> {
    const code = await this.sms.next();
    if (code) this.form.otpValue(code);
  }

  /**
   * Resolves to false when no session could be opened. A rejected customer does have a session by
   * now, but goes to resubmission instead of his start page.
   */
  private async signIn(authToken: string, mobNo: string, awaited: () => boolean): Promise<boolean> {
    const user = await this.accountSession.open(authToken, mobNo, { awaited });
    if (!user) return false;
    this.form.loginForm.set('loginGenForm');
    if (isRejected(user)) return this.resubmitPopUp(user, mobNo);
    return this.nav.navigateRoot(startRoute(user));
  }

  /**
   * The returned text is the problem to show for the number; undefined means there is none to
   * show, because the page has moved on, offers a button or no longer waits.
   */
  private async checkIncompleteOnboarding(mobNo: string, text: string): Promise<string | undefined> {
    const waits = this.commonService.patience();
    // An answer for one number must not act on another typed meanwhile, so this is asked again
    // after each wait.
    const awaited = (): boolean => waits() && this.form.mobNo() === mobNo;
    // What it brings is in `onboard`.
    if (this.onboard() === undefined) await this.commonService.request(this.initialized, { loader: true });
    if (this.onboard() !== 'true') return text;
    if (!awaited()) return undefined;
    const asked = this.onboardingService.checkIncompleteOnboarding(mobNo);
    const answer = orNo(await this.commonService.request(asked, { loader: true })); // a no: nothing was begun
    if (!awaited()) return undefined;
    if (!answer.ok) return answer.text;
    const { success, data } = answer.reply;
    if (!success) {
      // With nothing begun there is nothing to choose, so the user goes on without pressing a
      // button.
      await this.goToOnboard({ mobileNumber: mobNo });
      return undefined;
    }
    const customerId = data?.customerId;
    // False for any number but the one he came back with, so a stored rejection is not applied to
    // someone else's registration.
    const user = this.returning?.mobileNumber === mobNo && this.commonService.getUserDetails();
    // Offers a button in place of navigating at once; `run` keeps the number and id found by this
    // check.
    this.form.instead.set({
      label: customerId ? 'Continue Registration' : user ? 'Resubmit' : 'Continue',
      run: () => (user ? this.resubmitPopUp(user, mobNo) : this.goToOnboard({ mobileNumber: mobNo, customerId })),
    });
    return undefined;
  }

  private async resubmitPopUp({ rejectionDetails }: UserDetails, mobileNumber = ''): Promise<boolean> {
    const { customerBasicId: customerId, rejectionRemarks } = rejectionDetails ?? {};
    const text = `Your Application has been rejected. Click 'Ok' to proceed with resubmission.
Rejection remarks : ${rejectionRemarks ?? ''}`;
    // Self-onboarding opens after the dialog has been answered.
    await this.commonService.tell(text, { button: 'Ok', stays: true });
    return this.goToOnboard({ mobileNumber, customerId, rejectedCustomer: true });
  }

  private async goToOnboard(handOff: SelfOnboardingHandoff): Promise<boolean> {
    // Stored before the navigation, so that it is there when the next page opens.
    this.commonService.dataSent(handOff);
    return this.nav.navigateForward('/customer-self-onboarding');
  }

  protected async register(): Promise<void> {
    this.commonService.dataSent({ mobNo: this.form.mobNo() } satisfies SignupHandoff);
    await this.nav.navigateForward('/register');
  }
}

/**
 * A missing user, missing details and a false flag all count as not rejected. As a type guard it
 * lets callers use the user without a further check.
 */
const isRejected = (user?: UserDetails): user is UserDetails => !!user?.rejectionDetails?.rejectedCustomer;
