/**
 * Runs `work` once the client has been in sight for some time without a break: behind another app nobody reads it. Gives
 * what calls it off.
 */
export function onceSeen(milliseconds: number, work: () => unknown): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = (): void => {
    clearTimeout(timer);
    document.removeEventListener('visibilitychange', count);
  };
  const count = (): void => {
    clearTimeout(timer);
    if (document.hidden) return;
    timer = setTimeout(() => {
      stop();
      work();
    }, milliseconds);
  };
  document.addEventListener('visibilitychange', count);
  count();
  return stop;
}
