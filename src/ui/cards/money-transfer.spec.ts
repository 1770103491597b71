import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { CommonService } from '../../services/common.service';
import type { IssuedCard } from '../../services/prepaid.records';
import type { CardPlatform } from './card-platform';
import { MoneyTransfer } from './money-transfer';

it.each([
  [150_000, '50000', '50000.01'],
  [150_000.1, '49999.9', '49999.91'], // binary fractions make the room a little smaller
  [199_999.5, '', '1'],
])('a card that holds %d has room for "%s", not for "%s"', (balance, fits, tooMuch) => {
  TestBed.configureTestingModule({ providers: [provideRouter([]), { provide: CommonService, useValue: {} }] });
  const platform = { balanceOf: (card: IssuedCard) => card.balance } as CardPlatform;
  const transfer = TestBed.runInInjectionContext(() => new MoneyTransfer(platform));
  transfer.getDetails({ balance } as IssuedCard);
  const judged = (amount: string) => {
    transfer.amount.set(amount);
    return [transfer.valid(), transfer.tooMuch()];
  };
  if (fits) expect(judged(fits)).toEqual([true, false]);
  expect(judged(tooMuch)).toEqual([false, true]);
});
