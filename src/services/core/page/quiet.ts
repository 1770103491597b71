const started = Date.now();

/** Resolves when the first screen has had its time on a slow network and the browser has nothing better to do. */
export async function quiet(): Promise<void> {
  await new Promise((done) => setTimeout(done, Math.max(0, started + 4000 - Date.now())));
  await new Promise<unknown>((done) =>
    // eslint-disable-next-line house/browser-support -- that is the question
    'requestIdleCallback' in window ? requestIdleCallback(done) : setTimeout(done, 200),
  );
}
