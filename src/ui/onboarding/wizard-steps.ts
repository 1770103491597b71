import { signal } from '@angular/core';

/** Where the user of a wizard is. */
export function wizardSteps() {
  const step = signal(1);
  let stay = {};
  const go = (to: number): void => {
    stay = {};
    step.set(to);
  };
  return {
    now: step.asReadonly(),
    go,
    /** Whether the user is still at the step, and has not been away from it. Ask for it before waiting for a reply. */
    stay(): () => boolean {
      const own = stay;
      return () => own === stay;
    },
  };
}
