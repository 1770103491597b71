import { Component, computed, inject, input, type OnInit, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close, search } from 'ionicons/icons';
import type { Option } from './picker-field.component';

/** A long list to choose one from, in a dialog. Closes with the option taken. */
@Component({
  selector: 'app-picker',
  imports: [IonButton, IonButtons, IonContent, IonHeader, IonIcon, IonInput, IonTitle, IonToolbar],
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
        <ion-input
          aria-label="Search"
          placeholder="Search"
          type="search"
          (ionInput)="text.set($event.detail.value ?? '')"
        >
          <ion-icon slot="start" name="search" aria-hidden="true" />
        </ion-input>
      }
      @for (option of found(); track option.value) {
        <button type="button" [attr.aria-current]="option.value === chosen()" (click)="dialog.dismiss(option)">
          @if (option.logo) {
            <img alt="" [src]="option.logo" />
          }
          {{ option.text }}
        </button>
      } @empty {
        <p role="status">No data found</p>
      }
    </ion-content>
  `,
})
export class PickerComponent implements OnInit {
  protected readonly dialog = inject(IonModalToken);
  readonly heading = input.required<string>();
  readonly options = input.required<readonly Option[]>();
  readonly chosen = input<unknown>();
  readonly searched = input(true);
  protected readonly text = signal('');
  protected readonly found = computed(() => {
    const text = this.text().trim().toLowerCase();
    return this.options().filter((option) => option.text.toLowerCase().includes(text));
  });

  constructor() {
    addIcons({ close, search });
  }

  ngOnInit(): void {
    if (this.searched()) return;
    // A handful needs no more room than its rows.
    this.dialog.classList.add('low');
    this.dialog.style.setProperty('--height', `${72 + 54 * this.options().length}px`);
  }
}
