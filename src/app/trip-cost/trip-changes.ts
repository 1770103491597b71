import { inject, Service } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { toDate } from '../../services/core/text/dates';
import type { Outcome } from '../../services/core/request/answer';
import { Guarded } from '../../services/core/faults';
import { onSessionEnd } from '../../services/core/session/session';
import { onboardingService } from '../../services/onboarding.service';
import type { LocalReply, SuccessReply } from '../../services/records/replies';
import { TripService } from '../../services/trip.service';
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
  /** The new trip that may be there already, though the steps that made it are still open. */
  private unsure = '';
  private sending?: Promise<unknown>;

  constructor() {
    onSessionEnd(() => {
      this.unsure = '';
      this.sending = undefined;
    });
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

  /**
   * Sends a new trip once: where an earlier reply was lost, or came after the user had gone a step back, the lists tell first
   * whether it is there.
   */
  async create(trip: NewTrip, asked: () => Asked): Promise<void> {
    const key = JSON.stringify(trip);
    const waits = this.commonService.patience();
    await this.sending;
    if (!waits()) return;
    if (this.unsure === key) {
      const there = await this.isThere(trip);
      if (there === undefined) return;
      this.unsure = '';
      if (there) {
        void this.commonService.simpleToast(SAVED_ALREADY, 5000);
        return void (await this.nav.navigateBack(listPath()));
      }
    }
    const saved = this.save(asked(), listPath());
    this.sending = saved;
    const { state, awaited } = await saved;
    if (state === 'unknown' || (state === 'done' && !awaited)) this.unsure = key;
  }

  /** Gives whether the page has to be read again, since nobody knows how it ended. */
  endTrip(id: number): Promise<boolean> {
    const end = () => this.save(this.trips.deleteActiveTripService(id), listPath('COMPLETED'));
    return this.close('Are you sure you want to end the trip?', end);
  }

  /** The same for a trip that has not begun. */
  cancelTrip(id: number): Promise<boolean> {
    const cancel = () => this.save(this.trips.deleteTripService(id), listPath(), 'Trip cancelled successfully');
    return this.close('Are you sure you want to cancel the trip?', cancel);
  }

  private async close(header: string, change: () => ReturnType<typeof this.save>): Promise<boolean> {
    if (!(await this.commonService.ask({ header, yes: 'Yes', no: 'No', danger: true }))) return false;
    const { state, awaited } = await change();
    return state === 'unknown' && awaited;
  }

  /** Nothing when the lists cannot be read. */
  private async isThere({ tripName, plannedTripStartTime, vrn }: NewTrip): Promise<boolean | undefined> {
    const start = toDate(plannedTripStartTime).getTime();
    for (const tripStatus of ['PENDING', 'ACTIVE'] as const) {
      const reply = await this.commonService.attempt(this.trips.getTripsService({ tripStatus, vrn }, 0));
      if (!reply) return undefined;
      const rows = reply.data?.tripDetail ?? [];
      if (rows.some((row) => row.tripName === tripName && toDate(row.tripStartDatetime).getTime() === start))
        return true;
    }
    return false;
  }
}
