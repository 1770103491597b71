import { inject } from '@angular/core';
import { type NavigationError, Router } from '@angular/router';
import { Feedback } from '../services/core/page/feedback';

const attempts = new Map<string, number>();

export const isLostScript = (error: unknown): boolean =>
  error instanceof Error && /dynamically imported module|module script failed/i.test(error.message);

/** Menus come from the backend and may name a screen that this version lacks. */
const isUnknownAddress = (error: unknown): boolean => Math.abs((error as { code?: number } | null)?.code ?? 0) === 4002;

/** A screen whose script the network dropped is asked for again, twice by itself, then by the user. */
export function reopenLostScreen({ error, url }: NavigationError): void {
  const router = inject(Router);
  const feedback = inject(Feedback);
  if (isUnknownAddress(error)) void feedback.errorToast('This screen is not available in this version of the app.');
  if (!isLostScript(error)) return;
  const attempt = (attempts.get(url) ?? 0) + 1;
  attempts.set(url, attempt);
  const from = router.url;
  const open = (): void => {
    if (router.url !== from) return void attempts.delete(url); // the user has gone elsewhere
    router.navigateByUrl(url).then(
      () => attempts.delete(url),
      () => undefined, // comes back through this handler
    );
  };
  if (attempt < 3) {
    setTimeout(open, 700 * attempt);
    return;
  }
  attempts.delete(url);
  void feedback.askAgain('This screen could not be loaded').then((again) => again && open());
}
