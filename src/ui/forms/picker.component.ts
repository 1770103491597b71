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
import { SearchBoxComponent } from '../lists/search-box.component';
import { SkeletonRowsComponent } from '../lists/skeleton-rows.component';
import { TryAgainComponent } from '../page/try-again.component';
import type { Option, OptionSource } from './picker-field.component';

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
    SearchBoxComponent,
    SkeletonRowsComponent,
    TryAgainComponent,
  ],
  styleUrl: './picker.component.scss',
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title role="heading" aria-level="2">{{ heading() }}</ion-title>
        <ion-buttons slot="end">
          <ion-button aria-label="Close" (click)="dialog.dismiss()">
            <ion-icon slot="icon-only" name="close" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content>
      @if (searched()) {
        <app-search-box live [(text)]="text" />
      }
      @if (failed()) {
        <app-try-again [text]="source()?.failure()" (retry)="source()?.load()" />
      }
      @for (option of found(); track option.value) {
        <button type="button" [attr.aria-current]="option.value === chosen()" (click)="dialog.dismiss(option)">
          @if (option.logo) {
            <img alt="" [src]="option.logo" />
          }
          {{ option.text }}
        </button>
      } @empty {
        @if (source()?.loading()) {
          <app-skeleton-rows />
        } @else if (!failed()) {
          <p role="status">No data found</p>
        }
      }
    </ion-content>
  `,
})
export class PickerComponent {
  protected readonly dialog = inject(IonModalToken);
  readonly heading = input.required<string>();
  /** They may come while the dialog is open. */
  readonly options = input.required<Signal<readonly Option[]>>();
  readonly source = input<OptionSource>();
  readonly chosen = input<unknown>();
  readonly searched = input(true);
  protected readonly text = signal('');
  protected readonly found = computed(() => {
    const text = this.text().trim().toLowerCase();
    return this.options()().filter((option) => option.text.toLowerCase().includes(text));
  });

  protected readonly failed = computed(() => this.source()?.failure() !== undefined && !this.source()?.loading());

  constructor() {
    addIcons({ close });
    effect(() => {
      if (this.searched()) return;
      // A handful needs no more room than its rows.
      const rows = this.options()().length || 3;
      this.dialog.classList.add('low');
      this.dialog.style.setProperty('--height', `${72 + 54 * (rows + Number(this.failed()))}px`);
    });
  }
}
