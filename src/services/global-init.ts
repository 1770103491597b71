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

  /**
   * Asks, keeps the addresses for the session and gives what was said: nothing when no answer came. Callers that ask
   * within moments of each other share one request; it may hang, so who comes later asks anew.
   */
  ask(): Promise<GlobalInitData> {
    if (!this.asking) {
      const forget = (): void => (this.asking = undefined);
      this.asking = this.send();
      atMost(this.asking).then(forget, forget);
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
