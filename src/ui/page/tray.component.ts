import { afterRenderEffect, Component, computed, ElementRef, inject, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { drawn } from '../../services/core/page/drawn';
import { shield } from '../../services/core/page/shield';

const BUTTONS = 'button, ion-button, ion-fab-button, ion-item';
const ABOVE_PAGE = '.tray, ion-modal, ion-alert, ion-popover';

/** The page's own button that was tapped last. The focus does not tell: on an iPhone a tapped button has none. */
let opener: HTMLElement | undefined;
const remember = ({ target }: Event): void => {
  const button = target instanceof Element ? target.closest<HTMLElement>(BUTTONS) : undefined;
  if (button && !button.closest(ABOVE_PAGE)) opener = button;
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
  }

  private async takeFocus(): Promise<void> {
    await drawn();
    await drawn(); // a form in it stands only now, and is to be in sight
    if (!this.shown()) return;
    this.host.focus({ preventScroll: true });
    const top = innerHeight - this.host.offsetHeight; // once it has come in
    if (opener && opener.getBoundingClientRect().bottom > top) opener.scrollIntoView({ block: 'nearest' });
  }

  protected close(): void {
    this.open.set('');
    this.closed.emit();
    // The UI kit's buttons keep what can have the focus inside.
    (opener?.shadowRoot?.querySelector('button') ?? opener)?.focus({ preventScroll: true });
  }
}
