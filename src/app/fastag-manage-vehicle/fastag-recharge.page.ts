/*
 * Reads the bill of a vehicle's tag, lets the payer choose an amount or another issuer, and hands
 * the payment over. The amount's check, the payable sum and the way back follow from the bill. It
 * is dropped when the page has gone stale and after the issuer was changed, so that nothing can be
 * paid on it until a new one is there. Paying compares the bill of the tap with the one in force
 * when the payment begins, and sends nothing if vehicle, issuer or amount differ.
 */
import { DatePipe } from '@angular/common';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import { map, of } from 'rxjs';
import { environment } from '../../environments/environment';
import { CommonService } from '../../services/common.service';
import { money } from '../../services/core/text/amounts';
import { Guarded } from '../../services/core/faults';
import { fetched } from '../../services/core/request/fetched';
import { onEnter, onStale } from '../../services/core/page/page-life';
import { PaymentHandOff } from '../../services/payment-hand-off';
import { FastagVehicleServiceService } from '../../services/fastag-vehicle-service.service';
import type { FastagBillDetails, FastagPaymentBegun } from '../../services/records/fastag.records';
import type { Id } from '../../services/records/records';
import { isLocalReply } from '../../services/records/replies';
import type { PgBeginData } from '../../services/records/wallet.records';
import { ActionDirective } from '../../ui/page/action.directive';
import { AmountDirective } from '../../ui/forms/amount.directive';
import { FailedComponent } from '../../ui/page/failed.component';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { PairsComponent } from '../../ui/page/pairs.component';
import { PickerFieldComponent } from '../../ui/forms/picker-field.component';
import { ProblemDirective } from '../../ui/forms/problem.directive';
import { SkeletonRowsComponent } from '../../ui/lists/skeleton-rows.component';
import { limit, payable } from './payable';

const CHANGED = 'Nothing has been paid yet: the bill was read again meanwhile. Please check it first.';

/** Puts money on the tag of a vehicle, whichever bank issued it. */
@Component({
  selector: 'app-fastag-recharge',
  imports: [
    ActionDirective,
    AmountDirective,
    DatePipe,
    FailedComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonInput,
    IonToolbar,
    PageHeaderComponent,
    PairsComponent,
    PickerFieldComponent,
    ProblemDirective,
    SkeletonRowsComponent,
  ],
  templateUrl: './fastag-recharge.page.html',
  styleUrl: './fastag-recharge.page.scss',
})
@Guarded('fastag-recharge.page')
export class FastagRechargePage {
  private readonly commonService = inject(CommonService);
  private readonly fastagService = inject(FastagVehicleServiceService);
  private readonly handOff = inject(PaymentHandOff);
  /**
   * Parameters of a route are text, so '7' becomes 7 here.
   */
  private readonly id = Number(inject(ActivatedRoute).snapshot.params['id']);

  protected readonly billDetails = fetched(() =>
    this.commonService.request(this.fastagService.getFasTagRechargeDetailsService(this.id)),
  );
  /** As read last, or as they are since the issuer was changed. */
  protected readonly bill = linkedSignal(() => this.billDetails.value()?.data);
  protected readonly billers = fetched(() =>
    this.commonService.request(this.fastagService.getFasTagProvidersListService()),
  );
  /**
   * Copied into a new array first: the `push` would otherwise alter the list that `billers` holds.
   */
  protected readonly issuers = computed(() => {
    const current = this.bill();
    const issuers: Pick<FastagBillDetails, 'billerId' | 'billerName' | 'billerLogo'>[] = [
      ...(this.billers.value()?.data ?? []),
    ];
    // The picker needs an option for the issuer in force, even if the list lacks it or has not
    // been read. With a bill from 'A' and a list of 'B' and 'C', the options are B, C and A.
    if (current && !issuers.some(({ billerId }) => billerId === current.billerId)) issuers.push(current);
    return issuers.map(({ billerId, billerName, billerLogo }) => ({
      value: billerId,
      text: billerName || 'NA',
      logo: billerLogo,
    }));
  });
  /**
   * Until a bill tells the vehicle's id, the service derives one from the id in the route.
   */
  protected readonly back = computed(
    () => `/fastag-vehicle-details/${this.bill()?.vehicleId ?? this.fastagService.presentId(this.id)}`,
  );

  protected readonly nothingDue = "The tag's bank has not said what can be paid. Please try again later.";
  protected readonly suggested = [500, 1000, 2000, 5000];
  /**
   * An input may give a number or text; the empty text means that nothing has been entered.
   */
  protected readonly amount = signal<number | string>('');
  /**
   * An empty field is no mistake yet. The comparison is negated so that text which is no number is
   * caught too: NaN > 0 is false, just as 0 > 0 and -5 > 0 are. With a limit of 2000, 2000 still
   * passes and 2500 does not.
   */
  protected readonly problem = computed(() => {
    const bill = this.bill();
    if (!bill || this.amount() === '') return undefined;
    if (!(Number(this.amount()) > 0)) return 'Please enter valid amount.';
    return Number(this.amount()) > limit(bill) ? `Amount cannot exceed ${money(limit(bill))}` : undefined;
  });
  /**
   * What a tap would pay now, as text such as '500.00'. Being plain text, two of them can be
   * compared with `!==` in `begin`. Without a value, `makePaymentApi` stops.
   */
  protected readonly payable = computed(() => payable(this.bill(), this.amount()));

  constructor() {
    addIcons({ refresh });
    onEnter(() => this.enter());
    // The old bill goes before the new one is asked for, so there is nothing to pay on while the
    // request runs.
    onStale(() => {
      this.forgetBill();
      return this.billDetails.load();
    });
  }

  /** Who comes back has paid, or tried to: the amount is not left standing for a second tap. */
  private enter(): void {
    this.amount.set('');
    void this.billDetails.load();
    void this.billers.load();
  }

  /** Of a bank that the tag may have left: it must not be paid, nor come late. */
  private forgetBill(): void {
    this.billDetails.clear();
    // A linked signal starts over only when its source changes. If `billDetails` was already
    // empty, clearing it changes nothing, and a bill set by hand would stay.
    this.bill.set(undefined); // it may have come with a change of the issuer
  }

  protected readonly refresh = async (): Promise<void> => {
    const waits = this.commonService.patience();
    // The issuers are read again only if there are none yet, while the bill is read every time.
    if (!this.billers.value()) void this.billers.load();
    await this.billDetails.load();
    // The failure is told in a toast only while there is a bill on the page and `waits` still
    // agrees after the load.
    if (this.bill() && waits()) await this.commonService.errorToast(this.billDetails.failure() ?? '');
  };

  protected readonly change = async (billerId: Id): Promise<boolean> => {
    const header = 'Are you sure want to transfer change FasTag provider?';
    if (await this.commonService.ask({ header, yes: 'Yes', no: 'No' })) await this.changeFasTag(billerId);
    return false; // the bill tells which issuer it is
  };

  private async changeFasTag(billerId: Id): Promise<void> {
    // The bill's own vehicle id is preferred; the one from the route serves while there is no
    // bill.
    const asked = this.fastagService.changeFasTagService({ vehicleId: this.bill()?.vehicleId ?? this.id, billerId });
    const changed = await this.commonService.change(asked, { loader: 'fastag', about: this.bill()?.vrn });
    // After a refusal the tag is still with its former bank, so the bill stays valid and is kept.
    if (changed.state === 'refused') return;
    // Any other outcome may have moved the tag, an unclear one included. The former bank's bill
    // must go before the new one is set, as this would wipe that out as well.
    this.forgetBill();
    // Only a finished change can bring the new bill with it. Without one, the bill is read again
    // below.
    const bill = changed.state === 'done' ? changed.reply.data : undefined;
    if (bill) {
      this.bill.set(bill);
      return this.commonService.simpleToast('FasTag provider changed successfully');
    }
    if (changed.awaited) await this.billDetails.load();
  }

  protected readonly pay = (): Promise<void> => this.makePaymentApi();

  private async makePaymentApi(): Promise<void> {
    // Both are taken at the tap and stay fixed for the rest of the method, as the measure for what
    // `begin` finds later.
    const [bill, amount] = [this.bill(), this.payable()];
    if (!bill || !amount) return;
    const { vrn, vehicleId, billerId } = bill;
    // Who was asked first whether to pay again may have taken long: the bill was read anew by then.
    const begin = () => {
      const now = this.bill();
      // Covers a bill that is gone as well, since undefined differs from any vehicle id. If 500.00
      // to 'A' was tapped, a bill that now names 'B' or makes the sum 900.00 ends in `CHANGED`,
      // and no request goes out.
      if (now?.vehicleId !== vehicleId || now.billerId !== billerId || this.payable() !== amount)
        return of({ success: false, data: null, message: CHANGED });
      // The validation data come from the newest bill, not from the one of the tap: they may have
      // changed although vehicle, issuer and amount are the same.
      const { billerName, validationid: validationId, validationDate, validationUntil, netAmount } = now;
      // A local reply is passed on as it is; in any other, `begun` renames the data for the
      // hand-off.
      return this.fastagService
        .makePaymentApiService({
          vehicleId,
          billerId,
          amount,
          billerName,
          validationId,
          validationDate,
          validationUntil,
          netAmount,
        })
        .pipe(map((reply) => (isLocalReply(reply) ? reply : { ...reply, data: begun(reply.data) })));
    };
    // `begin` is passed on and not called here, so the request is made when the hand-off decides
    // to start.
    await this.handOff.pay({
      begin,
      amount,
      result: '/fastag-response',
      back: `/fastag-vehicle-details/${vehicleId}`,
      vehicle: vrn,
    });
  }
}

/** The network's names for what the bank's page is opened with. */
const begun = (data: FastagPaymentBegun | null): Partial<PgBeginData> => ({
  txn_id: data?.bbpsTransId,
  merchant_id: data?.mId,
  pg_request_enc: data?.encData,
  pg_url: environment.rechargeProcessor,
});
