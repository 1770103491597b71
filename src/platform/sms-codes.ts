import { Capacitor, registerPlugin } from '@capacitor/core';

/** Reads the one message that was written for this app; others stay unseen. */
export interface SmsCodes {
  /** The mark that a message must carry to be read. */
  appHash(): Promise<string | undefined>;
  /** The next message's code, or nothing when none came in time. */
  next(): Promise<string | undefined>;
}

interface SmsRetriever {
  appHash(): Promise<{ hash: string }>;
  nextMessage(): Promise<{ message: string }>;
}

const retriever = registerPlugin<SmsRetriever>('SmsRetriever');

/** Elsewhere the keyboard or the browser offers the code itself. */
const none: SmsCodes = { appHash: async () => undefined, next: async () => undefined };

const android: SmsCodes = {
  appHash: async () => (await retriever.appHash()).hash,
  next: async () => /^\d{6}/.exec((await retriever.nextMessage()).message)?.[0],
};

export const smsCodes = (): SmsCodes => (Capacitor.isPluginAvailable('SmsRetriever') ? android : none);
