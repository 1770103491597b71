import {
  afterRenderEffect,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  model,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { drawn } from '../../services/core/page/drawn';
import { shield } from '../../services/core/page/shield';

const BUTTONS = 'button, ion-button, ion-fab-button, ion-item';
const ABOVE_PAGE = '.tray, ion-modal, ion-alert, ion-popover';

/** The page's own button that was tapped last. The focus does not tell: on an iPhone a tapped button has none. */
const opener = signal<HTMLElement | undefined>(undefined);
const remember = ({ target }: Event): void => {
  const button = target instanceof Element ? target.closest<HTMLElement>(BUTTONS) : undefined;
  if (button && !button.closest(ABOVE_PAGE)) opener.set(button);
};
document.addEventListener('click', remember, true);

/**
 * Details or a short form over the foot of the page; in a wide window it stands in the side column. All trays of a page
 * share one signal that names the open one, so opening one closes the other.
 */
@Component({
  selector: 'app-tray',
  imports: [IonIcon],
  host: {
    class: 'tray',
    role: 'dialog',
    tabindex: '-1',
    '[attr.aria-label]': 'heading()',
    '[hidden]': '!shown()',
    '(keydown.escape)': 'close()',
  },
  styleUrl: './tray.component.scss',
  template: `
    <header role="none">
      <h2>{{ heading() }}</h2>
      <button type="button" aria-label="Close" (click)="close()">
        <ion-icon name="chevron-down" aria-hidden="true" />
      </button>
    </header>
    <ng-content />
  `,
})
export class TrayComponent<Name extends string> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly platform = inject(Platform);
  readonly name = input.required<Name>();
  readonly heading = input.required<string>();
  /** The name of the tray that is open on this page; empty when none is. */
  readonly open = model.required<Name | ''>();
  /** The user closed it, by its button, Escape or the phone's back button. */
  readonly closed = output();
  protected readonly shown = computed(() => this.open() === this.name());

  constructor() {
    addIcons({ chevronDown });
    afterRenderEffect((onCleanup) => {
      if (!this.shown()) return;
      const page = this.host.closest('.ion-page');
      shield(page);
      void this.takeFocus();
      // Above the page's own handler, below dialogs. The page may lie under another one by now.
      const back = this.platform.backButton.subscribeWithPriority(50, (next) => {
        if (this.host.getClientRects().length) this.close();
        else next();
      });
      onCleanup(() => {
        back.unsubscribe();
        shield(page);
      });
    });
    // Another row may fill it while it is open. What is tapped in its own column does not: that stays in its place.
    afterRenderEffect(() => {
      const from = this.shown() && opener();
      if (from && !this.host.closest('.side')?.contains(from)) this.reveal();
    });
  }

  /** From its top: browsers remember where the one before was left. In the side column it may stand below what is seen. */
  private reveal(): void {
    this.host.scrollTop = 0;
    const column = this.host.closest('.side');
    if (!column) return;
    const [tray, seen] = [this.host, column].map((part) => part.getBoundingClientRect());
    column.scrollTop += Math.min(Math.max(tray.bottom - seen.bottom, 0), tray.top - seen.top);
  }

  private async takeFocus(): Promise<void> {
    await drawn();
    await drawn(); // a form in it stands only now, and is to be in sight
    if (!this.shown()) return;
    this.host.focus({ preventScroll: true });
    const top = innerHeight - this.host.offsetHeight; // once it has come in
    const from = opener();
    if (from && from.getBoundingClientRect().bottom > top) from.scrollIntoView({ block: 'nearest' });
    this.reveal();
  }

  protected close(): void {
    this.open.set('');
    this.closed.emit();
    // The UI kit's buttons keep what can have the focus inside.
    const from = opener();
    (from?.shadowRoot?.querySelector('button') ?? from)?.focus({ preventScroll: true });
  }
}
