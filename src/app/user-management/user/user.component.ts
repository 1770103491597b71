/*
 * Lists the users of the fleet, with a search by name and a filter by type. `list` loads all users
 * in one request, sorts them with `inOrder` and keeps those that match the applied filter. The
 * tray edits only a draft of the filter; `submit` applies it, and then the list and the chips,
 * which both read the applied state, follow. A tap on a row leaves the user's id in the groups
 * service and opens the page that fits the type.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { carOutline, optionsOutline } from 'ionicons/icons';
import { Guarded } from '../../../services/core/faults';
import type { FleetParticipant, FleetUserType } from '../../../services/records/fleet.records';
import { GroupsService } from '../../../services/groups.service';
import { UsersService } from '../../../services/users.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { ChipsComponent } from '../../../ui/lists/chips.component';
import { filterState } from '../../../ui/lists/filter-state';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { TrayComponent } from '../../../ui/page/tray.component';
import { pagedList } from '../../../ui/lists/paged-list';
import { LocalListComponent } from '../../../ui/lists/local-list.component';
import { fleetRights } from '../fleet-rights';
import { localList } from '../../../ui/lists/local-list';

/** Others may be among the users, too. */
const TYPES: Readonly<Record<string, { note: string; chip: string } | undefined>> = {
  FLEET_MANAGER: { note: 'FLEET MANAGER', chip: 'Fleet Managers' },
  DRIVER: { note: 'DRIVER', chip: 'Drivers' },
};

/** Fleet managers first, then the drivers, each by name. */
export function inOrder(users: readonly FleetParticipant[]): FleetParticipant[] {
  // Makes the comparison ignore case and turns a missing value into '', which sorts before any
  // other text.
  const text = (value?: string): string => value?.toLowerCase() ?? '';
  // Yields the negative, zero or positive number that `sort` expects; the zero is what lets `||`
  // move on to the names.
  const compare = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);
  // Sorts a copy, since `sort` works in place and the argument is readonly. The types are compared
  // with `b` first, thus backwards: 'fleet_manager' comes before 'driver', and a user without a
  // type comes last. For equal types the names decide, in normal order, so 'asha' precedes 'Ravi'.
  return [...users].sort(
    (a, b) => compare(text(b.userType), text(a.userType)) || compare(text(a.participantName), text(b.participantName)),
  );
}

@Component({
  selector: 'app-user',
  imports: [
    BadgeRowComponent,
    ChipsComponent,
    LocalListComponent,
    IonButton,
    IonButtons,
    IonIcon,
    PickerFieldComponent,
    TrayComponent,
  ],
  styles: `
    [appBadgeRow] > ion-icon {
      font-size: 24px;
      color: var(--accent);
    }
    app-tray ion-button {
      margin-top: 12px;
    }
  `,
  template: `
    <app-local-list
      label="Search by name"
      empty="No users available."
      failed="Your users could not be loaded"
      [list]="list"
      [addLabel]="rights().create && !tray() && 'Add user'"
      (added)="addParticipant()"
    >
      <ion-buttons>
        <ion-button aria-label="Filter" (click)="openFilter()">
          <ion-icon slot="icon-only" name="options-outline" aria-hidden="true" />
        </ion-button>
      </ion-buttons>
      <app-chips [chips]="chips()" />
      @for (page of list.shown.pages(); track $index) {
        <div class="rows">
          @for (user of page; track user.id) {
            <button
              appBadgeRow
              type="button"
              [name]="user.participantName"
              [note]="types[user.userType ?? '']?.note"
              [strong]="user.userType === 'FLEET_MANAGER'"
              (click)="userDetails(user)"
            >
              @if (user.userType === 'DRIVER' && user.isAssigned) {
                <ion-icon name="car-outline" role="img" aria-label="has a vehicle" />
              }
            </button>
          }
        </div>
      }
      <app-tray name="filter" heading="Filter By" [(open)]="tray">
        <app-picker-field
          label="User Type"
          placeholder="Select status"
          [searched]="false"
          [options]="refineStatus"
          [value]="filter.draft().type"
          (valueChange)="filter.draft.set({ type: $event })"
        />
        <ion-button expand="block" [disabled]="!filter.draft().type" (click)="submit()">Submit</ion-button>
      </app-tray>
    </app-local-list>
  `,
})
@Guarded('user.component')
export class UserComponent {
  private readonly nav = inject(NavController);
  private readonly groups = inject(GroupsService);
  private readonly users = inject(UsersService);

  /**
   * Lets the template look up the note of a row. A type without an entry gives undefined, so the
   * lookup there uses `?.`.
   */
  protected readonly types = TYPES;
  protected readonly refineStatus: { value: FleetUserType | ''; text: string }[] = [
    { value: 'FLEET_MANAGER', text: 'Fleet Manager' },
    { value: 'DRIVER', text: 'Driver' },
  ];
  protected readonly rights = fleetRights();
  /**
   * An empty string means closed. The template also hides the 'Add user' button while the tray is
   * open.
   */
  protected readonly tray = signal<'' | 'filter'>('');
  /**
   * Holds the draft that the picker writes and the applied value that the list reads. An empty
   * type means no filter. The callback closes the tray.
   */
  protected readonly filter = filterState<{ type: FleetUserType | '' }>({ type: '' }, () => this.tray.set(''));
  /**
   * With 'DRIVER' applied, the chip reads 'Drivers'; with no type, the empty string is passed on
   * in place of a text. The second item names the field of the filter that the chip belongs to.
   */
  protected readonly chips = computed(() => {
    const { type } = this.filter.applied();
    return this.filter.chips([type && TYPES[type]?.chip, 'type']);
  });
  protected readonly list = localList(
    pagedList({
      ask: () => this.users.getAllUser(),
      // Null entries must go before the sorting, because `inOrder` reads fields of each user. An
      // answer without data counts as an empty list.
      rows: ({ data }) => inOrder((data ?? []).filter((user) => user !== null)),
      // The request takes no page number and its one answer is the whole list, so no further page
      // is asked for.
      last: () => true,
    }),
    ({ participantName }) => participantName,
    {
      // Reads the applied filter, not the draft, so picking a type in the tray changes nothing
      // until it is submitted.
      keep: ({ userType }) => !this.filter.applied().type || userType === this.filter.applied().type,
      reset: () => this.filter.clear(),
    },
  );

  constructor() {
    addIcons({ carOutline, optionsOutline });
  }

  protected openFilter(): void {
    // Called before the tray opens, so the filter is in its editing state when the picker is
    // shown.
    this.filter.edit();
    this.tray.set('filter');
  }

  protected submit(): void {
    // The tray is not touched here; closing it is left to the callback given to `filterState`.
    this.filter.apply();
  }

  protected userDetails({ id, userType }: FleetParticipant): void {
    // Has to be set before the navigation, since the id is not part of the path.
    this.groups.dataToPass.set(id);
    // Only 'DRIVER' leads to the page with the vehicle card; every other type, or none, opens the
    // manager's page.
    const page = userType === 'DRIVER' ? 'user-details' : 'manager-details';
    void this.nav.navigateForward(`/tabs/fleet-management/${page}`);
  }

  protected addParticipant(): void {
    void this.nav.navigateForward('/tabs/fleet-management/add-participant');
  }
}
