import { inject, Service } from '@angular/core';
import { environment } from '../environments/environment';
import { CommonService } from './common.service';
import { Guarded } from './core/faults';
import { keepTable } from './core/request/kept-tables';
import { forgetAccount } from './core/session/session';
import { sessionStore } from './core/session/session-store';
import { onboardingService } from './onboarding.service';
import { ProfileService } from './profile.service';
import type { UserDetails } from './records/records';
import { ServiceRequestService } from './service-request.service';
import { VehicleService } from './vehicle.service';

/** Where an account begins. Who has several roles picks one first. */
export function startRoute({ roleList, userType }: UserDetails): string {
  if ((roleList?.length ?? 0) > 1) return '/customer-type';
  return userType === 'DRIVER' ? '/driver-profile' : '/tabs/home';
}

/** Signs accounts in, and changes from one to another. */
@Service()
@Guarded('account-session.service')
export class AccountSession {
  private readonly commonService = inject(CommonService);
  private readonly onboardingService = inject(onboardingService);
  private readonly profileService = inject(ProfileService);
  private readonly serviceRequests = inject(ServiceRequestService);
  private readonly vehicleService = inject(VehicleService);

  /**
   * Gives the user, or nothing when the record could not be read: the session then stays with the former account.
   * `linked`: the signed-in user goes on to another profile of his. Whoever left the page, or is no longer `awaited`, has
   * changed their mind.
   */
  async open(
    authToken: string,
    mobNo: string,
    { linked = false, awaited = this.commonService.patience() } = {},
  ): Promise<UserDetails | undefined> {
    const token = `Bearer ${authToken}`;
    const user = await this.loadUser(token, awaited);
    if (!user) return undefined;

    // All at once: whenever the client is closed, name, money and token are of one account.
    forgetAccount();
    sessionStore.set('authToken', token);
    sessionStore.set('mobNo', mobNo);
    sessionStore.set('login', 'true');
    if (linked) sessionStore.set('linkedProfile', 'true');
    sessionStore.set('prepaidCardUserId', user.id);
    sessionStore.set('userType', user.userType);
    sessionStore.setJson('userDetails', user);
    const role = user.roleList?.[0]?.roleName;
    if (role) sessionStore.set('customerType', role);
    sessionStore.set('versionWeb', environment.versionWeb);
    sessionStore.set('packageIdWeb', environment.packageId);
    this.dataCall();
    void this.tagSeqFix();
    return user;
  }

  /** The signed-in user as the backend has him now; without an answer, as he was when he signed in. */
  async reread(): Promise<UserDetails | undefined> {
    const answer = await this.commonService.request(this.profileService.getProfileDetails(), { loader: true });
    const user = answer.ok && (answer.reply.data as UserDetails | null);
    if (!user) return this.commonService.getUserDetails();
    sessionStore.setJson('userDetails', user);
    return user;
  }

  private async loadUser(token: string, awaited: () => boolean): Promise<UserDetails | undefined> {
    for (;;) {
      const answer = await this.commonService.request(this.profileService.getProfileDetails(token), { loader: true });
      if (!awaited()) return undefined;
      const user = answer.ok && (answer.reply.data as UserDetails | null);
      if (user) return user;
      const question = { header: 'Your account could not be opened', message: answer.ok ? '' : answer.text };
      if (!(await this.commonService.ask({ ...question, yes: 'Try again' }))) return undefined;
    }
  }

  private dataCall(): void {
    void keepTable('ticketDocTypeList', this.serviceRequests.getDocList());
    void keepTable('vehicleDocTypeList', this.vehicleService.getVehicleDocList());
    void keepTable('disputeDocTypeList', this.vehicleService.getDisputeDocList());
  }

  private async tagSeqFix(): Promise<void> {
    const answer = await this.commonService.request(this.onboardingService.tagSeqFix());
    if (answer.ok && answer.reply.data) sessionStore.set('tagSeqFix', answer.reply.data);
  }
}
