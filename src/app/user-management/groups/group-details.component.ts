/*
 * Shows one group with its managers and vehicles, and lets members be added, moved or removed. The
 * group's record comes either from dataToPass, if its id fits the address, or from the list of all
 * groups; both end in the linked signal group, which the other methods read. Each entry settles
 * that record first and then reads both member lists again. Changes made here, or reported by
 * another page through a new record in dataToPass, reload the lists under a cover, while plain
 * entries refresh them quietly. Pages opened from here get the record through dataToPass, which is
 * set before navigating.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { closeOutline, swapHorizontalOutline } from 'ionicons/icons';
import { MoveUserComponent } from '../../../models/move-user.component';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { coverWhile } from '../../../services/core/loaders';
import { fetched } from '../../../services/core/request/fetched';
import { atMost } from '../../../services/core/page/in-time';
import { onEnter, onStale } from '../../../services/core/page/page-life';
import type { FleetGroup } from '../../../services/records/fleet.records';
import type { SuccessReply } from '../../../services/records/replies';
import { GroupsService } from '../../../services/groups.service';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { sliced } from '../../../ui/lists/sliced';
import { ListFrameComponent } from '../../../ui/lists/list-frame.component';
import { Modals } from '../../../ui/page/modals';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { PairsComponent } from '../../../ui/page/pairs.component';
import { addVehicleIcons } from '../../../ui/vehicles/vehicle-icon';
import { fleetRights } from '../fleet-rights';
import { passedGroup } from '../passed';
import { managerList, type Member, vehicleList } from '../../../ui/lists/members';
import { SegmentsComponent } from '../../../ui/page/segments.component';

type Kind = 'user' | 'vehicle';

const GROUPS = '/tabs/fleet-management/groups';

@Component({
  selector: 'app-group-details',
  imports: [
    BadgeRowComponent,
    IonButton,
    IonContent,
    IonIcon,
    SegmentsComponent,
    ListFrameComponent,
    PageHeaderComponent,
    PairsComponent,
  ],
  templateUrl: './group-details.component.html',
  styleUrl: './group-details.component.scss',
})
@Guarded('group-details.component')
export class GroupDetailsComponent {
  private readonly nav = inject(NavController);
  private readonly modals = inject(Modals);
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);
  /** As the address has it. */
  private readonly id = inject(ActivatedRoute).snapshot.params['id'] as string;

  protected readonly back = GROUPS;
  protected readonly rights = fleetRights();
  /** Only the list of all groups tells the name of one. */
  private readonly named = fetched(() => this.commonService.request(this.groups.getGroupList()), { still: true });
  protected readonly group = linkedSignal<SuccessReply<FleetGroup[] | null> | undefined, FleetGroup | undefined>({
    source: this.named.value,
    // Ids are compared as text, since the address gives '41' where the record may hold 41. A reply
    // with null data or without this group keeps the record held before, so a failed reading does
    // not blank the name. The signal can also be written, which enter() uses for a passed record.
    computation: (groups, before) => groups?.data?.find((one) => String(one?.id) === this.id) ?? before?.value,
  });
  protected readonly renewing = signal(false);
  /** As the backend gave it: a number comes back as one. */
  private readonly groupId = computed(() => this.group()?.id ?? this.id);
  protected readonly tab = signal<Kind>('user');
  /**
   * Both lists exist from the start, whichever tab is shown, because the counts need the rows of
   * each.
   */
  protected readonly kinds = {
    user: {
      empty: 'No Managers assigned to this group.',
      failed: 'The managers of this group could not be loaded',
      list: managerList(() => this.groups.getManagerByGroupId(this.id)),
    },
    vehicle: {
      empty: 'No Vehicles assigned to this group.',
      failed: 'The vehicles of this group could not be loaded',
      list: vehicleList(() => this.groups.getVehicleByGroupId(this.id)),
    },
  };
  protected readonly tabs = [
    { name: 'user', label: 'Managers' },
    { name: 'vehicle', label: 'Vehicles' },
  ] as const;
  protected readonly shown = computed(() => this.kinds[this.tab()]);
  /**
   * A change of tab gives another list, and with it a new slicing that starts afresh.
   */
  protected readonly members = computed(() => sliced(this.shown().list));
  /**
   * While a list has no rows loaded the value is undefined, which is not the same as a count of 0.
   */
  protected readonly counts = computed(() => [
    { label: 'Managers Assigned', value: this.kinds.user.list.rows()?.length },
    { label: 'Vehicles Assigned', value: this.kinds.vehicle.list.rows()?.length },
  ]);

  constructor() {
    addVehicleIcons();
    addIcons({ closeOutline, swapHorizontalOutline });
    // The page can stay alive behind others, so what must happen at each visit belongs in enter()
    // and not in the constructor.
    onEnter(() => this.enter());
    onStale(() => this.renew());
  }

  protected displayTabData(kind: Kind): void {
    this.tab.set(kind);
  }

  protected edit(): void {
    this.handOn('add-group');
  }

  protected addParticipant(participant: Kind): void {
    this.handOn(`add-user?participant=${participant}`);
  }

  protected async openModal({ id }: Member): Promise<void> {
    const type = this.tab();
    // The member's id goes under a key chosen by the tab: fleetManagerId for a manager, vehicleId
    // for a vehicle.
    const moved = await this.modals.open<'confirm'>(async () => MoveUserComponent, 'Move to', {
      type,
      fromGroup: this.groupId(),
      [type === 'user' ? 'fleetManagerId' : 'vehicleId']: id,
    });
    // A modal closed without a result changes nothing, so the lists are left as they are.
    if (moved) await this.getMembersAgain();
  }

  protected async confirmDelete({ id, name }: Member): Promise<void> {
    // Taken before the question is asked, so the request fits the question even if the tab changes
    // meanwhile.
    const manager = this.tab() === 'user';
    const header = manager ? 'Remove manager from group?' : 'Remove vehicle from group?';
    const question = { header, message: name, yes: 'Yes', no: 'No', danger: true, stays: true };
    if (!(await this.commonService.ask(question))) return;
    // Manager and vehicle have separate calls, each with the group first and the member second. A
    // removal that succeeds reloads under a cover; one that fails only refreshes.
    const removed = await this.commonService.carryOut(
      manager ? this.groups.removeUser(this.groupId(), id) : this.groups.removeVehicle(this.groupId(), id),
    );
    if (removed) await this.getMembersAgain();
    else this.getMembers(); // somebody else may have changed them
  }

  /**
   * Sets the tab back to managers, then settles the record, then reads the members. A matching
   * record in dataToPass wins; without one, the list of groups is asked only if no record is known
   * yet.
   */
  private enter(): void {
    this.tab.set('user');
    // Must be read before the signal is set, as the comparison below needs the old record.
    const known = this.group();
    const passed = passedGroup(this.groups.dataToPass());
    if (passed && String(passed.id) === this.id) this.group.set(passed);
    else if (!known) void this.findGroup();
    // Compares identity and not content: the copy that the add page puts into dataToPass has the
    // same fields but is another object, so the lists restart under a cover. On a first visit
    // known is undefined and the plain refresh below is enough.
    if (known && known !== this.group()) return void this.getMembersAgain(); // a form has changed it
    this.getMembers();
  }

  /** By the address: after a reload of the browser nothing else tells which group it is. */
  private async findGroup(): Promise<void> {
    const waits = this.commonService.patience();
    await coverWhile(this.named.load());
    // Loading the list fills group through the linked signal, so a record here means the group was
    // found. If waits() no longer holds, neither the toast nor the navigation follows.
    if (!waits() || this.group()) return;
    // A list that loaded but lacks this group has no failure text of its own, hence the fallback.
    await this.commonService.errorToast(this.named.failure() ?? '');
    void this.nav.navigateBack(GROUPS);
  }

  /** Another name may have been saved: an edit begins with the one that is shown. */
  private async renew(): Promise<void> {
    // The edit button is disabled while this is set. It is cleared after a failed reading too, and
    // the edit then begins with the old name.
    this.renewing.set(true);
    await atMost(this.named.load());
    this.renewing.set(false);
  }

  /**
   * Starts both readings without waiting for them, so the page stays usable.
   */
  private getMembers(): void {
    for (const { list } of Object.values(this.kinds)) void list.refresh();
  }

  /** After a change: a tap would meet rows that are no longer so, or that move up beneath the finger. */
  private async getMembersAgain(): Promise<void> {
    // Both lists are awaited, so the cover stays until the slower one is done.
    await coverWhile(Promise.all(Object.values(this.kinds).map(({ list }) => list.restart(true))));
  }

  private handOn(path: string): void {
    const group = this.group();
    // Until the record is known there is nothing to hand on, so an edit or an addition does
    // nothing.
    if (!group) return;
    // Has to come before the navigation: the add page reads the value while it is being
    // constructed.
    this.groups.dataToPass.set(group);
    void this.nav.navigateForward(`/tabs/fleet-management/${path}`);
  }
}
