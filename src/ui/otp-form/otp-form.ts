import { computed, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { OFFLINE } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { SETTINGS } from '../../services/settings';
import { resendCountdown } from '../forms/resend-countdown';

type Reply<T = unknown> = Observable<SuccessReply<T> | LocalReply>;

/** What differs between signing in and proving another profile. */
export interface OtpRoad {
  generate(mobNo: string): Reply;
  verify(otp: string, mobNo: string): Reply<{ authToken?: string }>;
  /** A code was asked for, with whatever result. */
  asked?(): void;
  /** Opens the account and leaves the page, or gives false. Nothing else is shown meanwhile. */
  accepted(authToken: string, mobNo: string): Promise<boolean>;
  /** A number without an account: gives what to say of it, or nothing when the user was sent on. */
  unknownNumber?(mobNo: string, text: string): Promise<string | undefined>;
  /** Back from the number. */
  leave(): unknown;
}

/** Proves a mobile number by the code that is sent to it. Made in a page's constructor, shown by `app-otp-form`. */
@Guarded('otp-form')
export class OtpForm {
  private readonly commonService = inject(CommonService);

  /** `loginGenForm` is neither form: the account is being opened. */
  readonly loginForm = signal<'loginMobForm' | 'loginOtpForm' | 'loginGenForm'>('loginMobForm');
  readonly mobNo = signal('');
  readonly loginOtp = signal('');
  /** Why no code is sent. */
  readonly refused = signal<{ text: string; code?: string } | undefined>(undefined);
  readonly loginVerifyMsg = signal('');
  /** Stands in place of "Continue" until the number is changed. */
  readonly instead = signal<{ label: string; run: () => unknown } | undefined>(undefined);
  readonly resend = resendCountdown();
  readonly mobErr = computed(() => !/^\d{10}$/.test(this.mobNo()));
  readonly otpErr = computed(() => !/^\d{6}$/.test(this.loginOtp()));

  constructor(private readonly road: OtpRoad) {}

  /** Each change of the number starts anew. */
  numberChanged(mobNo: string): void {
    this.mobNo.set(mobNo);
    this.refused.set(undefined);
    this.instead.set(undefined);
  }

  otpValue(otp: string): void {
    this.loginOtp.set(otp);
    this.loginVerifyMsg.set('');
  }

  /** Not while the number is being typed. */
  validationMsg(): void {
    if (this.mobErr()) this.refused.set({ text: 'Please enter your 10 digit mobile number.' });
  }

  async loginGenOtp(): Promise<void> {
    if (this.mobErr()) return this.validationMsg();
    const mobNo = this.mobNo();
    this.otpValue('');
    this.numberChanged(mobNo);
    const here = this.commonService.visit();
    const answer = await this.commonService.request(this.road.generate(mobNo), { loader: true });
    this.road.asked?.();
    if (answer.ok) {
      this.loginForm.set('loginOtpForm');
      this.resend.start();
      return;
    }
    if (!here()) return;
    if (answer.code === 'AP209') {
      this.openMobForm();
      await this.commonService.tell(answer.text);
      return;
    }
    const unknown = answer.code === 'AP101' && this.road.unknownNumber;
    const text = unknown ? await unknown(mobNo, answer.text) : answer.text || OFFLINE;
    if (text) this.refused.set({ text, code: answer.code });
  }

  async loginVerifyOtp(): Promise<void> {
    if (this.otpErr()) return;
    this.loginVerifyMsg.set('');
    const mobNo = this.mobNo();
    const here = this.commonService.visit();
    const answer = await this.commonService.request(this.road.verify(this.loginOtp(), mobNo), { loader: true });
    if (!here()) return;
    const token = answer.ok && answer.reply.data?.authToken;
    if (token) {
      this.loginForm.set('loginGenForm');
      if (!(await this.road.accepted(token, mobNo))) this.showNumber();
    } else if (answer.ok) {
      this.loginVerifyMsg.set(answer.reply.message || SETTINGS.NO_WORDS_MSG);
    } else if (answer.code === 'AP210') {
      this.showNumber();
      await this.commonService.tell(answer.text);
    } else {
      this.loginVerifyMsg.set(answer.text || OFFLINE);
    }
  }

  openMobForm(): void {
    this.numberChanged('');
    this.showNumber();
  }

  backToLogin(): void {
    if (this.loginForm() === 'loginMobForm') this.road.leave();
    if (this.loginForm() === 'loginOtpForm') this.showNumber();
  }

  private showNumber(): void {
    this.otpValue('');
    this.refused.set(undefined);
    this.loginForm.set('loginMobForm');
  }
}
