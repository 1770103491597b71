import { inject, Service } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { onboardingService } from './onboarding.service';
import { isLocalReply } from './records/replies';
import { sessionStore } from './core/session/session-store';

/** Where the backend's services lie, and what it wants of this app. Flags are the texts "true" and "false". */
export interface GlobalInitData {
  login?: string;
  apibase?: string;
  /** Whether an unknown number may open an account itself. */
  selfonboard?: string;
  /** Whether an update must not be put off. */
  force?: string;
  /** Versions in the Android and the iOS store. */
  appversion?: string;
  iosversion?: string;
  /** Whether a due update ends the session. */
  logout?: string;
}

@Service()
export class GlobalInit {
  private readonly onboarding = inject(onboardingService);
  private asking?: Promise<GlobalInitData>;

  /**
   * Asks, keeps the addresses for the session and gives what was said: nothing when no answer came. Callers that ask
   * within moments of each other share one request.
   */
  ask(): Promise<GlobalInitData> {
    return (this.asking ??= this.send().finally(() => (this.asking = undefined)));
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
