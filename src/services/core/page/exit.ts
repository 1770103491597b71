import { inject } from '@angular/core';
import { exitApp, platformName } from '../../../platform/device';
import { Feedback } from './feedback';
import { onHardwareBack } from './page-life';

/** For the constructor of a home screen: the phone's back button closes the app when pressed twice within ten seconds. */
export function exitOnSecondBack(): void {
  const feedback = inject(Feedback);
  let armedUntil = 0;
  onHardwareBack((uncovered) => {
    if (uncovered) return undefined;
    if (Date.now() < armedUntil) return exitApp();
    armedUntil = Date.now() + 10_000;
    return feedback.exitToast('Press again to close the app');
  });
}

let pinned = false;

/**
 * To be called before the router is made: on the window, listeners run in the order in which they came, and the router
 * must hear of neither step, or it builds the page anew.
 */
export function hearBackFirst(): void {
  const stepForward = (step: Event): void => {
    if (!pinned) return;
    step.stopImmediatePropagation();
    history.forward();
  };
  window.addEventListener('popstate', stepForward, { capture: true });
}

/**
 * From now on a browser's back button stays on the page: leaving it by accident would lose what was typed. Pages go back
 * by opening their target, never through the history.
 */
export function pinHistory(): void {
  if (pinned || platformName() !== 'web') return;
  pinned = true;
  history.pushState(history.state, '', location.href);
}
