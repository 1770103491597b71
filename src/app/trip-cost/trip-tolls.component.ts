/*
 * Lists the toll plazas between the first and the last place of a trip, in rows that one computed
 * value builds from either of two inputs. Planned plazas give plain rows with a fare. Passed ones
 * can also carry a struck-out estimate and a reason, and a tap on the reason hands the plaza to
 * the parent, which has to do the explaining.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { toll } from '../../ui/vehicles/toll-icon';
import type { PassedPlaza, TripPlaza } from '../../services/records/trip.records';
import { plainMoney } from '../../services/core/text/amounts';

/** The toll plazas on a route, or those that were passed, with what differed from the estimate. */
@Component({
  selector: 'app-trip-tolls',
  imports: [IonIcon],
  styleUrl: './trip-tolls.component.scss',
  template: `
    <p>
      There are total <strong>{{ rows().length }}</strong> Toll Plaza's from <strong>{{ from() }}</strong> to
      <strong>{{ to() }}</strong>.
    </p>
    <ul>
      @for (row of rows(); track $index) {
        <li [class.missing]="row.reason === 'toll not available'">
          <ion-icon name="toll" aria-hidden="true" />
          <span class="name">
            <strong>{{ row.name }}</strong>
            <span>{{ row.city }}</span>
          </span>
          <span class="fare">
            <strong>
              @if (row.estimated) {
                <s>{{ row.estimated }}</s>
              }
              {{ row.fare }}
            </strong>
            @if (row.reason) {
              <button
                type="button"
                [class.mismatch]="row.reason === 'fare mismatch'"
                (click)="explained.emit(row.plaza!)"
              >
                {{ row.reason }}
              </button>
            }
          </span>
        </li>
      }
    </ul>
  `,
})
export class TripTollsComponent {
  readonly places = input.required<readonly { place: string }[]>();
  readonly planned = input<readonly TripPlaza[] | null>();
  /** For a trip that is over: these take the place of the planned ones. */
  readonly passed = input<readonly PassedPlaza[]>();
  readonly explained = output<PassedPlaza>();

  /**
   * With a single place both ends are the same; with none both are undefined.
   */
  protected readonly from = computed(() => this.places()[0]?.place);
  protected readonly to = computed(() => this.places().at(-1)?.place);
  protected readonly rows = computed((): Row[] => {
    const passed = this.passed();
    // Only a missing list falls back on the planned plazas: an empty one is kept, so a trip that
    // passed no plaza shows a total of 0.
    if (!passed)
      return (this.planned() ?? []).map(({ plazaName, city, fareAmount }) => ({
        name: plazaName,
        city,
        fare: plainMoney(fareAmount),
      }));
    return passed.map((plaza) => {
      // An estimate of 120 against an actual fare of 100 is shown struck out before it; 100
      // against 100 leaves the estimate undefined. The comparison is strict, so null and undefined
      // count as different.
      const { estimatedFare, actualFare } = plaza;
      return {
        name: plaza.tollPlazaName,
        city: plaza.city,
        estimated: estimatedFare === actualFare ? undefined : plainMoney(estimatedFare),
        fare: plainMoney(actualFare),
        reason: plaza.reason,
        plaza,
      };
    });
  });

  constructor() {
    addIcons({ toll });
  }
}

interface Row {
  name: string;
  city?: string;
  /** Where the fare was another one. */
  estimated?: string;
  fare: string;
  reason?: string | null;
  /**
   * Set on the same rows as `reason`, because the template emits it with a non-null assertion.
   */
  plaza?: PassedPlaza;
}
