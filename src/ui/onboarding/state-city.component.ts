/*
 * Offers two pickers whose values live in the caller's form. The states are requested once, at
 * construction; the name in the state field is then looked up among them for its code, and an
 * effect on that code fetches the cities.
 */
import { Component, computed, effect, inject, input, untracked } from '@angular/core';
import { type FieldTree, FormField } from '@angular/forms/signals';
import { CommonService } from '../../services/common.service';
import { fetched } from '../../services/core/request/fetched';
import { onboardingService } from '../../services/onboarding.service';
import { PickerFieldComponent } from '../forms/picker-field.component';

/** A state and one of its cities, both by name. */
@Component({
  selector: 'app-state-city',
  host: { class: 'fields' },
  imports: [FormField, PickerFieldComponent],
  template: `
    <app-picker-field
      label="State *"
      placeholder="Select state"
      [options]="stateList()"
      [source]="states"
      [formField]="state()"
      (valueChange)="selectState()"
    />
    <app-picker-field
      label="City *"
      placeholder="Select city"
      [options]="cityList()"
      [source]="cities"
      [formField]="city()"
    />
  `,
})
export class StateCityComponent {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  readonly state = input.required<FieldTree<string>>();
  /** Disabled by its form while there is no state. */
  readonly city = input.required<FieldTree<string>>();

  protected readonly states = fetched(() => this.commonService.request(this.onboardingService.getStateList()));
  /**
   * Undefined while the states are not there, no state is chosen, or the list lacks the saved
   * name.
   */
  private readonly rtoCode = computed(
    () => this.states.value()?.data?.find(({ state }) => state === this.state()().value())?.rtoCode,
  );
  /**
   * The code is read when the request is made, so the effect below calls `load` only once there is
   * one.
   */
  protected readonly cities = fetched(() =>
    this.commonService.request(this.onboardingService.getCityList(this.rtoCode()!)),
  );
  protected readonly stateList = computed(() =>
    choices(
      this.state()().value(),
      this.states.value()?.data?.map(({ state }) => state),
    ),
  );
  /**
   * With no names yet, a saved 'Pune' gives a list of just 'Pune'; once the names include it, it
   * is not added twice.
   */
  protected readonly cityList = computed(() =>
    choices(
      this.city()().value(),
      this.cities.value()?.data?.map(({ city }) => city),
    ),
  );

  constructor() {
    void this.states.load();
    effect(() => {
      const known = this.rtoCode();
      // Only the code may trigger the effect; signals read while clearing or loading would
      // otherwise run it again.
      untracked(() => {
        // Comes before the check, so that cities of the former state do not linger when the new
        // one has no code.
        this.cities.clear();
        if (known) void this.cities.load();
      });
    });
  }

  /**
   * Hangs on the picker's change and not on the effect, which also runs when the states arrive and
   * would then wipe a saved city.
   */
  protected selectState(): void {
    this.city()().value.set('');
  }
}

/** What was saved stays chosen while the list is not there. */
const choices = (chosen: string, names: string[] = []): { value: string; text: string }[] =>
  (!chosen || names.includes(chosen) ? names : [chosen, ...names]).map((text) => ({ value: text, text }));
