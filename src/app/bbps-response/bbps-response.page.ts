/*
 * Asks what became of the bill payment named in the address and shows the answer. Each change of
 * the query parameters stores a new payment and starts statusEnquiry, which sets shown; the
 * template and open follow from that signal. While the picture is the pending one, onStale asks
 * again.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type BbpsStatusReply, BbpsService, type BillPayment } from '../../services/bbps.service';
import { CommonService } from '../../services/common.service';
import { Guarded } from '../../services/core/faults';
import { onStale } from '../../services/core/page/page-life';
import { TEXTS } from '../../ui/money/payment-result';
import type { Result } from '../../ui/page/result.component';
import { ResultPageComponent } from '../../ui/page/result-page.component';

const OUTCOMES: Record<BbpsStatusReply['status'], Result> = {
  SUCCESS: { ...TEXTS.success, text: 'Thank you for your payment.' },
  FAILED: TEXTS.failure,
  PENDING: { ...TEXTS.unknown, text: 'Your transaction is pending.' },
};
/**
 * The picture is set to 'pending' so that open stays true and the enquiry can be repeated.
 */
const UNKNOWN: Result = {
  ...TEXTS.pending,
  picture: 'pending',
  text: 'This payment is not confirmed yet. Please do not pay again.',
};

/** What became of a bill payment. Opened from outside the client, with the payment in the address. */
@Component({
  selector: 'app-bbps-response',
  imports: [ResultPageComponent],
  template: `
    <app-result-page
      heading="Status"
      [result]="shown()"
      [open]="open()"
      (again)="statusEnquiry()"
      button="Back to Home"
      [back]="backToHome"
    />
  `,
})
@Guarded('bbps-response.page')
export class BbpsResponsePage {
  private readonly bbpsService = inject(BbpsService);
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);

  private payment: Partial<BillPayment> = {};
  protected readonly shown = signal(TEXTS.pending);
  protected readonly open = computed(() => this.shown().picture === 'pending');
  protected readonly backToHome = (): unknown => this.nav.navigateRoot('/tabs/home');

  constructor() {
    inject(ActivatedRoute)
      .queryParams.pipe(takeUntilDestroyed())
      .subscribe(({ bbpsTxnId, orderId, mID }) => {
        this.payment = { bbpsTxnId, orderId, mID };
        void this.statusEnquiry();
      });
    onStale(() => this.open() && this.statusEnquiry());
  }

  protected async statusEnquiry(): Promise<void> {
    const { payment } = this;
    this.shown.set(TEXTS.pending);
    const answer = await this.commonService.request(this.bbpsService.statusEnquiryService(payment));
    // The address may change during the request. Each change makes a new payment object, so a
    // reply for the first payment that arrives after the second was set fails this comparison and
    // is dropped.
    if (payment !== this.payment) return;
    const { bbpsTxnId, orderId, status } = answer.ok ? answer.reply : {};
    // An outcome is shown only for a reply with both ids and a listed status. A failed request, a
    // missing orderId or an unlisted status ends in UNKNOWN. hasOwn also refuses inherited names
    // such as 'toString'.
    const known = bbpsTxnId && orderId && status && Object.hasOwn(OUTCOMES, status);
    const pairs = [{ label: 'Your Transaction ID:', value: bbpsTxnId, copy: true }];
    this.shown.set(known ? { ...OUTCOMES[status], pairs } : UNKNOWN);
  }
}
