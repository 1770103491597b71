/*
 * Checks which address `open` hands to `window.open`, which is stubbed once for all cases so that
 * no window appears.
 */
import { UpiApps } from './upi-apps';

describe('UpiApps', () => {
  const app = (scheme: string) => ({ name: scheme, scheme, probe: '' });
  const opened = vi.spyOn(window, 'open').mockReturnValue(null);

  it.each([
    ['tez', 'tez://upi/pay?pa=a@b&url=upi://x'],
    ['phonepe', 'phonepe://pay?pa=a@b&url=upi://x'],
    ['paytmmp', 'paytmmp://pay?pa=a@b&url=upi://x'],
  ])('gives %s the link in its own form', (scheme, address) => {
    new UpiApps().open('upi://pay?pa=a@b&url=upi://x', app(scheme));
    expect(opened).toHaveBeenLastCalledWith(address);
  });

  it.each(['https://elsewhere.example', 'javascript:alert(1)', ''])('opens no other address: "%s"', (link) => {
    // The spy still holds the calls of the cases above.
    opened.mockClear();
    expect(() => new UpiApps().open(link)).toThrow();
    expect(() => new UpiApps().open(link, app('tez'))).toThrow();
    expect(opened).not.toHaveBeenCalled();
  });
});
