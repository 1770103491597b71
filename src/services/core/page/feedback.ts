import { inject, Service } from '@angular/core';
import type { AlertOptions } from '@ionic/angular';
import { copyText, openShareSheet } from '../../../platform/device';
import { Guarded } from '../faults';
import { later } from './later';
import { Visits } from './page-life';

export interface Question {
  header: string;
  message?: string;
  yes: string;
  no?: string;
  /** The answer deletes or blocks something. */
  danger?: boolean;
  /** Only its buttons close it. */
  stays?: boolean;
  /** Begun inside the tap on yes: afterwards Safari lets no window open. */
  atOnce?: () => void;
}

/** Toasts and the alert, in the client's fixed styles. Their code comes after the first screen, before anyone can be offline. */
@Service()
@Guarded('feedback')
export class Feedback {
  private readonly toasts = later(() => import('@ionic/angular/toast-controller').then((file) => file.ToastController));
  private readonly alerts = later(() => import('@ionic/angular/alert-controller').then((file) => file.AlertController));
  private readonly visits = inject(Visits);

  private asking = false;
  private last?: { message: string; at: number; toast: Promise<HTMLIonToastElement> };
  private error?: Promise<HTMLIonToastElement>;

  simpleToast(message: string, duration = 2000): Promise<void> {
    return this.toast(message, duration, 'bottom', 'primary');
  }

  simpleEmailToast(message: string, duration = 5000): Promise<void> {
    return this.toast(message, duration, 'bottom', 'primary');
  }

  errorToast(message: string): Promise<void> {
    return this.toast(message, 5000, 'top', 'danger');
  }

  /** For a new try: above its result, what was said of the one before would read as the answer. */
  endError(): void {
    if (this.last?.toast === this.error) this.last = undefined; // the new try may say the same, and must
    void this.error?.then((toast) => toast.dismiss()).catch(() => undefined);
    this.error = undefined;
  }

  /** Gone before a second press of the back button would be too late. */
  exitToast(message: string, duration = 900): Promise<void> {
    return this.toast(message, duration, 'top', 'primary');
  }

  async simpleAlert(header: string, message: string): Promise<void> {
    await this.alert({ header, message, buttons: [{ text: 'OK', cssClass: 'go' }] });
  }

  /** Ends when the user has read it. `stays`: only the button closes it, for what must not be missed. */
  async tell(message: string, { button = 'OK', stays = false } = {}): Promise<void> {
    const alert = await this.alert({ message, backdropDismiss: !stays, buttons: [{ text: button, cssClass: 'go' }] });
    await alert.onDidDismiss();
  }

  /** Whether the user agreed. Leaving the question means no. */
  async ask(question: Question): Promise<boolean> {
    return (await this.answer(question)) === 'yes';
  }

  /** The button that the user took; nothing when he left the question. A second tap asks no second one. */
  async answer({
    yes,
    no = 'Cancel',
    danger = false,
    stays = false,
    atOnce = () => undefined,
    ...question
  }: Question): Promise<'yes' | 'no' | undefined> {
    if (this.asking) return undefined;
    this.asking = true;
    const buttons = [
      { text: no, role: 'no' },
      { text: yes, role: 'yes', cssClass: danger ? 'delete' : 'go', handler: atOnce },
    ];
    const alert = await this.alert({ ...question, backdropDismiss: !stays, buttons }, true)
      .catch(() => undefined)
      .finally(() => (this.asking = false));
    // Where the network went before the dialog's script was there, the browser's own dialog asks.
    if (!alert) {
      if (!confirm([question.header, question.message].filter(Boolean).join('\n\n'))) return undefined;
      atOnce();
      return 'yes';
    }
    const { role } = await alert.onDidDismiss();
    return role === 'yes' || role === 'no' ? role : undefined;
  }

  /** For what did not arrive: whether to ask for it once more. */
  askAgain(header: string): Promise<boolean> {
    return this.ask({ header, message: 'Please check your internet connection.', yes: 'Try again' });
  }

  /** The option that the user took; nothing when the question was left. */
  async choose<T extends string>({
    options,
    ...question
  }: Pick<Question, 'header' | 'message'> & { options: readonly T[] }): Promise<T | undefined> {
    const buttons = [...options, 'Cancel'].map((text) => ({ text, role: text }));
    const alert = await this.alert({ ...question, buttons }, true);
    const { role } = await alert.onDidDismiss();
    return options.find((option) => option === role);
  }

  /** The text that the user entered; nothing when the question was left. */
  async askText(header: string): Promise<string | undefined> {
    const buttons = [
      { text: 'Cancel', role: 'cancel' },
      { text: 'Ok', role: 'confirm', cssClass: 'go' },
    ];
    const inputs = [{ name: 'text', type: 'textarea' as const, attributes: { 'aria-label': header } }];
    const alert = await this.alert({ header, inputs, buttons }, true);
    const { role, data } = await alert.onDidDismiss<{ values?: { text?: string } }>();
    return role === 'confirm' ? (data?.values?.text ?? '') : undefined;
  }

  /** Some browsers forbid it. Told nothing, the user would paste what he had copied before. */
  async copy(text: string, message: string): Promise<void> {
    const copied = await copyText(text).then(
      () => true,
      () => false,
    );
    await (copied ? this.simpleToast(message, 500) : this.errorToast('This could not be copied.'));
  }

  /** Opens the device's share sheet; false where none opens. Closing it without sharing is no fault. */
  share(text: string, more: { title?: string; url?: string } = {}): Promise<boolean> {
    return openShareSheet({ text, ...more });
  }

  /** What the user is told may outlast the page; what he is asked may not. */
  private async alert(options: AlertOptions, asked = false): Promise<HTMLIonAlertElement> {
    const alerts = await this.alerts();
    const alert = await alerts.create({ mode: 'ios', cssClass: 'my-custom-class', ...options });
    await (asked ? this.visits.present(alert) : alert.present());
    return alert;
  }

  private async toast(message: string, duration: number, position: 'top' | 'bottom', color: string): Promise<void> {
    const equal = this.last?.message === message ? this.last : undefined;
    if (!message || (equal && Date.now() - equal.at < 1000)) return; // requests that fail together say it once
    const toast = this.toasts().then((toasts) =>
      toasts.create({ message, duration, position, color, cssClass: ['toastClass', position] }),
    );
    this.last = { message, at: Date.now(), toast };
    if (color === 'danger') this.error = toast;
    await (await equal?.toast.catch(() => undefined))?.dismiss();
    const shown = await toast.catch(() => undefined);
    if (shown) return shown.present();
    window.alert(message); // the network went before the script was there: the browser's own dialog tells
  }
}
