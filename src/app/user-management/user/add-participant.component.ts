/*
 * Creates a driver or a fleet manager from one form. createUser first asks the server about the
 * mobile number and the mail address, then sends a driver at once, while a manager is sent only
 * after the groups view, through selectManger. verifyDriver instead fetches the licence record and
 * sends the driver once a choice was made in a modal. Every way ends in addUser, which tells
 * refused, unknown and successful replies apart. The entries signal feeds the rules, and changing
 * it also clears the server's messages and the fetched licence record.
 */
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { form, FormField, type SchemaPath, validate } from '@angular/forms/signals';
import { NavigationStart, Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { peopleOutline } from 'ionicons/icons';
import { filter, takeUntil, timer } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { Guarded } from '../../../services/core/faults';
import { onHardwareBack } from '../../../services/core/page/page-life';
import { type FleetUserType, LICENCE_FIELDS, type ulipDriverDetails } from '../../../services/records/fleet.records';
import { GroupsService } from '../../../services/groups.service';
import type { Id } from '../../../services/records/records';
import { UsersService } from '../../../services/users.service';
import { ActionDirective } from '../../../ui/page/action.directive';
import { BadgeRowComponent } from '../../../ui/lists/badge-row.component';
import { digitsOf } from '../../../ui/forms/digits.directive';
import { FieldProblemDirective } from '../../../ui/forms/field-problem.directive';
import { KeepDirective } from '../../../ui/forms/keep.directive';
import { ListFrameComponent } from '../../../ui/lists/list-frame.component';
import { Modals } from '../../../ui/page/modals';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { PickerFieldComponent } from '../../../ui/forms/picker-field.component';
import { type Result, ResultComponent } from '../../../ui/page/result.component';
import { wholeList } from '../../../ui/lists/whole-list';
import { LicenceComponent, type NameChoice } from './licence.component';
import { formatDLNumber, licenceAdvice, type ParticipantEntries, problemsOf } from './participant-rules';

/** Adds a fleet manager, with a group, or a driver, whose licence can be checked first. */
@Component({
  selector: 'app-add-participant',
  imports: [
    ActionDirective,
    BadgeRowComponent,
    FieldProblemDirective,
    FormField,
    IonButton,
    IonButtons,
    IonCheckbox,
    IonContent,
    IonFooter,
    IonInput,
    IonToolbar,
    KeepDirective,
    ListFrameComponent,
    PageHeaderComponent,
    PickerFieldComponent,
    ResultComponent,
  ],
  templateUrl: './add-participant.component.html',
})
@Guarded('add-participant.component')
export class AddParticipantComponent {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly modals = inject(Modals);
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(GroupsService);
  private readonly users = inject(UsersService);

  protected readonly roles: { value: FleetUserType | ''; text: string }[] = [
    { value: 'DRIVER', text: 'Driver' },
    { value: 'FLEET_MANAGER', text: 'Manager' },
  ];
  /**
   * Empty until a role is picked; until then complete is false and addUser returns without
   * sending. A change of role takes back the tick for the licence check.
   */
  protected readonly userSelect = signal<FleetUserType | ''>('');
  /** The licence is to be checked, which only drivers have. */
  protected readonly isCheckboxChecked = linkedSignal({ source: this.userSelect, computation: () => false });

  private readonly entries = signal<ParticipantEntries>({
    userName: '',
    mobileNo: '',
    emailId: '',
    dlNumber: '',
    dob: '',
  });
  /**
   * The tick is passed along with the entries, so the rules are worked out again when either
   * changes.
   */
  private readonly problems = computed(() => problemsOf(this.entries(), this.isCheckboxChecked()));
  /** What the server has against an entry, until that is changed. */
  private readonly mobErrMessage = linkedSignal({ source: () => this.entries().mobileNo, computation: () => '' });
  /**
   * Filled by free() when the server refuses the address, and emptied by a change of the entries.
   */
  private readonly mailErrMessage = linkedSignal({ source: () => this.entries().emailId, computation: () => '' });
  protected readonly fields = form(this.entries, (path) => {
    // Turns a text into a validation error, and '' or false into none. The message is a function
    // so that the signals it reads are tracked by the validation.
    const say = (field: SchemaPath<string>, message: () => string | false): void =>
      validate(field, () => {
        const text = message();
        return text ? { kind: 'wrong', message: text } : undefined;
      });
    say(path.userName, () => this.problems().userName);
    // The form's own rule comes first; the server's message shows only when that rule has nothing
    // to say.
    say(path.mobileNo, () => this.problems().mobileNo || this.mobErrMessage());
    say(path.emailId, () => this.problems().emailId || this.mailErrMessage());
    // The advice appears like an error at the field, but it is not part of problems and so does
    // not make complete false.
    say(path.dlNumber, () => this.problems().dlNumber || licenceAdvice(this.entries().dlNumber));
    say(path.dob, () => this.problems().dob);
  });
  /**
   * Looks at the form's own rules only. A message from the server leaves it true, so it does not
   * by itself block another attempt.
   */
  protected readonly complete = computed(
    () => !!this.userSelect() && Object.values(this.problems()).every((problem) => !problem),
  );

  /** The registry's record of the licence that is entered now. */
  private readonly driverData = linkedSignal<string, ulipDriverDetails | undefined>({
    // Number, birth date and role are joined into one source, so a record fetched for earlier
    // entries is dropped and cannot be sent with new ones.
    source: () => this.entries().dlNumber + this.entries().dob + this.userSelect(),
    computation: () => undefined,
  });
  /**
   * A manager passes from 'form' through 'groups' to 'done'; a driver skips 'groups'.
   */
  protected readonly view = signal<'form' | 'groups' | 'done'>('form');
  protected readonly groupData = wholeList(() => this.groups.getGroupList());
  protected readonly result = signal<Result>({ heading: '' });
  /** The new user is on the way: nothing of theirs can be changed any more. */
  private sent = false;

  constructor() {
    addIcons({ peopleOutline });
    onHardwareBack(() => this.back());
    // Read right at the start, so the groups are on their way before a manager reaches the second
    // step.
    void this.groupData.refresh();
  }

  protected readonly mobile = digitsOf(10);
  protected readonly licence = formatDLNumber;

  /**
   * Goes one step back only from the groups view and only before sending. In the other views, or
   * while the request is under way, it leaves for the list of users, because reopening the form
   * would suggest that the entries could still be changed.
   */
  protected readonly back = (): void => {
    if (this.view() === 'groups' && !this.sent) this.view.set('form');
    else this.leave();
  };

  protected readonly createUser = async (): Promise<void> => {
    const { mobileNo, emailId } = this.entries();
    // The two questions run one after the other: if the mobile number is not free, the mail
    // address is not asked about.
    if (!(await this.free(this.users.alreadyExistsMobService(mobileNo), this.mobErrMessage))) return;
    if (!(await this.free(this.users.alreadyExistsMailService(emailId), this.mailErrMessage))) return;
    // The trimmed name is written back before either branch, so the driver's call below and the
    // later selectManger both send it without outer spaces.
    this.entries.update((entries) => ({ ...entries, userName: entries.userName.trim() }));
    if (this.userSelect() === 'DRIVER') await this.addUser(this.entries().userName);
    else this.view.set('groups');
  };

  protected readonly verifyDriver = async (): Promise<void> => {
    // A record that is still held for these entries is used again, so opening the details a second
    // time needs no further request.
    const record = this.driverData() ?? (await this.lookUp());
    if (!record) return;
    // Stored before the modal opens, so it is kept even if the modal is closed without a choice.
    this.driverData.set(record);
    const { userName } = this.entries();
    const choice = await this.modals.open<NameChoice>(async () => LicenceComponent, 'Driver Details', {
      record,
      userName,
    });
    // No choice sends nothing. 'accept' takes the name from the record, or the typed one if the
    // record has none; another choice keeps the typed name. The empty list stands for the groups,
    // which drivers do not have.
    if (choice) await this.addUser((choice === 'accept' && record.name) || userName, [], record);
  };

  /**
   * Group 41 is sent as [41]; without an id the manager is created with an empty list of groups.
   */
  protected selectManger(groupId?: Id): Promise<void> {
    return this.addUser(this.entries().userName, groupId ? [groupId] : []);
  }

  /**
   * The entries are read before the request, so the success text speaks of the user that was sent.
   */
  private async addUser(userName: string, groupIds: Id[] = [], licence?: ulipDriverDetails): Promise<void> {
    const userType = this.userSelect();
    if (!userType) return;
    const { mobileNo, emailId } = this.entries();
    // Set before the request and cleared after it, which is what makes back() leave instead of
    // returning to the form meanwhile.
    this.sent = true;
    const sent = await this.commonService.change(
      this.users.addParticipant({
        userName,
        mobileNo,
        emailId,
        userType,
        groupIds,
        ...(licence && { ulipDriverDetails: licence }),
      }),
    );
    this.sent = false;
    if (sent.state === 'refused') return; // what was filled in can be sent again
    if (sent.state === 'unknown') return sent.awaited ? this.leave() : undefined; // the list tells whether the user is there
    const [heading, text] =
      userType === 'DRIVER'
        ? ['Driver Created Successfully', `${userName} has been successfully onboarded.`]
        : [
            'Manager Created Successfully',
            'Manager has been created successfully. Login credential has been share on the registered email.',
          ];
    // With awaited false the outcome is told in an alert, and neither the view nor the timer below
    // is touched.
    if (!sent.awaited) return this.commonService.simpleAlert(heading, text);
    // Filled before the view changes, so the result is complete when it appears.
    this.result.set({ picture: 'success', heading, text });
    this.view.set('done');
    // The first navigation that starts, whoever caused it, cancels the timer. Without this a
    // person who has already moved on would be pulled back to the list of users.
    const left = this.router.events.pipe(filter((event) => event instanceof NavigationStart));
    // Fires once after 3000 ms, that is three seconds.
    timer(3000)
      .pipe(takeUntil(left))
      .subscribe(() => this.leave());
  }

  /** Whether the server lets a new user have it. */
  private async free(
    asked: ReturnType<UsersService['alreadyExistsMobService']>,
    message: { set: (text: string) => void },
  ): Promise<boolean> {
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(asked, { loader: true, change: true });
    // A good answer gives true only while waits() still holds. If it no longer does, the result is
    // false and no message is shown, so createUser stops quietly.
    if (answer.ok || !waits()) return waits();
    this.fields().markAsTouched();
    // A refusal concerns the entry and goes to its field, where the validation picks it up. Other
    // failures say nothing about the entry and go to a toast.
    if (answer.fate === 'refused') message.set(answer.text);
    else await this.commonService.errorToast(answer.text);
    return false;
  }

  /**
   * Gives a record or undefined; apart from the case where waits() no longer holds, a toast has
   * told the reason, so the caller can simply stop.
   */
  private async lookUp(): Promise<ulipDriverDetails | undefined> {
    const { dlNumber, dob } = this.entries();
    const waits = this.commonService.patience();
    const answer = await this.commonService.request(this.users.verifyDriver({ dlNumber, dob }), { loader: true });
    if (!waits()) return undefined;
    if (!answer.ok) {
      const wrong = 'Invalid data entered. Please provide valid data.';
      // A refusal gets this fixed text in place of the server's own; other failures keep theirs.
      await this.commonService.errorToast(answer.fate === 'refused' ? wrong : answer.text);
      return undefined;
    }
    const record = answer.reply.data;
    // One listed field that is neither null nor undefined is enough. A record whose listed fields
    // are all null counts as not found, while an empty string would count as a value.
    if (record && LICENCE_FIELDS.some((name) => (record[name] ?? null) !== null)) return record;
    await this.commonService.errorToast('All data fields are null. License not found.');
    return undefined;
  }

  /**
   * The common way out for back(), for the timer after success and for an unknown outcome that is
   * still awaited.
   */
  private leave(): void {
    void this.nav.navigateBack('/tabs/fleet-management/user');
  }
}
