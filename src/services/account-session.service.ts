import { inject, Service } from '@angular/core';
import { environment } from '../environments/environment';
import { ApiService } from './api.service';
import { Guarded } from './core/faults';
import { forgetAccount } from './core/session';
import { sessionStore } from './core/session-store';
import { onboardingService } from './onboarding.service';
import { ProfileService } from './profile.service';
import type { UserDetails } from './records';
import type { StatusReply } from './replies';

/** Where an account begins. Who has several roles picks one first. */
export function startRoute({ roleList, userType }: UserDetails): string {
  if ((roleList?.length ?? 0) > 1) return '/customer-type';
  return userType === 'DRIVER' ? '/driver-profile' : '/tabs/home';
}

/** The kinds of documents that tickets, vehicles and disputes take, and where they are told. */
const DOCUMENT_KINDS = [
  ['ticketDocTypeList', 'TICKET_DOC_TYPE_API'],
  ['vehicleDocTypeList', 'VEHICLE_DOC_TYPE_API'],
  ['disputeDocTypeList', 'DISPUTE_DOC_TYPE_API'],
] as const;

/** Signs accounts in, and changes from one to another. */
@Service()
@Guarded('account-session.service')
export class AccountSession extends ApiService {
  private readonly onboardingService = inject(onboardingService);
  private readonly profileService = inject(ProfileService);

  /** Gives the user, or nothing when the record could not be read: the session then stays with the former account. */
  async open(authToken: string, mobNo: string): Promise<UserDetails | undefined> {
    const token = `Bearer ${authToken}`;
    const user = await this.loadUser(token);
    if (!user) return undefined;

    // All at once: whenever the client is closed, name, money and token are of one account.
    forgetAccount();
    sessionStore.set('authToken', token);
    sessionStore.set('mobNo', mobNo);
    sessionStore.set('login', 'true');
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

  private async loadUser(token: string): Promise<UserDetails | undefined> {
    for (;;) {
      const answer = await this.commonService.request(this.profileService.getProfileDetails(token), { loader: true });
      if (answer.ok) return answer.reply.data;
      const header = 'Your account could not be opened';
      if (!(await this.commonService.ask({ header, message: answer.text, yes: 'Try again' }))) return undefined;
    }
  }

  private dataCall(): void {
    for (const [key, address] of DOCUMENT_KINDS) {
      const asked = this.send<StatusReply<Record<string, string>>>('get', this.legacy(address));
      void this.commonService.request(asked).then((answer) => {
        if (answer.ok && answer.reply.status === true) sessionStore.setJson(key, answer.reply.data);
      });
    }
  }

  private async tagSeqFix(): Promise<void> {
    const answer = await this.commonService.request(this.onboardingService.tagSeqFix());
    if (answer.ok) sessionStore.set('tagSeqFix', answer.reply.data);
  }
}
