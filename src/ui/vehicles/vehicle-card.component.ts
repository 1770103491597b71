import { Component, computed, input, output, signal } from '@angular/core';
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
import { PadKeyComponent } from '../page/pad-key.component';
import { type Pair, PairsComponent } from '../page/pairs.component';

/** A vehicle as the lists show it. */
export interface ListedVehicle {
  /** The registration number, by which the backend knows the vehicle. */
  vrn: string;
  /** What its plate shows: the chassis number as long as it has no registration. */
  plate: string;
  commercial?: boolean;
  /** In place of "Non Commercial Vehicle". */
  kind?: string;
  icon?: string;
  /** For display; several are joined by commas. */
  status: string;
  tagClass?: string;
  tagId?: string;
}

export interface VehicleAction {
  text: string;
  icon: string;
  disabled?: boolean;
  run: () => Promise<unknown>;
}

/** The closed card's right side. */
export interface VehicleNote {
  label: string;
  lines: { text?: string; hue?: string }[];
}

@Component({
  selector: 'app-vehicle-card',
  imports: [ActionDirective, IonIcon, PadKeyComponent, PairsComponent],
  host: { class: 'panel' },
  styleUrl: './vehicle-card.component.scss',
  template: `
    @let shown = vehicle();
    <button type="button" class="head" [attr.aria-expanded]="open()" (click)="toggle()">
      <ion-icon [name]="shown.icon ?? 'car'" aria-hidden="true" [style.color]="note().lines[0]?.hue" />
      <span class="name">
        <strong class="plate" [class.commercial]="shown.commercial">{{ shown.plate }}</strong>
        @if (shown.commercial !== undefined) {
          <small>{{ shown.commercial ? 'Commercial Vehicle' : (shown.kind ?? 'Non Commercial Vehicle') }}</small>
        }
      </span>
      <span class="note">
        <small>{{ note().label }}</small>
        @for (line of note().lines; track $index) {
          <strong [style.color]="line.hue">{{ line.text }}</strong>
        }
      </span>
    </button>
    @if (open()) {
      <app-pairs [pairs]="pairs()" />
      <div class="pad">
        @for (action of keys(); track action.text) {
          <button appPadKey type="button" [icon]="action.icon" [disabled]="action.disabled" [appAction]="action.run">
            {{ action.text }}
          </button>
        }
      </div>
    }
  `,
})
export class VehicleCardComponent<V extends ListedVehicle> {
  readonly vehicle = input.required<V>();
  readonly noteOf = input.required<(vehicle: V) => VehicleNote>();
  readonly details = input.required<(vehicle: V) => Pair[]>();
  readonly actions = input.required<(vehicle: V) => VehicleAction[]>();
  /** The user opened or closed the card. */
  readonly toggled = output<boolean>();

  protected readonly open = signal(false);
  protected readonly note = computed(() => this.noteOf()(this.vehicle()));
  protected readonly pairs = computed(() => this.details()(this.vehicle()));
  protected readonly keys = computed(() => this.actions()(this.vehicle()));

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
