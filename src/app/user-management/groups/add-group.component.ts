/*
 * Holds the form for a group's name and description, plus the choice of users and vehicles for a
 * new one. The texts are first put to the server. For an existing group they are then saved at
 * once, while a new group moves on to its members and is created at the end in a single request.
 * Objections of the server to a field go into refusals, which the validators read, so they appear
 * like the form's own problems and vanish with the next edit.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { form, FormField, validate } from '@angular/forms/signals';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { onlySpecialCharacters } from '../../../services/core/text/validators';
import { GroupsService } from '../../../services/groups.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { justChanged } from '../../../ui/forms/just-changed';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { WizardStepComponent } from '../../../ui/page/wizard-step.component';
import { passedGroup } from '../passed';
import { MemberPickerComponent } from '../../../ui/lists/member-picker.component';
import { managerList, ticksOf, vehicleList } from '../../../ui/lists/members';

/**
 * The part of a failed answer that showRefusal reads. The keys of errors are the names of the
 * fields.
 */
interface Refusal {
  text: string;
  code?: string;
  errors?: Record<string, string>;
}

const FIELDS = ['groupName', 'groupDesc'];

/** Creates a group in three steps, or changes the texts of one. */
@Component({
  selector: 'app-add-group',
  imports: [
    ActionDirective,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonInput,
    IonTextarea,
    IonToolbar,
    MemberPickerComponent,
    PageHeaderComponent,
    WizardStepComponent,
  ],
  templateUrl: './add-group.component.html',
})
@Guarded('add-group.component')
export class AddGroupComponent {
  private readonly nav = inject(NavController);
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);

  /** The group to change; without one a new group is created. */
  protected readonly group = passedGroup(this.groups.dataToPass());
  /**
   * The form writes each edit back into this signal as a new object, and that is what empties
   * refusals.
   */
  private readonly texts = signal({
    groupName: this.group?.groupName ?? '',
    groupDesc: this.group?.groupDesc ?? '',
  });
  /** What the server has against the texts, until they are changed. */
  private readonly refusals = linkedSignal<unknown, Record<string, string | undefined>>({
    source: this.texts,
    // Any change of the texts drops both refusals, also the one against the field that was not
    // touched.
    computation: () => ({}),
  });
  protected readonly fields = form(this.texts, (path) => {
    // Reading refusals inside the validator makes it run again when the server objects, though the
    // text itself is unchanged.
    validate(path.groupName, ({ value }) => problem('name', value(), this.refusals()['groupName']));
    validate(path.groupDesc, ({ value }) => problem('description', value(), this.refusals()['groupDesc']));
  });
  /**
   * Blanks count as empty. Special characters and refusals are left to the validators.
   */
  protected readonly complete = computed(() => Object.values(this.texts()).every((text) => text.trim()));

  protected readonly step = signal(1);
  protected readonly justChanged = justChanged(() => this.step());
  protected readonly steps = ['Group', 'Assign Users', 'Assign Vehicles'];
  protected readonly userData = managerList(() => this.groups.getManagerInGroup());
  protected readonly vehicleData = vehicleList(() => this.groups.getUnassignedVehicle());
  /** A group needs no vehicles: where they cannot be listed, it is made without. */
  protected readonly vehiclesTold = computed(() => !!this.vehicleData.rows() || this.vehicleData.failed());
  protected readonly checkedUsers = ticksOf(this.userData);
  protected readonly checkedVehicles = ticksOf(this.vehicleData);
  /** The new group is on its way: nothing of it can be changed any more. */
  private sent = false;

  constructor() {
    onHardwareBack(() => this.back());
    // Changing a group sends its texts only, so neither list is fetched for it.
    if (this.group) return;
    void this.userData.refresh();
    void this.vehicleData.refresh();
  }

  /**
   * Going back clears the ticks of both lists, whichever step it starts from. While the new group
   * is being sent, it leaves the form instead of returning to a step where things could still be
   * changed.
   */
  protected readonly back = (): void => {
    this.checkedUsers.set([]);
    this.checkedVehicles.set([]);
    if (this.step() > 1 && !this.sent) this.step.update((step) => step - 1);
    else this.leave();
  };

  /**
   * Ends the first step. The check of the texts comes before everything else, and a text that is
   * not accepted leaves the user where they are.
   */
  protected readonly nameAlready = async (): Promise<void> => {
    const { groupName, groupDesc } = this.texts();
    const texts = { groupName: groupName.trim(), groupDesc: groupDesc.trim() };
    // Has to happen before the request: setting the texts empties refusals, so doing it afterwards
    // would wipe out what the server has just said.
    this.texts.set(texts);
    const id = this.group?.id;
    if (!(await this.accepted(this.groups.nameAlreadyExistsService(texts, id)))) return;
    // Compared with undefined and not tested for truth, so that an id of 0 would still mean an
    // existing group.
    if (id === undefined) return this.step.set(2);
    const edited = await this.commonService.change(this.groups.editGroup(texts, id), { fields: FIELDS });
    // The form stays open, with the objection below its field.
    if (edited.state === 'refused') return void this.showRefusal(edited);
    if (edited.state === 'done') await this.commonService.simpleAlert('Success', edited.reply.message ?? '');
    // The page moves on only if the outcome is still awaited; otherwise it would navigate a user
    // who has gone elsewhere.
    if (!edited.awaited) return;
    // The browser's own way back leads to this form again.
    if (edited.state === 'done') this.groups.dataToPass.set({ ...this.group!, ...texts });
    this.leave(); // without an answer, the list tells the texts
  };

  /**
   * Clears the users, so that ticks made before skipping do not end up in the new group.
   */
  protected skipToVehicle(): void {
    this.checkedUsers.set([]);
    this.step.set(3);
  }

  protected readonly createGroup = async (): Promise<void> => {
    // Set before the request and reset after it, because back reads it in between.
    this.sent = true;
    // The texts are already trimmed here, since the later steps are reached through nameAlready,
    // which stores them that way.
    const created = await this.commonService.carryOut(
      this.groups.createGroup({
        ...this.texts(),
        fleetManagerIds: this.checkedUsers(),
        fleetVehicleIds: this.checkedVehicles(),
      }),
    );
    this.sent = false;
    if (created) this.leave(); // else what was filled in can be sent again
  };

  /**
   * Gives true only for a good answer that is still awaited. An objection to a field is shown
   * there, and any other failure as a toast.
   */
  private async accepted(asked: ReturnType<GroupsService['nameAlreadyExistsService']>): Promise<boolean> {
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(asked, { loader: true, change: true });
    // Covers two cases: a good answer counts only while somebody waits for it, and a failure that
    // nobody waits for gives false without a toast.
    if (answer.ok || !waits()) return waits();
    if (!this.showRefusal(answer)) await this.commonService.errorToast(answer.text);
    return false;
  }

  /** What the server has against a field stands below that field. Gives whether there was such a thing. */
  private showRefusal({ text, code, errors = {} }: Refusal): boolean {
    // The code stands for an objection to the name, unless errors has its own text for it. With
    // "Name in use", FLT109 and no errors, the name gets that text and the result is true. With
    // another code and no errors, both stay empty and the result is false, so that accepted shows
    // the toast.
    const { groupName = code === 'FLT109' ? text : '', groupDesc } = errors;
    this.refusals.set({ groupName, groupDesc });
    this.fields().markAsTouched();
    return !!(groupName || groupDesc);
  }

  private leave(): void {
    void this.nav.navigateBack('/tabs/fleet-management/groups');
  }
}

/**
 * The order decides which message wins: an empty text, then special characters, then the server's
 * refusal. A name of three blanks gives "Please enter group name." even if a refusal is there.
 */
function problem(field: 'name' | 'description', text: string, refusal?: string) {
  const message = !text.trim()
    ? `Please enter group ${field}.`
    : onlySpecialCharacters(text)
      ? `Group ${field} cannot contain special characters like @ $ % < > “ ‘ = + & \\ ? /`
      : refusal;
  // Undefined tells the form that the field is valid. An empty refusal, as showRefusal may store
  // for the name, counts as none.
  return message ? { kind: field, message } : undefined;
}
