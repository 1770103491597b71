import { createEnvironmentInjector, EnvironmentInjector, inject, Service, type Type } from '@angular/core';
import { quiet } from '../../services/core/quiet';

/** Opens components as dialogs of their own. Inside, `inject(IonModalToken).dismiss(result)` closes with a result. */
@Service()
export class Modals {
  private readonly injector = inject(EnvironmentInjector);
  private opening = false;

  constructor() {
    // So that the first dialog opens without a wait; if this fails, opening tries again.
    void quiet()
      .then(() => this.controller())
      .catch(() => undefined);
  }

  /** Gives the result, or nothing when the dialog was just closed. A second tap opens no second dialog. */
  async open<R>(component: Type<unknown>, name: string, inputs: Record<string, unknown> = {}): Promise<R | undefined> {
    if (this.opening) return undefined;
    this.opening = true;
    const modal = await this.present(component, name, inputs).finally(() => (this.opening = false));
    return (await modal.onDidDismiss<R>()).data;
  }

  private async present(component: Type<unknown>, name: string, componentProps: Record<string, unknown>) {
    const controller = await this.controller();
    const modal = await controller.create({ component, componentProps, htmlAttributes: { 'aria-label': name } });
    await modal.present();
    return modal;
  }

  private async controller() {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    return createEnvironmentInjector([ModalController], this.injector).get(ModalController);
  }
}
