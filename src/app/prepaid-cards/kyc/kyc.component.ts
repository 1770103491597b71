/*
 * Shows the state of the KYC check and starts the video call. The state comes from the page
 * before, if it handed one over, or else from a read of its own; a read made here takes
 * precedence. From the state follow the sign, the message and whether a call can be started. Once
 * the call's address has been opened, `waiting` replaces all of that with a request to come back
 * later, until a read after the page has gone stale succeeds and shows the new state.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { checkmarkCircle, checkmarkDoneOutline, alertCircle, callOutline } from 'ionicons/icons';
import { CommonService } from '../../../services/common.service';
import { withData } from '../../../services/core/request/answer';
import { Guarded } from '../../../services/core/faults';
import { fetched } from '../../../services/core/request/fetched';
import { received } from '../../../services/core/page/hand-off';
import { onEnter, onStale } from '../../../services/core/page/page-life';
import { PrepaidCardWalletService } from '../../../services/prepaid-card-wallet.service';
import type { KycHandoff } from '../../../ui/cards/card-ways';
import { KycBenefitsComponent } from '../../../ui/cards/kyc-benefits.component';
import { SkeletonRowsComponent } from '../../../ui/lists/skeleton-rows.component';
import { ActionDirective } from '../../../ui/page/action.directive';
import { FailedComponent } from '../../../ui/page/failed.component';
import { PageHeaderComponent } from '../../../ui/page/page-header.component';
import { ReadableDirective } from '../../../ui/page/readable.directive';
import { wayBack } from '../../../ui/page/way-back';

/**
 * Keyed by kycStatus. PENDING has no entry because the template shows the benefits and tips for it
 * instead; a status that is not listed here shows its message without an icon.
 */
const SIGNS = {
  CALL_NOT_COMPLETE: { icon: 'call-outline', hue: 'var(--orange)' },
  REJECTED: { icon: 'alert-circle', hue: 'var(--red)' },
  CALL_COMPLETED: { icon: 'checkmark-circle', hue: 'var(--green)' },
  FULL: { icon: 'checkmark-circle', hue: 'var(--green)' },
} as const;

/** Where the identity check by video call stands, and the way to the call. */
@Component({
  selector: 'app-kyc',
  imports: [
    ActionDirective,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    KycBenefitsComponent,
    PageHeaderComponent,
    ReadableDirective,
    SkeletonRowsComponent,
  ],
  styleUrl: './kyc.component.scss',
  template: `
    <app-page-header heading="Prepaid Cards" screenName="KYC" [back]="back" />
    <ion-content appReadable>
      <div class="page">
        <section class="panel">
          @if (waiting()) {
            <p class="told" role="status">
              Please finish the KYC process and revisit this page after some time for KYC status.
            </p>
          } @else if (state(); as state) {
            @if (state.kycStatus !== 'PENDING') {
              @if (sign(); as sign) {
                <ion-icon class="sign" [name]="sign.icon" [style.color]="sign.hue" aria-hidden="true" />
              }
              <p class="told">{{ state.message }}</p>
            } @else {
              <app-kyc-benefits />
              <h2>For a seamless experience</h2>
              <ul>
                @for (tip of tips; track tip) {
                  <li><ion-icon name="checkmark-done-outline" aria-hidden="true" />{{ tip }}</li>
                }
              </ul>
            }
            @if (!callable()) {
              <ion-button expand="block" (click)="back()">Okay</ion-button>
            }
          } @else if (status.failed()) {
            <app-failed
              alone
              what="Your KYC status could not be loaded"
              [text]="status.failure()"
              (retry)="status.load()"
            />
          } @else {
            <app-skeleton-rows [rows]="4" />
          }
        </section>
      </div>
    </ion-content>
    @if (!waiting() && callable()) {
      <ion-footer>
        <ion-toolbar>
          <ion-button expand="block" [appAction]="kyc">Proceed for Video KYC</ion-button>
        </ion-toolbar>
      </ion-footer>
    }
  `,
})
@Guarded('kyc.component')
export class KycComponent {
  private readonly commonService = inject(CommonService);
  private readonly wallet = inject(PrepaidCardWalletService);

  protected readonly back = wayBack('/tabs/home');
  /** What the page before has just read. */
  private readonly known = received<KycHandoff>();
  /**
   * withData stands between request and fetched, so that what state() reads from the value is the
   * reply's data.
   */
  protected readonly status = fetched(() =>
    this.commonService.request(this.wallet.checkKYCStatusService()).then(withData),
  );
  /**
   * The order matters: after a reload the fresh reply must win over what was handed over, which
   * may be from before the call. Undefined while neither is there, and then the template shows the
   * failure or the skeleton.
   */
  protected readonly state = computed((): KycHandoff | undefined => this.status.value()?.data ?? this.known());
  /**
   * The cast only quiets the compiler. A status without an entry, or no state at all, gives
   * undefined, which the template checks for.
   */
  protected readonly sign = computed(() => SIGNS[this.state()?.kycStatus as keyof typeof SIGNS]);
  /**
   * The statuses from which a call may be started, for the first time or again. Without a state
   * the empty text matches none, so the footer button does not appear while the status is loading.
   * Where this is false, the panel offers Okay instead, which leads back.
   */
  protected readonly callable = computed(() =>
    ['PENDING', 'CALL_NOT_COMPLETE', 'REJECTED'].includes(this.state()?.kycStatus ?? ''),
  );
  /** The call was opened: its outcome is known some time after it. */
  protected readonly waiting = signal(false);
  protected readonly tips = [
    'Don’t close the app till the verification process is completed',
    'Don’t open any other app',
    'If your call is disconnected, you can reinitiate the process',
  ];

  constructor() {
    addIcons({ alertCircle, callOutline, checkmarkCircle, checkmarkDoneOutline });
    // What was handed over has just been read, so asking again would be wasted. The status is
    // cleared in that case because a value left in it would hide the handed-over one in state().
    onEnter(() => (this.known() ? this.status.clear() : this.status.load()));
    onStale(async () => {
      // The read comes first and `waiting` falls only after it succeeded. In the other order the
      // state from before the call would show for a moment, with its button for another call;
      // after a failure the request to come back simply stays.
      await this.status.load();
      if (!this.status.failed()) this.waiting.set(false); // the call may be over by now
    });
  }

  protected readonly kyc = async (): Promise<void> => {
    // Without a reply there is no address to open, and this method adds no message of its own.
    const reply = await this.commonService.attempt(this.wallet.kycService());
    if (!reply) return;
    const link = reply.data?.vciplink;
    // A reply may lack the address or hold something that is not http or https; neither is opened,
    // and the user is told to try again.
    if (!link || !/^https?:/i.test(link))
      return this.commonService.errorToast('The video call could not be started. Please try again.');
    // Set only when openAddress() reports success, so who did not open the call keeps the button
    // for it.
    if (await this.commonService.openAddress(link, 'Your video call is ready')) this.waiting.set(true);
  };
}
