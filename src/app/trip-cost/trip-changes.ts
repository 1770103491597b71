import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { coverWhile } from '../../services/core/loaders';
import { toDate } from '../../services/core/text/dates';
import type { Outcome } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { onSessionEnd } from '../../services/core/session/session';
import { onboardingService } from '../../services/onboarding.service';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { TripService } from '../../services/trip.service';
import { lastOfPages } from '../../ui/lists/paged-list';
import type { TripOrigin } from './trip-draft';
import { listPath } from './trip-rows';

/** Who went a step back meanwhile may have done so to change something. */
const SAVED_ALREADY = 'This trip has been saved already. Later changes are not in it.';

type Asked = Observable<SuccessReply | LocalReply>;

/** By what a new trip is known among the others. */
interface NewTrip {
  tripName: string;
  plannedTripStartTime: string;
  vrn?: string;
}

/** All changes to trips. The user learns how each one ended, and the lists are read anew. */
@Service()
@Guarded('trip-changes')
export class TripChanges {
  private readonly commonService = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly onboardingService = inject(onboardingService);
  private readonly trips = inject(TripService);
  /** The new trips that are on their way, or may be there already. */
  private readonly sent = new Set<{ trip: NewTrip; origin: TripOrigin; ended: Promise<unknown> }>();

  constructor() {
    onSessionEnd(() => this.sent.clear());
  }

  /** `landing`: the list that opens after it; without one the page stays. */
  async save(asked: Asked, landing?: string, words?: string): Promise<Outcome<SuccessReply>> {
    const outcome = await this.commonService.change(asked, { fields: ['tripName', 'tripDesc', 'lrCode'] });
    if (outcome.state !== 'refused') this.onboardingService.dataToSend.next({ clearFil: 'clearFil' });
    if (outcome.state === 'done') {
      void this.commonService.simpleToast(words ?? outcome.reply.message ?? '');
      if (landing && outcome.awaited) await this.nav.navigateBack(landing);
    }
    return outcome;
  }

  /** The same for a form: while the trip is on its way, and once it may be there, the form is left without a question. */
  async saveFrom(origin: TripOrigin, asked: Asked, landing: string): Promise<Outcome<SuccessReply>> {
    origin.sent = true;
    const outcome = await this.save(asked, landing);
    origin.sent = outcome.state !== 'refused';
    return outcome;
  }

  /**
   * Sends a new trip once: where an earlier reply was lost, or came after the user had gone a step back, the lists tell first
   * whether it is there. Other trips have nothing to wait for.
   */
  async create(trip: NewTrip, origin: TripOrigin, asked: () => Asked): Promise<void> {
    const waits = this.commonService.patience();
    const key = JSON.stringify(trip);
    for (const before of this.sent) {
      if (before.origin !== origin && JSON.stringify(before.trip) !== key) continue;
      await coverWhile(before.ended, 'saving');
      if (!waits()) return;
      if (!this.sent.has(before)) continue; // it was refused
      const there = await this.isThere(before.trip);
      if (there === undefined) return;
      this.sent.delete(before);
      if (there) {
        void this.commonService.simpleToast(SAVED_ALREADY, 5000);
        return void (await this.nav.navigateBack(listPath()));
      }
    }
    const own = { trip, origin, ended: this.saveFrom(origin, asked(), listPath()) };
    this.sent.add(own);
    const { state, awaited } = await own.ended;
    if (state === 'refused' || (state === 'done' && awaited)) this.sent.delete(own);
  }

  /**
   * Gives whether the page has to be read again, since nobody knows how it ended. The question names the trip: a list may
   * have moved up beneath the finger.
   */
  endTrip(id: number, name: string): Promise<boolean> {
    const end = () => this.save(this.trips.deleteActiveTripService(id), listPath('COMPLETED'));
    return this.close('Are you sure you want to end the trip?', name, end);
  }

  /** The same for a trip that has not begun. */
  cancelTrip(id: number, name: string): Promise<boolean> {
    const cancel = () => this.save(this.trips.deleteTripService(id), listPath(), 'Trip cancelled successfully');
    return this.close('Are you sure you want to cancel the trip?', name, cancel);
  }

  private async close(header: string, message: string, change: () => ReturnType<typeof this.save>): Promise<boolean> {
    if (!(await this.commonService.ask({ header, message, yes: 'Yes', no: 'No', danger: true }))) return false;
    const { state, awaited } = await change();
    return state === 'unknown' && awaited;
  }

  /** Nothing when the lists cannot be read. */
  private async isThere({ tripName, plannedTripStartTime, vrn }: NewTrip): Promise<boolean | undefined> {
    const start = toDate(plannedTripStartTime).getTime();
    for (const tripStatus of ['PENDING', 'ACTIVE'] as const) {
      for (let page = 0, last = false; !last; page++) {
        const reply = await this.commonService.attempt(this.trips.getTripsService({ tripStatus, vrn }, page));
        if (!reply) return undefined;
        const rows = reply.data?.tripDetail ?? [];
        if (rows.some((row) => row.tripName === tripName && toDate(row.tripStartDatetime).getTime() === start))
          return true;
        last = lastOfPages(15)(rows, page, reply);
      }
    }
    return false;
  }
}
