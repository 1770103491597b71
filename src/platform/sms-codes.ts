import { Service } from '@angular/core';
import { Capacitor, registerPlugin } from '@capacitor/core';
import type { SmsRetriever } from '@kordin-taleso/sms-retriever';

/** Reads the one message that was written for this app; others stay unseen. */
@Service({ factory: () => (Capacitor.isPluginAvailable('SmsRetriever') ? new ReadCodes() : new TypedCodes()) })
export abstract class SmsCodes {
  /** The mark that a message must carry to be read. */
  abstract appHash(): Promise<string | undefined>;
  /** The code that the next message begins with, or nothing when none came in time. */
  abstract next(): Promise<string | undefined>;
}

/** The keyboard or the browser may still offer the code. */
class TypedCodes extends SmsCodes {
  async appHash(): Promise<undefined> {
    return undefined;
  }

  async next(): Promise<undefined> {
    return undefined;
  }
}

class ReadCodes extends SmsCodes {
  private readonly retriever = registerPlugin<SmsRetriever>('SmsRetriever');

  async appHash(): Promise<string> {
    return (await this.retriever.appHash()).hash;
  }

  async next(): Promise<string | undefined> {
    const { message = '' } = await this.retriever.nextMessage();
    return /^\d{6}/.exec(message)?.[0];
  }
}
