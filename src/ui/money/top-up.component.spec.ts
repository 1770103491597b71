/*
 * Checks first how typed text becomes an amount, then how the top-up form uses it. The form runs
 * against a wallet with a balance of 1250.5 and a limit of 5000, and the hand-off to the bank is
 * mocked, so each test decides when and with what refusal a payment comes back.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { of, Subject } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { request } from '../../services/core/request/answer';
import { PaymentHandOff } from '../../services/payment-hand-off';
import { WalletService } from '../../services/wallet.service';
import { onlyAmount } from '../forms/amount.directive';
import { TopUpComponent } from './top-up.component';

// Decimals are cut after two places, not rounded: 12.345 gives 12.34. Commas go where they group
// digits, in the Indian or the Western way. "1500,50" fits neither and stays as typed, so that the
// form can reject it instead of reading 150050.
it.each([
  ['12.345', '12.34'],
  ['12.3.4', '12.34'],
  ['₹1,250.50', '1250.50'],
  ['500', '500'],
  ['Rs. 1,500.00', '1500.00'],
  ['रु.500', '500'],
  ['.5', '.5'],
  ['1,04,321.50', '104321.50'],
  ['1,250,000', '1250000'],
  ['1500,50', '1500,50'],
  ['1.500,50', '1.500,50'],
])('reads "%s" as %s rupees', (typed, amount) => expect(onlyAmount(typed)).toBe(amount));

describe('TopUpComponent', () => {
  const beginPayment = vi.fn();
  const pay = vi.fn<PaymentHandOff['pay']>();
  let fixture: ComponentFixture<TopUpComponent>;
  let page: HTMLElement;

  beforeEach(async () => {
    for (const mock of [beginPayment, pay]) mock.mockReset();
    const events = new Subject<unknown>();
    const checkBalance = () => of({ status: true, data: { balance: 1250.5, suggested_amount: 5000 } });
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { events, url: '/' } },
        { provide: CommonService, useValue: { request } },
        { provide: WalletService, useValue: { checkBalance, beginPayment } },
        { provide: PaymentHandOff, useValue: { pay } },
      ],
    });
    fixture = TestBed.createComponent(TopUpComponent);
    page = fixture.nativeElement;
    // The balance is loaded on entering the page. The event has to follow createComponent, since a
    // Subject does not repeat it for late subscribers.
    events.next(new NavigationEnd(1, '/', '/'));
    await fixture.whenStable();
  });

  async function enter(value: string): Promise<void> {
    // ion-input reports typing by its own event, with the text in detail.value.
    page.querySelector('ion-input')!.dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }
  const button = () => page.querySelector<HTMLIonButtonElement>('ion-button:last-child')!;
  async function press(): Promise<void> {
    button().click();
    await fixture.whenStable();
  }

  // The limit itself may be paid. An empty text counts as 0 and passes because needsAmount is off.
  // "1500,50" is no number, so it blocks the button with a message other than the limit's.
  it.each([
    ['5000', true, false],
    ['5000.01', false, true],
    ['', true, false],
    ['1500,50', false, false],
  ])('with ₹%s entered: may be paid %s, limit told %s', async (amount, payable, told) => {
    await enter(amount);
    expect(!button().disabled).toBe(payable);
    expect(page.textContent.includes('Amount cannot exceed ₹5,000.00')).toBe(told);
  });

  it('hands one payment over however often it is pressed, and still knows balance and limit afterwards', async () => {
    let back!: (refusal?: string) => void;
    // Stays unresolved until back() is called, so the second press falls into a payment under way.
    pay.mockReturnValue(new Promise((done) => (back = done)));
    await enter('500');
    await press();
    await press();
    expect(pay).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ amount: '500' }));
    // The mocked pay() does not call begin, so the test does, to see what would be sent.
    pay.mock.lastCall![0].begin();
    expect(beginPayment).toHaveBeenCalledExactlyOnceWith({ amount: '500', mode: 'BAL', appname: 'web' });

    back();
    // One rupee over the limit: the button is disabled only if the limit outlived the payment.
    await enter('5001');
    expect(page.querySelector('.amount')?.textContent).toBe('₹1,250.50');
    expect(button().disabled).toBe(true);
  });

  // A refusal belongs to the amount it was given for: it blocks 5, and entering 50 clears it.
  // Without one, the same amount can be paid again.
  it.each([['Too little'], [undefined]])('asks for another amount only where this was refused: %s', async (refusal) => {
    pay.mockResolvedValue(refusal);
    await enter('5');
    await press();
    expect(button().disabled).toBe(!!refusal);
    expect(page.textContent.includes('Too little')).toBe(!!refusal);
    await enter('50');
    expect(button().disabled).toBe(false);
  });
});
