/*
 * Checks which balance `cardScreen` lets a card's face show while the platform's answer is
 * pending, after it arrives and after it fails. A small host page is opened through the router
 * once per card, and each balance request is parked in `asked`. A test then answers a request by
 * its index, in whatever order it likes, and reads the page's text again.
 */
import { provideHttpClient } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Subject } from 'rxjs';
import { HandOff, received } from '../../services/core/page/hand-off';
import type { IssuedCard } from '../../services/records/prepaid.records';
import { CardFaceComponent } from './card-face.component';
import { cardScreen } from './card-screen';
import { CARD_TRANSACTIONS } from './statement/transactions';

type Live = { success: boolean; data: { availableAmount: number | null } | null; message?: string };
/**
 * Shared by all tests and filled in order of request: index 0 belongs to the first card opened,
 * index 1 to the second.
 */
const asked: Subject<Live>[] = [];

@Component({
  imports: [CardFaceComponent],
  template: `<div appCardFace [balance]="screen.balance()" [failure]="screen.balanceFailure()"></div>`,
})
class CardPage {
  /**
   * No `read` is given, so the card comes only from the hand-off and the balance and its failure
   * hang on `live` alone.
   */
  protected readonly screen = cardScreen({
    kind: CARD_TRANSACTIONS.pineCard,
    list: '/all',
    given: received<IssuedCard>(),
    live: () => {
      // A Subject does not replay, so an answer counts only if it is sent after the screen has
      // subscribed.
      asked.push(new Subject<Live>());
      return asked.at(-1)!;
    },
  });
}

async function open(...balances: (number | null)[]): Promise<() => Promise<string>> {
  // Drops requests of the test before, or index 0 would point at a dead page.
  asked.length = 0;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      provideRouter([{ path: 'card', component: CardPage }]),
    ],
  });
  const harness = await RouterTestingHarness.create();
  // The changing query makes each address differ, as the router by default ignores navigation to
  // the current one.
  for (const [at, balance] of balances.entries())
    await TestBed.inject(HandOff).openWith(`/card?${at}`, { userId: 7, balance });
  // Gives a reader instead of the text, so that a test can look again after each answer.
  return async () => {
    await harness.fixture.whenStable();
    return harness.routeNativeElement!.textContent.trim();
  };
}

function answer(at: number, availableAmount: number | null): void {
  asked[at].next({ success: true, data: { availableAmount } });
}

describe('the balance of a card', () => {
  // Only null falls through to the record: a live 0 shows ₹0 although 400 is recorded, while a
  // live null shows ₹400.00.
  it.each([
    ['told by the platform', 950.5, 400, '₹950.50'],
    ['nothing', 0, 400, '₹0'],
    ['not told: the record counts', null, 400, '₹400.00'],
    ['known to nobody', null, null, '–'],
  ])('%s', async (_case, live, recorded, shown) => {
    const text = await open(recorded);
    // The recorded balance is known by now, yet must not pass for the live one.
    expect(await text()).not.toContain('₹');
    answer(0, live);
    await expect.poll(text).toContain(shown);
  });

  it('is never that of the card opened before, nor an old one once reading failed', async () => {
    const text = await open(100, 200);
    // Answers the first card's request while the second card is open.
    answer(0, 100);
    expect(await text()).not.toContain('₹');
    asked[1].error(new Error('lost'));
    await expect.poll(text).toContain('could not be read');
  });

  it('is refused in the words of the platform', async () => {
    const text = await open(100);
    asked[0].next({ success: false, data: null, message: 'Issuer is closed' });
    await expect.poll(text).toContain('Issuer is closed');
  });

  it('is not waited for once the platform has answered without it', async () => {
    const text = await open(100);
    // A success without data has to end as a failure, or the face would wait forever.
    asked[0].next({ success: true, data: null });
    await expect.poll(text).toContain('could not be read');
  });
});
