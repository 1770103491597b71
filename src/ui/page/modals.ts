import { createEnvironmentInjector, EnvironmentInjector, inject, Service, type Type } from '@angular/core';
import { quiet } from '../../services/core/quiet';

/** Opens components as dialogs of their own. Inside, `inject(IonModalToken).dismiss(result)` closes with a result. */
@Service()
export class Modals {
  private readonly injector = inject(EnvironmentInjector);

  constructor() {
    // So that the first dialog opens without a wait; if this fails, opening tries again.
    void quiet()
      .then(() => this.controller())
      .catch(() => undefined);
  }

  /** Gives the result, or nothing when the dialog was just closed. */
  async open<R>(component: Type<unknown>, name: string, inputs: Record<string, unknown> = {}): Promise<R | undefined> {
    const controller = await this.controller();
    const modal = await controller.create({
      component,
      componentProps: inputs,
      htmlAttributes: { 'aria-label': name },
    });
    await modal.present();
    return (await modal.onDidDismiss<R>()).data;
  }

  private async controller() {
    const { ModalController } = await import('@ionic/angular/modal-controller');
    return createEnvironmentInjector([ModalController], this.injector).get(ModalController);
  }
}
