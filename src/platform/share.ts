/** Opens the device's share sheet. A user who closes it, or a browser without one, is no fault. */
export async function share(text: string): Promise<void> {
  try {
    const { Share } = await import('@capacitor/share');
    await Share.share({ text });
  } catch {
    // Nothing was shared, and the user knows.
  }
}
