/** Leaves the browser's storage no room for one more letter. Also runs in a journey's page, so it needs nothing else. */
export function fillStorage(): void {
  for (let letters = 2 ** 24, text = ''; letters >= 1; letters /= 2) {
    try {
      localStorage.setItem('others', text + 'x'.repeat(letters));
      text += 'x'.repeat(letters);
    } catch {
      // half as much may fit
    }
  }
}
