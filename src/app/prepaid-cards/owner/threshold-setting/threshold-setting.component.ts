/*
 * Lets the owner set the balance limits of the expense account or of one group of it. What was
 * handed over on opening picks the wording, the fields, the request that reads and the one that
 * saves. Entering the page drops what was typed and reads the saved limits; typed texts are then
 * laid over the read ones, and this merged set is what the form shows and what Save sends. How the
 * save ended decides whether the page stays, reads again or goes back.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../../../services/common.service';
import { type Answer, withData } from '../../../../services/core/request/answer';
import { Guarded } from '../../../../services/core/faults';
import { fetched } from '../../../../services/core/request/fetched';
import { received } from '../../../../services/core/page/hand-off';
import { onEnter, onHardwareBack } from '../../../../services/core/page/page-life';
import { numericOnly } from '../../../../services/core/text/validators';
import { PrepaidCardGroupService } from '../../../../services/prepaid-card-group.service';
import type { WalletThresholds } from '../../../../services/records/prepaid.records';
import type { Id } from '../../../../services/records/records';
import type { SuccessReply } from '../../../../services/records/replies';
import { WholeFieldComponent } from '../../../../ui/forms/whole-field.component';
import { SkeletonRowsComponent } from '../../../../ui/lists/skeleton-rows.component';
import { ActionDirective } from '../../../../ui/page/action.directive';
import { FailedComponent } from '../../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../../ui/page/page-header.component';
import { ReadableDirective } from '../../../../ui/page/readable.directive';

/** Whose limits are set: those of the expense account, or of one group of it. */
export type GroupThresholdHandoff =
  | {
      type: 'Group';
      /** There is no account yet: it comes with its first limits. */
      isNew?: boolean;
    }
  | { type: 'groupDetails'; id: Id };

/** Tags are not filled up further. */
const MOST = 200_000;

/**
 * Limits as text, the way the fields hold them. A missing key means there is nothing to show,
 * while an empty text means the user has emptied the field.
 */
type Texts = Partial<Record<keyof WalletThresholds, string>>;
/**
 * The account answers with named limits, a group with a single amount. The key "amount" is what
 * tells the two apart later.
 */
type Saved = Partial<WalletThresholds> | { amount: number };

interface Screen {
  about: string;
  sections: { heading: string; about: string; fields: { name: keyof WalletThresholds; label: string }[] }[];
}

/**
 * Keyed by the type that was handed over, so a new type needs an entry here to compile. A group's
 * only limit goes by the same field name as the expense account's own threshold, which lets both
 * screens share the form.
 */
const SCREENS: Record<GroupThresholdHandoff['type'], Screen> = {
  Group: {
    about: 'Manage the settings of your expense account fund movement.',
    sections: [
      {
        heading: 'FASTag auto-recharge',
        about:
          'Define the minimum amount to be maintained (threshold limit) and desired maximum FASTag balance (recharge up to) to enable auto-recharge of your FASTag.',
        fields: [
          { name: 'threshholdLimit', label: 'Threshold limit' },
          { name: 'rechargeLimit', label: 'Recharge up to' },
        ],
      },
      {
        heading: 'Expense account threshold',
        about:
          'Set the minimum amount that should be maintained in your expense account to get notified in case of low balance.',
        fields: [{ name: 'groupThreshholdLimit', label: 'Threshold limit' }],
      },
    ],
  },
  groupDetails: {
    about: 'Manage the settings of a specific group.',
    sections: [
      {
        heading: 'Group account threshold',
        about:
          'Set the minimum amount that should be maintained in this group’s account to notify the group members in case of low balance.',
        fields: [{ name: 'groupThreshholdLimit', label: 'Threshold limit' }],
      },
    ],
  },
};

/** Below which balance somebody is told, or tags are recharged. */
@Component({
  selector: 'app-threshold-setting',
  imports: [
    ActionDirective,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonToolbar,
    PageHeaderComponent,
    ReadableDirective,
    SkeletonRowsComponent,
    WholeFieldComponent,
  ],
  styles: `
    p {
      margin: 4px 0 var(--gap);
      color: var(--ink-soft);
    }
    h2 {
      margin: 0;
    }
    app-whole-field + app-whole-field {
      margin-top: 12px;
    }
  `,
  template: `
    @let it = screen();
    <app-page-header heading="Prepaid Cards" screenName="Settings" [back]="back" />
    <ion-content appReadable>
      <div class="page">
        <section class="panel">
          <h2>Settings</h2>
          <p>{{ it.about }}</p>
        </section>
        @if (saved.failed()) {
          <section class="panel">
            <app-failed what="The settings could not be loaded" [text]="saved.failure()" (retry)="saved.load()" />
          </section>
        } @else if (!saved.value()) {
          <section class="panel"><app-skeleton-rows [rows]="3" /></section>
        } @else {
          @for (section of it.sections; track section.heading) {
            <section class="panel">
              <h2>{{ section.heading }}</h2>
              <p>{{ section.about }}</p>
              @for (field of section.fields; track field.name) {
                <app-whole-field
                  [label]="field.label"
                  [text]="shown()[field.name]"
                  [problem]="numericOnly(edited()[field.name]) ? 'This value should be whole number' : ''"
                  (textChange)="edit(field.name, $event ?? '')"
                />
              }
            </section>
          }
        }
      </div>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" [disabled]="!valid()" [appAction]="groupThresholdSave">Save</ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
})
@Guarded('threshold-setting.component')
export class ThresholdSettingComponent {
  private readonly commonService = inject(CommonService);
  private readonly groups = inject(PrepaidCardGroupService);
  private readonly nav = inject(NavController);
  private readonly opened = received<GroupThresholdHandoff>();

  protected readonly numericOnly = numericOnly;
  /**
   * Without a handoff the account's wording stands in, so the template has something to draw until
   * the page has gone back.
   */
  protected readonly screen = computed(() => SCREENS[this.opened()?.type ?? 'Group']);
  /**
   * The request is chosen when a load runs, not when the page is built. Both functions used here
   * need a handoff, which is why the page checks for one before it loads.
   */
  protected readonly saved = fetched(() =>
    this.commonService.request(this.read()).then((answer) => this.orNone(answer)),
  );
  /**
   * Holds only the fields touched since the page was entered. No keys at all means nothing has
   * changed, and Save stays disabled.
   */
  protected readonly edited = signal<Texts>({});
  /**
   * Brings both reply shapes to the names of the fields: an amount of 500 becomes a
   * groupThreshholdLimit of "500". The empty data given for a new account has no amount, so it
   * goes through the mapping and leaves the fields blank.
   */
  private readonly read$ = computed((): Texts => {
    const data = this.saved.value()?.data;
    if (!data) return {};
    return 'amount' in data ? { groupThreshholdLimit: text(data.amount) } : mapped(data);
  });
  /**
   * The order of the spreads matters: what was typed wins over what was read. A field the user
   * emptied stays empty, because its empty text also replaces the saved one.
   */
  protected readonly shown = computed((): Texts => ({ ...this.read$(), ...this.edited() }));
  /**
   * Save needs loaded settings and at least one edit, and each edited value must be a number of 1
   * or more. An emptied field counts as 0 and so blocks it. For the recharge limit "200000" still
   * passes and "200001" does not; if that field is untouched, 0 is compared instead. Limits that
   * were only read are not checked here.
   */
  protected readonly valid = computed(() => {
    if (!this.saved.value() || this.saved.failed()) return false;
    const values = Object.values(this.edited());
    const { rechargeLimit } = this.edited();
    return (
      values.length > 0 &&
      values.every((value) => !numericOnly(value) && Number(value) >= 1) &&
      Number(rechargeLimit ?? 0) <= MOST
    );
  });

  constructor() {
    onEnter(() => this.enter());
    onHardwareBack(() => this.back());
  }

  /**
   * Also runs after a save with an unknown outcome. The old edits have to go before the new answer
   * comes, or they would be laid over it and look like saved limits.
   */
  private async enter(): Promise<void> {
    if (!this.opened()) return void this.back();
    this.edited.set({});
    this.saved.clear();
    await this.saved.load();
  }

  /**
   * A group's details page needs the id of its group, so it is opened with one. The account's
   * settings, and a page without any handoff, lead to the groups tab. It is an arrow function
   * because the header gets it as a value and calls it without the page.
   */
  protected readonly back = (): unknown => {
    const opened = this.opened();
    if (opened?.type !== 'groupDetails') return this.nav.navigateBack('/tabs/prepaid-cards-owner/groups');
    return this.commonService.openWith('/o-group-details', { id: opened.id });
  };

  /**
   * Makes a new object instead of changing the old one: a signal compares by identity, and the
   * computed values would not notice a changed key.
   */
  protected edit(field: keyof WalletThresholds, text: string): void {
    this.edited.update((old) => ({ ...old, [field]: text }));
  }

  /**
   * Sends the merged limits, not just the edits: with a saved threshold of 500 and a new recharge
   * limit of 2000, both go out. For a group the amount is sure to be there, since Save needs an
   * edit and that screen has just one field.
   */
  protected readonly groupThresholdSave = async (): Promise<void> => {
    const opened = this.opened()!;
    const limits = this.shown();
    const sent = await this.commonService.change(
      opened.type === 'groupDetails'
        ? this.groups.getSaveCustomThreshold({ amount: limits.groupThreshholdLimit! }, opened.id)
        : this.groups.getSaveThreshold(limits),
      { fields: ['amount'], both: 'PRE125', toast: true },
    );
    // After a refusal the page stays as it is, with the typed values kept for another try.
    if (!sent.awaited || sent.state === 'refused') return;
    // Nobody knows whether the limits were taken, so they are read again and the edits dropped;
    // the fields then show what the backend really holds.
    if (sent.state === 'unknown') await this.enter();
    else this.back();
  };

  /** The backend has nothing to tell of an account that is yet to be made. */
  private orNone(answer: Answer<SuccessReply<Saved>>): Answer<SuccessReply<Saved>> {
    const opened = this.opened()!;
    const isNew = opened.type === 'Group' && opened.isNew;
    // Two answers count as "nothing yet": a good one without data, and a refusal. Any other
    // failure still shows as one, even for a new account.
    const none = answer.ok ? !answer.reply.data : answer.fate === 'refused';
    // The empty data is an object, not undefined, so the page has a value and draws blank fields
    // for the first limits.
    return isNew && none ? { ok: true, reply: { success: true, data: {} } } : withData(answer);
  }

  private read(): Observable<SuccessReply<Saved>> {
    const opened = this.opened()!;
    return opened.type === 'groupDetails'
      ? this.groups.getCustomGroupThreshold(opened.id)
      : this.groups.getGroupThreshold();
  }
}

/** A limit that was never set is left out of what is saved. */
const text = (value?: number | string | null): string | undefined => value?.toString() || undefined;

/**
 * Picks out these three limits by name, so other keys of the reply do not travel back with a save.
 * A limit of 0 is kept as "0", while null and an empty text become undefined.
 */
const mapped = ({ threshholdLimit, rechargeLimit, groupThreshholdLimit }: Partial<WalletThresholds>): Texts => ({
  threshholdLimit: text(threshholdLimit),
  rechargeLimit: text(rechargeLimit),
  groupThreshholdLimit: text(groupThreshholdLimit),
});
