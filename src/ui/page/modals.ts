import { createEnvironmentInjector, EnvironmentInjector, inject, Service, type Type } from '@angular/core';
import type { ModalController } from '@ionic/angular/modal-controller';
import { drawn } from '../../services/core/page/drawn';
import { Feedback } from '../../services/core/page/feedback';
import { Visits } from '../../services/core/page/page-life';
import { quiet } from '../../services/core/page/quiet';

type Load = () => Promise<Type<unknown>>;

/** Opens components as dialogs of their own. Inside, `inject(IonModalToken).dismiss(result)` closes with a result. */
@Service()
export class Modals {
  private readonly feedback = inject(Feedback);
  private readonly visits = inject(Visits);
  private readonly injector = inject(EnvironmentInjector);
  private opening = false;

  constructor() {
    // So that the first dialog opens without a wait; if this fails, opening tries again.
    void quiet()
      .then(() => this.controller())
      .catch(() => undefined);
  }

  /**
   * Gives the result, or nothing when the dialog was just closed. A second tap opens no second dialog. `load` may import the
   * component: a script that is lost on the way is asked for again at the user's word.
   */
  async open<R>(load: Load, name: string, inputs: Record<string, unknown> = {}): Promise<R | undefined> {
    if (this.opening) return undefined;
    this.opening = true;
    const modal = await this.present(load, name, inputs).finally(() => (this.opening = false));
    return (await modal?.onDidDismiss<R>())?.data;
  }

  private async present(load: Load, name: string, componentProps: Record<string, unknown>) {
    const waits = this.visits.patience();
    const scripts = await this.fetch(load);
    if (!scripts || !waits()) return undefined;
    const [component, controller] = scripts;
    const modal = await controller.create({ component, componentProps, htmlAttributes: { 'aria-label': name } });
    await this.visits.present(modal);
    return modal;
  }

  private async fetch(load: Load): Promise<[Type<unknown>, ModalController] | undefined> {
    try {
      const [component, controller] = await Promise.all([load(), this.controller(), drawn()]);
      return [component, controller];
    } catch {
      return (await this.feedback.askAgain('This could not be opened')) ? this.fetch(load) : undefined;
    }
  }

  private async controller() {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    return createEnvironmentInjector([ModalController], this.injector).get(ModalController);
  }
}
