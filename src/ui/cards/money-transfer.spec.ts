import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { CommonService } from '../../services/common.service';
import { Visits } from '../../services/core/page/page-life';
import { EMPTY, of } from 'rxjs';
import type { IssuedCard } from '../../services/records/prepaid.records';
import type { CardPlatform } from './card-platform';
import { MoneyTransfer } from './money-transfer';

// The room is 200000 less the balance, rounded to paise: 150000 leaves 50000, so 50000.01 is too
// much. 199999.5 leaves 0.5 and 200000.5 leaves -0.5, both below the smallest transfer of 1, so
// nothing fits. For null the room is unknown and the entry is measured against 200000 itself.
it.each([
  [150_000, '50000', '50000.01'],
  [150_000.1, '49999.9', '49999.91'], // binary fractions make the room a little smaller
  [199_999.5, '', '1'],
  [200_000.5, '', '1'],
  [null, '200000', '200000.01'],
])('a card that holds %s has room for "%s", not for "%s"', (balance, fits, tooMuch) => {
  // An empty service is enough: this platform has no `liveBalance`, so choosing a card sends no
  // request.
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue: {} }] });
  const platform = { balanceOf: (card: IssuedCard) => card.balance } as CardPlatform;
  const transfer = TestBed.runInInjectionContext(() => new MoneyTransfer(platform));
  transfer.getDetails({ balance } as unknown as IssuedCard);
  expect(transfer.tooMuch()).toBe(false); // nothing is entered yet
  const judged = (amount: string) => {
    transfer.transferAmount.set(amount);
    return [transfer.valid(), transfer.tooMuch()];
  };
  // An empty `fits` marks a card that no valid amount fits, so there is nothing to judge.
  if (fits) expect(judged(fits)).toEqual([true, false]);
  expect(judged(tooMuch)).toEqual([false, true]);
});

it('tells why the present balance of the chosen card is not known', async () => {
  const errorToast = vi.fn();
  const refused = { ok: false, text: 'The card platform does not answer.' };
  // `patience` answers true here, meaning the page still waits; otherwise the failure would not be
  // told.
  const useValue = { errorToast, request: () => Promise.resolve(refused), patience: () => () => true };
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue }] });
  const platform = { balanceOf: (card: IssuedCard) => card.balance, liveBalance: () => EMPTY } as unknown;
  const transfer = TestBed.runInInjectionContext(() => new MoneyTransfer(platform as CardPlatform));
  transfer.getDetails({ balance: 400 } as IssuedCard);
  // `getDetails` does not wait for the live balance, so the message arrives later and has to be
  // polled for. The nested array also demands exactly one message with one argument.
  await expect.poll(() => errorToast.mock.calls).toEqual([[refused.text]]);
  // Without live figures the balance falls back to what the tapped card carried.
  expect(transfer.balance()).toBe(400);
});

it('reads the chosen card again for who comes back after an hour, and keeps the amount', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue: {} }] });
  // Card 7 comes after these sixty, so it is found only if the search goes through the whole list
  // and not the drawn rows.
  const others = Array.from({ length: 60 }, (_, at) => ({ id: 100 + at })); // more than are drawn at first
  const platform = {
    keyOf: ({ id }: IssuedCard) => String(id),
    balanceOf: (card: IssuedCard) => card.balance,
    activeCards: () => of({ success: true, data: [...others, { id: 7, balance: 900 }] }),
  } as unknown as CardPlatform;
  const transfer = TestBed.runInInjectionContext(() => new MoneyTransfer(platform));
  // Comes before the tap, since entering the page runs `closePopUp`, which would drop the card and
  // the amount.
  await TestBed.inject(Router).navigateByUrl('/');
  transfer.getDetails({ id: 7, balance: 400 } as IssuedCard);
  transfer.transferAmount.set('150');

  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  document.dispatchEvent(new Event('visibilitychange'));
  // 3,600,000 milliseconds are one hour. The clock is moved only for the return to the page and
  // put back before the polling starts.
  const later = Date.now() + 3_600_000;
  const clock = vi.spyOn(Date, 'now').mockReturnValue(later);
  hidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  clock.mockRestore();
  hidden.mockRestore();
  await expect.poll(transfer.balance).toBe(900);
  // The fresh card is put in place by `show`, which leaves the entry alone; `getDetails` would
  // have emptied it.
  expect(transfer.transferAmount()).toBe('150');
});

// Columns: the state of the transfer, then what `done` and the entry hold at the end. Success
// keeps the entry beside `done`, an unknown outcome empties it so that the amount is not sent
// again by a mere tap, and a refusal leaves it for another try.
it.each([
  ['done', '500', '500'],
  ['unknown', '', ''],
  ['refused', '', '500'],
])('a transfer that is %s ends as ever where its card was read anew before the yes', async (state, done, typed) => {
  // Has the card read anew while the question is open and says yes only once 900 is in. By then
  // `chosen` is a different object from the one `transferMoney` began with.
  const ask = vi.fn(async () => {
    TestBed.inject(Visits).stale.next();
    await expect.poll(transfer.balance).toBe(900);
    return true;
  });
  const moveMoney = () => Promise.resolve({ state, awaited: true });
  // `patience` answers false, so the timer after a success does not call `back`.
  const useValue = { ask, moveMoney, patience: () => () => false };
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue }] });
  const platform = {
    keyOf: ({ id }: IssuedCard) => String(id),
    balanceOf: (card: IssuedCard) => card.balance,
    activeCards: () => of({ success: true, data: [{ id: 7, balance: 900 }] }),
    transfer: () => EMPTY,
  } as unknown as CardPlatform;
  const transfer = TestBed.runInInjectionContext(() => new MoneyTransfer(platform));
  // Without a customer name the question falls back to the masked number, as the header below
  // expects.
  const card = { id: 7, balance: 400, customerName: null, maskedCardNumber: '6012XXXXXXXX4410' };
  transfer.getDetails(card as unknown as IssuedCard);
  transfer.transferAmount.set('500');
  await transfer.transferMoney();
  expect([transfer.done(), transfer.transferAmount()]).toEqual([done, typed]);
  const header = 'Are you sure want to transfer ₹500 to 6012XXXXXXXX4410 ?';
  expect(ask).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ header }));
});
