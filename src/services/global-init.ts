import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { onboardingService } from './onboarding.service';
import type { GlobalInitData } from './records/records';
import { isLocalReply } from './records/replies';
import { atMost } from './core/page/in-time';
import { sessionStore } from './core/session/session-store';

@Service()
export class GlobalInit {
  private readonly onboarding = inject(onboardingService);
  private asking?: Promise<GlobalInitData>;
  /** It was asked so long ago that it may hang. */
  private overdue = false;

  /**
   * Asks, keeps the addresses for the session and gives what was said: nothing when no answer came. Callers that ask
   * within moments of each other share one request. It may hang, so who comes later asks anew, and takes what comes first.
   */
  ask(): Promise<GlobalInitData> {
    if (!this.asking || this.overdue) {
      const asked = [this.send(), this.asking].filter((answer) => answer !== undefined);
      this.asking = Promise.race(asked).finally(() => (this.asking = undefined));
      this.overdue = false;
      const age = (): void => void (this.overdue = true);
      atMost(this.asking).then(age, age);
    }
    return this.asking;
  }

  private async send(): Promise<GlobalInitData> {
    const reply = await firstValueFrom(this.onboarding.globalAPI());
    if (!reply || isLocalReply(reply)) return {};
    const said: GlobalInitData = reply.data ?? {};
    if (reply.status && said.login) sessionStore.set('loginURL', said.login);
    if (reply.status && said.apibase) sessionStore.set('apiBaseURL', said.apibase);
    return said;
  }
}
