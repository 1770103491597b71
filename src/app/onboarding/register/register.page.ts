/*
 * Gathers the details for a new account, lets the user prove mobile number and email, and sends
 * the sign-up. The mobile number and the owner flag come in as a hand-off, while the typed values
 * live in one signal that the signal form validates. Only a valid form, both proofs and the ticked
 * consent together let a request go out. An accepted sign-up takes an owner back to the profile
 * list; for others the token in the reply opens a session, and that decides the next screen.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form, FormField, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonInput } from '@ionic/angular/ion-input';
import { NavController } from '@ionic/angular/nav-controller';
import { environment } from '../../../environments/environment';
import { AccountSession, startRoute } from '../../../services/account-session.service';
import { CommonService } from '../../../services/common.service';
import { outcomeOf } from '../../../services/core/request/answer';
import { Guarded } from '../../../services/core/faults';
import { pinHistory } from '../../../services/core/page/exit';
import { onEnter, onHardwareBack } from '../../../services/core/page/page-life';
import { onlySpecialCharacters } from '../../../services/core/text/validators';
import { onboardingService } from '../../../services/onboarding.service';
import type { SignupHandoff } from '../../../services/records/records';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { ContactProofComponent } from './contact-proof.component';

@Component({
  selector: 'app-register',
  imports: [
    ContactProofComponent,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonCheckbox,
    IonContent,
    IonInput,
    PageHeaderComponent,
  ],
  templateUrl: './register.page.html',
  styleUrl: './register.page.scss',
})
@Guarded('register.page')
export class RegisterPage {
  private readonly accountSession = inject(AccountSession);
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly onboardingService = inject(onboardingService);

  /**
   * Without a hand-off the page still builds: mobNo falls back to '' and owner to false, so a
   * sign-up would then take the token branch.
   */
  private readonly handOff = this.commonService.dataReceive<SignupHandoff>();
  protected readonly mobNo = this.handOff?.mobNo ?? '';
  protected readonly owner = !!this.handOff?.owner;

  /**
   * The form writes straight into this signal, which is why signup can trim and read the values
   * here instead of going through fields.
   */
  private readonly entries = signal({ userName: '', corporateName: '', email: '' });
  protected readonly fields = form(this.entries, (path) => {
    validate(path.userName, ({ value }) => wrong(nameError(value())));
    validate(path.corporateName, ({ value }) => wrong(companyError(value())));
    validate(path.email, ({ value }) => wrong(emailError(value())));
  });
  /** Empty while the address cannot be right. */
  protected readonly email = computed(() => (this.fields.email().valid() ? this.entries().email : ''));
  /**
   * Starts false like mailVerified, so a valid form alone does not make complete true.
   */
  protected readonly mobVerified = signal(false);
  protected readonly mailVerified = signal(false);
  /** Consent is for what was entered and proved, so it comes last. */
  protected readonly complete = computed(() => this.fields().valid() && this.mobVerified() && this.mailVerified());
  protected readonly isChecked = signal(false);
  protected readonly signupErrMsg = signal('');

  protected readonly policies = [
    { name: 'Privacy Policy', url: `${environment.brandSite}/privacy-policy.php` },
    { name: 'Terms', url: `${environment.brandSite}/terms-condition.php` },
  ];
  /**
   * An arrow function in a field keeps its this when handed on as a bare reference, and it is set
   * before the constructor body passes it to onHardwareBack.
   */
  protected readonly back = (): unknown => this.nav.navigateBack('/login');

  constructor() {
    onHardwareBack(this.back);
    onEnter(() => pinHistory());
  }

  protected async signup(): Promise<void> {
    if (!this.complete() || !this.isChecked()) return;
    this.signupErrMsg.set('');
    // The name checks trim only to look for emptiness, so ' ab cd ' is valid and has to be cut to
    // 'ab cd' here. The email needs no trimming, as its pattern admits no spaces.
    this.entries.update(({ userName, corporateName, email }) => ({
      userName: userName.trim(),
      corporateName: corporateName.trim(),
      email,
    }));
    const { mobNo, owner } = this;
    const request = { ...this.entries(), mobNo, owner, userType: 'CORPORATE_CUSTOMER' };
    // Taken before the request starts and asked again after each wait, since the user may have
    // left in the meantime.
    const waits = this.commonService.patience();
    const asked = this.onboardingService.signupService(request);
    const answer = await this.commonService.request(asked, { loader: true, change: true, wait: 'saving' });
    const outcome = outcomeOf(answer, 'change', waits());
    // Once nobody waits here the error text on the page would go unseen, so the result is told in
    // a toast, and no session is opened and no screen changed.
    if (!outcome.awaited) {
      if (outcome.state === 'done') void this.commonService.simpleToast(outcome.reply.message ?? '');
      else void this.commonService.errorToast(outcome.text);
    } else if (outcome.state !== 'done') {
      // The outcome's own text is shown when the result is unknown or the code is one of these
      // two. A refusal with a different code gets the fixed sentence instead.
      const told = outcome.state === 'unknown' || outcome.code === 'AP103' || outcome.code === 'SWP105';
      this.signupErrMsg.set(told ? outcome.text : 'Signup failed. Please try again');
    } else if (owner) {
      await this.nav.navigateBack('/profile/profile-list');
    } else {
      // A reply without a token leaves user undefined and leads to '/login'. Opening the session
      // is a second wait, hence the new call of waits() before the navigation.
      const token = outcome.reply.data?.authToken;
      const user = token ? await this.accountSession.open(token, mobNo) : undefined;
      if (waits()) await this.nav.navigateRoot(user ? startRoute(user) : '/login');
    }
  }
}

/**
 * Turns a checker's result into what validate expects: a message becomes an error, while false or
 * undefined means the field is valid.
 */
const wrong = (message: string | false | undefined): { kind: string; message: string } | undefined =>
  message ? { kind: 'wrong', message } : undefined;

/**
 * Blanks are ruled out first because the pattern alone would accept a name of spaces. 'Ab Cd'
 * gives false, meaning no problem, and 'Ab 2' gives the letters message.
 */
const nameError = (name: string): string | false =>
  !name.trim() ? 'Please enter your full name.' : !/^[a-z ]+$/i.test(name) && 'Full Name should only contain letters.';

const companyError = (name: string): string | false =>
  !name.trim()
    ? 'Company Name cannot be empty.'
    : onlySpecialCharacters(name) && 'Special characters like @ $ % <> “ ‘ = + & \\ ? / are not allowed.';

/**
 * Without the i flag a capital letter is refused. The part after the last dot must have 2 to 4
 * letters, so 'info' fits and 'store' with 5 does not.
 */
const emailError = (email: string): string | false =>
  !email
    ? 'Please enter your email address.'
    : !/^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,4}$/.test(email) && 'Please enter a valid email address.';
