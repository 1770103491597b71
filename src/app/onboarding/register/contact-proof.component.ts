/*
 * Proves that a contact belongs to the user by sending a code there and checking what he types.
 * `generateOtp` moves the state from open to sent, `verifyOtp` from sent to verified, and a new
 * recipient sets it back to open. The mode selects the texts, the number of requests allowed and
 * the server code that means the limit is reached. At either limit the user gets advice, and the
 * parent hears of it through `gaveUp`; a successful proof is reported through `verified`.
 */
import { Component, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonInput } from '@ionic/angular/ion-input';
import { CommonService } from '../../../services/common.service';
import { OFFLINE } from '../../../services/core/request/answer';
import { Guarded } from '../../../services/core/faults';
import { onboardingService } from '../../../services/onboarding.service';
import { DigitsDirective } from '../../../ui/forms/digits.directive';
import { FocusDirective } from '../../../ui/forms/focus.directive';
import { ProblemDirective } from '../../../ui/forms/problem.directive';
import { resendCountdown } from '../../../ui/forms/resend-countdown';

const CARE = 'Contact our customer care.';

/** How a mobile number (M) and an e-mail address (E) differ. */
const KINDS = {
  M: {
    hint: 'Enter the verification code sent to your mobile number.',
    requests: 5,
    limitCode: 'AP201',
    advice: [
      'a) Ensure that you have entered the correct mobile number.',
      'OR',
      'b) Check your mobile network and',
      'try again.',
      'OR',
      `c) ${CARE}`,
    ],
  },
  E: {
    hint: 'Enter the verification code sent to your email address.',
    requests: 4,
    limitCode: 'AP208',
    advice: [
      'a) Ensure that you have entered the correct email address.',
      'OR',
      'b) Check the spam folder of your email.',
      'OR',
      'c) Ensure that you have a stable internet connectivity.',
      'OR',
      `d) ${CARE}`,
    ],
  },
};

/** Below the field of a contact: has it proved by a code sent there. */
@Component({
  selector: 'app-contact-proof',
  imports: [DigitsDirective, FocusDirective, IonButton, IonInput, ProblemDirective],
  templateUrl: './contact-proof.component.html',
  styleUrl: './contact-proof.component.scss',
})
@Guarded('contact-proof.component')
export class ContactProofComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);

  readonly otpMode = input.required<'M' | 'E'>();
  /** The contact, empty while it cannot be proved. */
  readonly recipient = input.required<string>();
  readonly owner = input(false);
  readonly verified = output();
  /** The user was advised to start over. */
  readonly gaveUp = output();

  protected readonly kind = computed(() => KINDS[this.otpMode()]);
  /** Another contact starts anew. */
  protected readonly state = linkedSignal<string, 'open' | 'sent' | 'verified'>({
    source: this.recipient,
    // Runs again when the recipient changes and then overrides what `set` stored, so a proof does
    // not carry over to another contact.
    computation: () => 'open',
  });
  protected readonly refused = linkedSignal({ source: this.recipient, computation: () => '' });
  /** Undefined until something was typed. */
  protected readonly otp = signal<string | undefined>(undefined);
  /**
   * Kept apart from the check for an empty field, so that new input can clear the server's answer.
   */
  private readonly otpRefused = signal('');
  protected readonly otpError = computed(
    () => this.otpRefused() || (this.otp() === '' ? 'Please enter the verification code.' : ''),
  );
  protected readonly resend = resendCountdown();
  /**
   * Belongs to the component and not to the contact: a changed recipient does not set it back.
   */
  private sent = 0;

  protected async generateOtp(): Promise<void> {
    const { requests, limitCode } = this.kind();
    // With five requests allowed, the sixth press lands here, sends nothing and starts the count
    // again from zero.
    if (this.sent >= requests) {
      this.sent = 0;
      return this.advise();
    }
    // Counted before the answer is known, so refused and failed requests use up the allowance too.
    this.sent++;
    this.refused.set('');
    // Clears the old code to undefined and not to an empty string, which would show the error for
    // a missing code at once.
    this.otpValue();
    const request = { otpMode: this.otpMode(), recipient: this.recipient(), owner: this.owner() };
    const asked = this.onboardingService.generateOtpService(request);
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(asked, { loader: true, change: true });
    if (!waits()) return; // the advice leads to the sign-in, from wherever the user is by now
    if (answer.ok) {
      this.state.set('sent');
      this.resend.start();
      return;
    }
    // The server can report the limit before the count here reaches it; both end in the same
    // advice.
    if (answer.code === limitCode) return this.advise();
    // AP104 leaves the state as it is, so a field for a code sent earlier stays open. Any other
    // refusal closes it.
    if (answer.code !== 'AP104') this.state.set('open');
    // An answer without a text falls back to the offline message, so a failure is never silent.
    this.refused.set(answer.text || OFFLINE);
  }

  protected otpValue(otp?: string): void {
    // Also called without an argument, which returns the field to its untouched state.
    this.otp.set(otp);
    this.otpRefused.set('');
  }

  protected async verifyOtp(): Promise<void> {
    const request = { otp: this.otp() ?? '', recipient: this.recipient(), owner: this.owner() };
    const asked = this.onboardingService.verifyOtpService(request);
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(asked, { loader: true, change: true });
    if (!waits()) return; // another address may stand there by now
    if (answer.ok) {
      this.state.set('verified');
      this.verified.emit();
    } else if (answer.code === 'AP204' || answer.fate !== 'refused') {
      // Covers AP204 and whatever failed without being a refusal, such as a lost connection: here
      // the text of the answer says more than the fixed sentence would.
      this.otpRefused.set(answer.text || OFFLINE);
    } else {
      this.otpRefused.set('Verification code entered is incorrect.');
    }
  }

  private async advise(): Promise<void> {
    this.state.set('open');
    // Waits for the dialog to be answered, so the parent acts on `gaveUp` after the user has read
    // the advice.
    await this.commonService.tell(this.kind().advice.join('\n'), { button: 'Ok' });
    this.gaveUp.emit();
  }
}
