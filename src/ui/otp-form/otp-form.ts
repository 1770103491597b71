import { computed, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { OFFLINE } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { pinHistory } from '../../services/core/page/exit';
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
  /** Opens the account, unless it is no longer awaited, and leaves the page; or gives false. */
  accepted(authToken: string, mobNo: string, awaited: () => boolean): Promise<boolean>;
  /** A number without an account: gives what to say of it, or nothing when the user was sent on. */
  unknownNumber?(mobNo: string, text: string): Promise<string | undefined>;
  /** Back from the number. */
  leave(): unknown;
}

/** Proves a mobile number by the code that is sent to it. Made in a page's constructor, shown by `app-otp-form`. */
@Guarded('otp-form')
export class OtpForm {
  private readonly commonService = inject(CommonService);

  /** `loginGenForm` is neither form: the account is open, and the page about to be left. */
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
  /**
   * The last one: whoever waits long may go back, and ask again or for another number. Until he does, an answer still
   * counts: a code is good for one use.
   */
  private question = {};

  constructor(private readonly road: OtpRoad) {}

  /** Each change of the number starts anew. */
  numberChanged(mobNo: string): void {
    this.question = {};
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
    const waits = this.commonService.patience();
    const awaited = this.awaited();
    const answer = await this.commonService.request(this.road.generate(mobNo), { loader: true, change: true });
    this.road.asked?.();
    if (!awaited()) return;
    if (answer.ok) {
      this.loginForm.set('loginOtpForm');
      this.resend.start();
      pinHistory(); // leaving by accident would cost the code
      return;
    }
    if (!waits()) return;
    if (answer.code === 'AP209') {
      this.openMobForm();
      await this.commonService.tell(answer.text);
      return;
    }
    const unknown = answer.code === 'AP101' && this.road.unknownNumber;
    const text = unknown ? await unknown(mobNo, answer.text) : answer.text || OFFLINE;
    if (text && awaited()) this.refused.set({ text, code: answer.code });
  }

  async loginVerifyOtp(): Promise<void> {
    if (this.otpErr()) return;
    this.loginVerifyMsg.set('');
    const mobNo = this.mobNo();
    const [here, last] = [this.commonService.visit(), this.awaited()];
    const awaited = (): boolean => here() && last();
    const answer = await this.commonService.request(this.road.verify(this.loginOtp(), mobNo), { loader: true });
    if (!awaited()) return;
    const token = answer.ok && answer.reply.data?.authToken;
    if (token) {
      if (!(await this.road.accepted(token, mobNo, awaited)) && awaited()) this.showNumber();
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

  /** For a new question: gives whether its answer still counts. */
  private awaited(): () => boolean {
    const own = (this.question = {});
    return () => own === this.question;
  }

  private showNumber(): void {
    this.otpValue('');
    this.refused.set(undefined);
    this.loginForm.set('loginMobForm');
  }
}
