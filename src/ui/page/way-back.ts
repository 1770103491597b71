import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { onHardwareBack } from '../../services/core/page/page-life';

/** The way back to a page, for the header's arrow; the phone's back button takes it too. For a page's field. */
export function wayBack(path: string): () => Promise<boolean> {
  const nav = inject(NavController);
  const back = () => nav.navigateBack(path);
  onHardwareBack(back);
  return back;
}
