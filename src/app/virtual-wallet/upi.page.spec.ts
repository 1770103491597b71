/*
 * Renders the UPI top-up page for real and replaces the edges around it: router events,
 * navigation, the wallet service and the launcher of UPI apps. open() builds the page and then
 * sends the navigation event on which it takes over a balance and looks for a payment left open.
 * enter() and press() work on the rendered elements, and the expectations read the page's text,
 * the mocks and the payment record in the session. A test that needs other replies than the
 * defaults must set them before the step that asks for them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { of, Subject } from 'rxjs';
import { type UpiApp, UpiApps } from '../../platform/upi-apps';
import { CommonService } from '../../services/common.service';
import { Feedback } from '../../services/core/page/feedback';
import { openPayment } from '../../services/core/session/open-payment';
import { sessionStore } from '../../services/core/session/session-store';
import { VirtualWalletService } from '../../services/virtual-wallet.service';
import { UpiPage } from './upi.page';

const link = { qrString: 'upi://pay?pa=a@b&am=99.50', txnId: 'U2' };

describe('UpiPage', () => {
  const getUrl = vi.fn();
  const getStatus = vi.fn();
  const answer = vi.fn();
  const errorToast = vi.fn();
  const openLink = vi.fn<UpiApps['open']>();
  const toChoose = vi.fn<UpiApps['toChoose']>();
  let fixture: ComponentFixture<UpiPage>;
  let page: HTMLElement;

  beforeEach(() => {
    // A reset mock returns undefined, so toChoose() by default reports no apps to choose from, and
    // the page hands the link straight to the device.
    for (const mock of [getUrl, getStatus, answer, errorToast, openLink, toChoose]) mock.mockReset();
    getUrl.mockReturnValue(of({ success: true, data: link }));
    getStatus.mockReturnValue(of({ success: true, data: { txnStatus: 'PENDING' } }));
    sessionStore.set('mobNo', '9000000001');
  });

  async function open(balance?: unknown): Promise<void> {
    // A Subject replays nothing to late subscribers, so the event has to be sent after the page
    // exists.
    const events = new Subject<unknown>();
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { events, url: '/tabs/virtual-wallet/upi' } },
        { provide: NavController, useValue: { navigateBack: vi.fn() } },
        { provide: UpiApps, useValue: { open: openLink, toChoose } },
        { provide: VirtualWalletService, useValue: { getUrl, getStatus } },
      ],
    });
    // Only the named methods are replaced; everything else on these two services runs its real
    // code.
    Object.assign(TestBed.inject(CommonService), { errorToast, dataReceive: () => balance });
    Object.assign(TestBed.inject(Feedback), { answer });
    fixture = TestBed.createComponent(UpiPage);
    page = fixture.nativeElement;
    events.next(new NavigationEnd(1, '/tabs/virtual-wallet/upi', '/tabs/virtual-wallet/upi'));
    await fixture.whenStable();
  }
  async function enter(value: string): Promise<void> {
    page.querySelector('ion-input')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }
  async function press(name: string): Promise<void> {
    const buttons = [...page.querySelectorAll<HTMLElement>('ion-button, button')];
    buttons.find(({ textContent }) => textContent?.trim() === name)!.click();
    await new Promise((done) => setTimeout(done)); // replies pass through promises first
    await fixture.whenStable();
  }
  // Looked up at each call, so an expectation reads the button as it is rendered at that moment.
  const payButton = () => page.querySelector<HTMLIonButtonElement>('.page > ion-button')!;

  // The amount must begin with a digit from 1 to 9, which rules out "05" and "0.5", and the limit
  // itself is still allowed: 1000000 passes, 1000000.01 does not.
  it.each([
    ['', true],
    ['0', true],
    ['05', true],
    ['0.5', true],
    ['1000000.01', true],
    ['1', false],
    ['99.5', false],
    ['1000000', false],
  ])('with "%s" entered, the button is off: %s', async (amount, off) => {
    await open();
    await enter(amount);
    expect(payButton().disabled).toBe(off);
  });

  // Zero is a balance and shows; undefined and a text that is no number leave the amount out
  // altogether.
  it.each([
    [1234.5, '₹1,234.50'],
    [0, '₹0'],
    [undefined, undefined],
    ['backToWallet', undefined],
  ])('handed %s, shows the balance %s', async (balance, text) => {
    await open(balance);
    expect(page.querySelector('.amount')?.textContent).toBe(text);
  });

  it('keeps the payment before it hands it over, once', async () => {
    // Checked inside the mock, because the record must be there at the moment of the hand-over.
    // openUPI() catches what is thrown here, so a failure shows in the "Processing" check at the
    // end of the test.
    openLink.mockImplementation(() => expect(openPayment.get()).toMatchObject({ txn_id: 'U2', amount: '99.5' }));
    await open();
    await enter('99.5');
    // No wait between this click and the next press: together they may ask for one link only.
    payButton().click();
    await press('Pay via UPI');
    expect(getUrl).toHaveBeenCalledExactlyOnceWith('99.5');
    expect(openLink).toHaveBeenCalledExactlyOnceWith(link.qrString, undefined);
    expect(page.textContent).toContain('Processing');
  });

  it('lets the user choose the app where the device does not; until then nothing is open', async () => {
    const app: UpiApp = { name: 'Paytm', scheme: 'paytmmp', probe: '' };
    toChoose.mockResolvedValue([app]);
    await open();
    await enter('500');
    await press('Pay via UPI');
    // The link has been fetched by now, yet no payment is recorded or asked about until an app is
    // chosen.
    expect([openPayment.get(), getStatus.mock.calls.length]).toEqual([undefined, 0]);
    await enter('50'); // the link is for another amount now
    expect(page.querySelector('app-tray')).toHaveProperty('hidden', true);
    await enter('500');
    await press('Pay via UPI');
    const choice = [...page.querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === 'Paytm')!;
    choice.click();
    choice.click(); // before the tray has gone
    await fixture.whenStable();
    expect(openLink).toHaveBeenCalledExactlyOnceWith(link.qrString, app);
    expect(page.textContent).toContain('Processing');
  });

  it('can pay again at once when no app could be opened', async () => {
    openLink.mockImplementation(() => {
      throw new Error('no UPI link');
    });
    await open();
    await enter('500');
    await press('Pay via UPI');
    expect(errorToast).toHaveBeenCalledOnce();
    expect([openPayment.get(), payButton().disabled]).toEqual([undefined, false]);
  });

  it('shows a payment that was left open, and asks before another one', async () => {
    const left = {
      txn_id: 'U1',
      amount: 500,
      begun: Date.now() - 600_000,
      result: '/tabs/virtual-wallet/upi',
    } as const;
    // Open payments are kept by mobile number, here the one that beforeEach() logs in with.
    sessionStore.setJson('openPayments', { '9000000001': [left] });
    await open(1234.5);
    expect(page.textContent).toContain('Please do not pay again.');
    expect(page.textContent).toContain('U1');
    await press('Back');
    expect(page.querySelector('.amount'), 'a balance that the payment may have changed').toBeNull();

    await enter('500');
    answer.mockResolvedValueOnce('no');
    await press('Pay via UPI');
    expect(getUrl).not.toHaveBeenCalled();
    // U1 is asked about twice: on entry, and again by the check that runs before another payment
    // may start.
    expect(getStatus.mock.calls).toEqual([['U1'], ['U1']]);
    await press('Back');

    answer.mockResolvedValueOnce('yes');
    await press('Pay via UPI');
    expect(openPayment.get()?.txn_id).toBe('U2');
  });
});
