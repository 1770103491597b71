/**
 * Resolves when the browser has drawn what has changed so far. To be awaited between a touch and something heavy: the user
 * sees at once that the touch was felt.
 */
export function drawn(): Promise<void> {
  return new Promise((done) => {
    const late = setTimeout(done, 100); // a window in the background draws nothing
    requestAnimationFrame(() => {
      clearTimeout(late);
      setTimeout(done);
    });
  });
}
