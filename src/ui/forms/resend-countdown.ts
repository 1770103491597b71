import { DestroyRef, inject, signal, type Signal } from '@angular/core';

export interface ResendCountdown {
  /** Seconds until a code may be asked for again; 0 once it may. */
  readonly left: Signal<number>;
  start(): void;
}

/** Goes by the clock: phones hold timers back while the user reads the message. */
export function resendCountdown(): ResendCountdown {
  const left = signal(0);
  let timer: ReturnType<typeof setInterval> | undefined;
  inject(DestroyRef).onDestroy(() => clearInterval(timer));

  function start(): void {
    const begun = Date.now();
    clearInterval(timer);
    left.set(120);
    timer = setInterval(() => {
      const passed = Math.round((Date.now() - begun) / 1000);
      left.set(Math.max(0, passed < 60 ? 120 - passed : 119 - passed)); // 60 is left out
      if (!left()) clearInterval(timer);
    }, 1000);
  }

  return { left: left.asReadonly(), start };
}
