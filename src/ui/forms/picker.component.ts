/*
 * Shows the options of a picker field in a modal and hands the one clicked to `dismiss`, from
 * where the field takes it; the close button dismisses with nothing. Options come in as a signal,
 * not as a plain list, so rows that load later appear in the open dialog. They pass through the
 * search text into `found`, and `sliced` turns that into the pages that the template draws. The
 * state of `source` runs alongside, for loading, failure and another try.
 */
import { Component, computed, effect, inject, input, type Signal, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { ListFrameComponent } from '../lists/list-frame.component';
import { contains } from '../lists/narrowed';
import { SearchBoxComponent } from '../lists/search-box.component';
import { sliced } from '../lists/sliced';
import type { Option, OptionSource } from './picker-field.component';

/**
 * Ten options still count as a handful: the search appears from the eleventh on.
 */
const HANDFUL = 10;

/** A long list to choose one from, in a dialog. Closes with the option taken. */
@Component({
  selector: 'app-picker',
  imports: [
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonIcon,
    IonTitle,
    IonToolbar,
    ListFrameComponent,
    SearchBoxComponent,
  ],
  styleUrl: './picker.component.scss',
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title role="heading" aria-level="2"
          ><span>{{ heading() }}</span></ion-title
        >
        <ion-buttons slot="end">
          <ion-button aria-label="Close" (click)="dialog.dismiss()">
            <ion-icon slot="icon-only" name="close" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @if (searchable()) {
        <app-search-box live [(text)]="text" />
      }
      <app-list-frame empty="No data found" [list]="list">
        @for (page of list.pages(); track $index) {
          <div class="rows">
            @for (option of page; track option.value) {
              <button type="button" [attr.aria-current]="option.value === chosen()" (click)="dialog.dismiss(option)">
                @if (option.logo) {
                  <img alt="" [src]="option.logo" />
                }
                {{ option.text }}
              </button>
            }
          </div>
        }
      </app-list-frame>
    </ion-content>
  `,
})
export class PickerComponent {
  protected readonly dialog = inject(IonModalToken);
  readonly heading = input.required<string>();
  /** They may come while the dialog is open. */
  readonly options = input.required<Signal<readonly Option[]>>();
  readonly source = input<OptionSource>();
  /**
   * Compared with `===` to mark the present row, so an object would match only if it is the same
   * instance.
   */
  readonly chosen = input<unknown>();
  /** Without it, only a list that turns out long has a search. */
  readonly searched = input(true);
  protected readonly searchable = computed(() => this.searched() || this.options()().length > HANDFUL);
  protected readonly text = signal('');
  /**
   * Undefined stands for not known yet, an empty array for nothing found. While loading, one
   * option gives undefined and two are listed at once. The count is taken before the search, so a
   * search that leaves one row does not bring the waiting back.
   */
  private readonly found = computed(() => {
    // A single one may be what was chosen before: it is offered without the list.
    const waiting = this.source()?.loading() && this.options()().length < 2;
    return waiting ? undefined : this.options()().filter(({ text }) => contains(text, this.text()));
  });
  /**
   * The options are all here at once, so there is nothing further to fetch: `done` is fixed and
   * `more` does nothing. Only `retry` reaches the source.
   */
  protected readonly list = sliced(
    {
      rows: this.found,
      failed: computed(() => !!this.source()?.failed()),
      failure: computed(() => this.source()?.failure()),
      loading: computed(() => !!this.source()?.loading()),
      again: signal(false),
      done: signal(true),
      place: () => undefined,
      more: async () => undefined,
      retry: async () => this.source()?.load(),
    },
    this.text,
  );

  constructor() {
    addIcons({ close });
    // Runs again when options arrive, so the dialog grows with them.
    effect(() => {
      if (this.searched()) return;
      // A handful needs no more room than its rows.
      const rows = this.options()().length;
      const low = !this.searchable();
      this.dialog.classList.toggle('low', low);
      // Three rows give 72 + 54 * 3 = 234px, and none yet gives 480px. From eleven rows on, null
      // removes the property, and the stylesheet's height holds again.
      this.dialog.style.setProperty('--height', low ? `${rows ? 72 + 54 * rows : 480}px` : null);
    });
  }
}
