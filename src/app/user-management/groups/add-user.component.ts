/*
 * Takes the group that another page left in the dataToPass signal of the groups service, loads the
 * managers or vehicles that can join it and sends the ticked ones in one request. The kind is
 * settled once, at construction, and decides the list, the texts and the kind that is sent. After
 * a successful save the group goes back into dataToPass as a new object and the page is left; the
 * details page compares records by identity. Without a group no list is read here and the page
 * goes back at once.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { GroupsService } from '../../../services/groups.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { passedGroup } from '../passed';
import { MemberPickerComponent } from '../../../ui/lists/member-picker.component';
import { managerList, ticksOf, vehicleList } from '../../../ui/lists/members';

/** Adds fleet managers or vehicles to a group. */
@Component({
  selector: 'app-add-user',
  imports: [ActionDirective, IonButton, IonContent, IonFooter, IonToolbar, MemberPickerComponent, PageHeaderComponent],
  template: `
    <app-page-header [heading]="managers ? 'Add Manager to Group' : 'Add Vehicle to Group'" [back]="back" />
    <ion-content>
      <div class="page">
        <section class="panel">
          <app-member-picker
            [list]="list"
            [vehicles]="!managers"
            [empty]="managers ? 'No Users found.' : 'No Vehicles found.'"
            [failed]="managers ? 'The managers could not be loaded' : 'The vehicles could not be loaded'"
            [(ticked)]="checked"
          />
        </section>
      </div>
    </ion-content>
    @if (list.rows()?.length) {
      <ion-footer>
        <ion-toolbar>
          <ion-button expand="block" [disabled]="!checked().length" [appAction]="addParticipant">Save</ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('add-user.component')
export class AddUserComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);

  /**
   * Read once, so a later value in dataToPass cannot change the group this page adds to. It is
   * undefined for 'addGrp', for a user's id and for a record without groupName.
   */
  private readonly group = passedGroup(this.groups.dataToPass());
  /**
   * Only ?participant=user means managers; another value, or none, means vehicles.
   */
  protected readonly managers = inject(ActivatedRoute).snapshot.queryParams['participant'] === 'user';
  protected readonly list = this.managers
    ? managerList(() => this.groups.getUnassignedManager(this.group?.id ?? ''))
    : vehicleList(() => this.groups.getUnassignedVehicle());
  /**
   * The ticks are bound to the list: an id that a new reading no longer contains drops out of what
   * is counted and sent.
   */
  protected readonly checked = ticksOf(this.list);

  constructor() {
    if (this.group) void this.list.refresh();
    else this.back();
  }

  /** The group's record still waits for its page. */
  protected readonly back = (): void => {
    // Group 41 leads to group-details/41; without a group the list of groups is the target.
    const page = this.group ? `group-details/${this.group.id}` : 'groups';
    void this.nav.navigateBack(`/tabs/fleet-management/${page}`);
  };

  protected readonly addParticipant = async (): Promise<void> => {
    if (!this.group) return;
    const kind = this.managers ? 'FLEET_MANAGER' : 'VEHICLE';
    const asked = this.groups.addParticipantInGroup(this.checked(), this.group.id, kind);
    // When the save fails, the page stays open and dataToPass keeps its old record, so the details
    // page sees no change.
    if (!(await this.commonService.carryOut(asked))) return;
    this.groups.dataToPass.set({ ...this.group }); // its page learns by another record that the members have changed
    this.back();
  };
}
