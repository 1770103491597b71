import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { type FieldTree, FormField } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { CommonService } from '../../services/common.service';
import { fetched } from '../../services/core/fetched';
import { onboardingService } from '../../services/onboarding.service';
import { PickerFieldComponent } from '../forms/picker-field.component';

/** A state and one of its cities, both by name. */
@Component({
  selector: 'app-state-city',
  imports: [FormField, IonButton, PickerFieldComponent],
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
  `,
  template: `
    <app-picker-field
      label="State *"
      placeholder="Select state"
      [options]="stateList()"
      [formField]="state()"
      (valueChange)="selectState()"
    />
    <app-picker-field label="City *" placeholder="Select city" [options]="cityList()" [formField]="city()" />
    @if (failed(); as list) {
      <div role="alert">
        {{ list.failure() || 'This list could not be loaded' }}
        <ion-button fill="outline" size="small" (click)="list.load()">Try again</ion-button>
      </div>
    }
  `,
})
export class StateCityComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  readonly state = input.required<FieldTree<string>>();
  /** Disabled by its form while there is no state. */
  readonly city = input.required<FieldTree<string>>();

  private readonly states = fetched(() => this.commonService.request(this.onboardingService.getStateList()));
  private readonly rtoCode = computed(
    () => this.states.value()?.data.find(({ state }) => state === this.state()().value())?.rtoCode,
  );
  private readonly cities = fetched(() =>
    this.commonService.request(this.onboardingService.getCityList(this.rtoCode()!), { loader: true }),
  );
  protected readonly stateList = computed(() => choices(this.states.value()?.data.map(({ state }) => state)));
  /** The saved city stays chosen while the list is not there. */
  protected readonly cityList = computed(() => {
    const names = this.cities.value()?.data?.map(({ city }) => city) ?? [];
    const chosen = this.city()().value();
    return choices(!chosen || names.includes(chosen) ? names : [chosen, ...names]);
  });
  protected readonly failed = computed(() =>
    [this.states, this.cities].find((list) => list.failure() !== undefined && !list.loading()),
  );

  constructor() {
    void this.states.load();
    effect(() => {
      const known = this.rtoCode();
      untracked(() => {
        this.cities.clear();
        if (known) void this.cities.load();
      });
    });
  }

  protected selectState(): void {
    this.city()().value.set('');
  }
}

const choices = (names: string[] = []): { value: string; text: string }[] =>
  names.map((text) => ({ value: text, text }));
