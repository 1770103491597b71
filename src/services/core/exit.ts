import { inject } from '@angular/core';
import { exitApp } from '../../platform/device';
import { Feedback } from './feedback';
import { onHardwareBack } from './page-life';

/** For the constructor of a home screen: the phone's back button closes the app when pressed twice within ten seconds. */
export function exitOnSecondBack(): void {
  const feedback = inject(Feedback);
  let armedUntil = 0;
  onHardwareBack(() => {
    if (Date.now() < armedUntil) return exitApp();
    armedUntil = Date.now() + 10_000;
    return feedback.exitToast('Press again to close the app');
  });
}

let pinned = false;

/**
 * From now on the browser's back button stays on the page: leaving it by accident would lose what was typed. The router
 * hears of neither step, so nothing flickers. Pages go back by opening their target, never through the history.
 */
export function pinHistory(): void {
  if (pinned) return;
  pinned = true;
  history.pushState(history.state, '', location.href);
  const stepForward = (step: Event): void => {
    step.stopImmediatePropagation();
    history.forward();
  };
  window.addEventListener('popstate', stepForward, { capture: true });
}
