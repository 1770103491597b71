import { Service } from '@angular/core';
import { later } from './core/page/later';

/** The UI kit's own loading overlay. */
@Service()
export class LoaderService {
  private readonly overlays = later(() =>
    import('@ionic/angular/loading-controller').then((file) => file.LoadingController),
  );
  private overlay?: Promise<HTMLIonLoadingElement>;

  showLoader(): void {
    this.overlay ??= this.overlays()
      .then((overlays) => overlays.create({ spinner: 'lines', cssClass: 'custom-loader-class' }))
      .then(async (overlay) => {
        await overlay.present();
        return overlay;
      });
  }

  /** Also takes away an overlay that is still on its way. */
  async hideLoader(): Promise<void> {
    const overlay = this.overlay;
    this.overlay = undefined;
    await (await overlay?.catch(() => undefined))?.dismiss();
  }
}
