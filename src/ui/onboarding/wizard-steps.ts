import { inject, signal } from '@angular/core';
import { CommonService } from '../../services/common.service';
import { coverWhile } from '../../services/core/loaders';
import { Visits } from '../../services/core/page/page-life';

/**
 * The steps of a wizard that saves as it goes. A save may outlast its step: whoever comes back to the step waits for it,
 * since two at once could make two customers. For an injection context.
 */
export function wizardSteps(steps: readonly { run: () => Promise<boolean> }[]) {
  const common = inject(CommonService);
  const visits = inject(Visits);
  const step = signal(1);
  /** What the button has last begun. */
  let begun: Promise<void> | undefined;
  /** The same for each step, as far as something was sent to be saved. */
  const saves: (typeof begun)[] = [];

  function go(to: number): void {
    visits.moveOn();
    step.set(to);
  }

  async function finish(at: number): Promise<void> {
    const waits = common.patience();
    await coverWhile(Promise.allSettled([saves[at]]), 'saving');
    if (waits() && (await steps[at - 1].run()) && waits()) go(at + 1);
  }

  return {
    step: step.asReadonly(),
    go,
    /** Ends with the user's patience at the latest: the button serves the other steps too, which need not wait. */
    next: (): Promise<void> => visits.whileAwaited(() => (begun = finish(step()))),
    /** The step has sent something to be saved. */
    saving: (): void => void (saves[step()] = begun),
  };
}
