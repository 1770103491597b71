/** The native plugin `SmsRetriever`. */
export interface SmsRetriever {
  /** The mark at the end of a message that makes it one for this app. */
  appHash(): Promise<{ hash: string }>;
  /** Waits up to five minutes; without a message none came, or another call took over the waiting. */
  nextMessage(): Promise<{ message?: string }>;
}
