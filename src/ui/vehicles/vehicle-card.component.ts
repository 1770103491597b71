import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  car,
  cloudUploadOutline,
  eyeOutline,
  pauseCircleOutline,
  playCircleOutline,
  receiptOutline,
  speedometerOutline,
  trashOutline,
} from 'ionicons/icons';
import { ActionDirective } from '../page/action.directive';
import { leastTile, PadKeyComponent } from '../page/pad-key.component';
import { type Pair, PairsComponent } from '../page/pairs.component';

interface Line {
  text?: string;
  hue?: string;
}

/** A vehicle as the lists show it. */
export interface ListedVehicle {
  /** The registration number, by which the backend knows the vehicle. */
  vrn: string;
  /** What its plate shows: the chassis number as long as it has no registration. */
  plate: string;
  /** Tells its rows apart where a vehicle has one for each of its tags. */
  key?: string;
  commercial?: boolean;
  /** Below the plate, in place of whether the vehicle is commercial. */
  about?: Line[];
  icon?: string;
  /** Of the icon; by default that of the first line at the right. */
  hue?: string;
  /** For display; several are joined by commas. */
  status: string;
  tagClass?: string;
  tagId?: string;
}

export interface VehicleAction {
  text: string;
  /** What it does, where the text does not say so. */
  label?: string;
  icon?: string;
  disabled?: boolean;
  run: () => Promise<unknown>;
}

/** The closed card's right side. */
export interface VehicleNote {
  label?: string;
  lines: Line[];
  logo?: string;
}

/** A vehicle in a list. With details it can be opened. */
@Component({
  selector: 'app-vehicle-card',
  imports: [ActionDirective, IonButton, IonIcon, NgTemplateOutlet, PadKeyComponent, PairsComponent],
  styleUrl: './vehicle-card.component.scss',
  template: `
    @let shown = vehicle();
    <div class="top">
      @if (pairs()) {
        <button type="button" class="head" [attr.aria-expanded]="open()" (click)="toggle()">
          <ng-container [ngTemplateOutlet]="head" />
        </button>
      } @else {
        <div class="head"><ng-container [ngTemplateOutlet]="head" /></div>
      }
      @if (offer(); as action) {
        <ion-button
          size="small"
          [fill]="pairs() ? 'clear' : 'outline'"
          [attr.aria-label]="action.label"
          [appAction]="action.run"
        >
          {{ action.text }}
          @if (action.icon; as icon) {
            <ion-icon slot="end" aria-hidden="true" [name]="icon" />
          }
        </ion-button>
      }
    </div>
    @if (open() && pairs(); as pairs) {
      <div class="more">
        <app-pairs [pairs]="pairs" />
        <div class="pad" [style.--least]="least()">
          @for (action of keys(); track action.text) {
            <button appPadKey type="button" [icon]="action.icon!" [disabled]="action.disabled" [appAction]="action.run">
              {{ action.text }}
            </button>
          }
        </div>
      </div>
    }
    <ng-template #head>
      <ion-icon [name]="shown.icon ?? 'car'" aria-hidden="true" [style.color]="shown.hue ?? note()?.lines?.[0]?.hue" />
      <span class="name">
        <strong class="plate" [class.commercial]="shown.commercial">{{ shown.plate }}</strong>
        @for (line of about(); track $index) {
          <small [style.color]="line.hue">{{ line.text }}</small>
        }
      </span>
      @if (note(); as note) {
        <span class="note">
          <small>{{ note.label }}</small>
          @for (line of note.lines; track $index) {
            <strong [style.color]="line.hue">{{ line.text }}</strong>
          }
        </span>
        @if (note.logo; as logo) {
          <img alt="" [src]="logo" />
        }
      }
    </ng-template>
  `,
})
export class VehicleCardComponent<V extends ListedVehicle> {
  readonly vehicle = input.required<V>();
  readonly noteOf = input<(vehicle: V) => VehicleNote>();
  readonly details = input<(vehicle: V) => Pair[]>();
  /** Below the details. */
  readonly actions = input<(vehicle: V) => VehicleAction[]>();
  /** The one action that is offered without opening the card. */
  readonly offerOf = input<(vehicle: V) => VehicleAction>();
  /** The user opened or closed the card. */
  readonly toggled = output<boolean>();

  protected readonly open = signal(false);
  protected readonly about = computed(() => {
    const { about, commercial } = this.vehicle();
    if (about || commercial === undefined) return about ?? [];
    return [{ text: commercial ? 'Commercial Vehicle' : 'Non Commercial Vehicle' } as Line];
  });
  protected readonly note = computed(() => this.noteOf()?.(this.vehicle()));
  protected readonly pairs = computed(() => this.details()?.(this.vehicle()));
  protected readonly keys = computed(() => this.actions()?.(this.vehicle()));
  protected readonly least = computed(() => leastTile(this.keys()?.map(({ text }) => text)));
  protected readonly offer = computed(() => this.offerOf()?.(this.vehicle()));

  constructor() {
    addIcons({
      car,
      cloudUploadOutline,
      eyeOutline,
      pauseCircleOutline,
      playCircleOutline,
      receiptOutline,
      speedometerOutline,
      trashOutline,
    });
  }

  protected toggle(): void {
    this.open.update((open) => !open);
    this.toggled.emit(this.open());
  }
}
