/*
 * Fetches the address of a card's page and keeps it in a signal until time runs out, a navigation
 * starts or the owner is destroyed. All these ends go through close, which does no harm when
 * nothing is open.
 */
import { DestroyRef, inject, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { isSafePage } from '../../services/core/request/issuer';
import { SETTINGS } from '../../services/settings';
import { PrepaidCardsCardService } from '../../services/prepaid-cards-card.service';

const SHOWN_FOR = 120_000;

/** The issuer's page with the card's full number: for two minutes, and never longer than its own page. For a page's construction. */
export function cardView() {
  const commonService = inject(CommonService);
  const cards = inject(PrepaidCardsCardService);
  const address = signal('');
  let timer: ReturnType<typeof setTimeout> | undefined;

  function close(): void {
    clearTimeout(timer);
    address.set('');
  }

  const left = inject(Router)
    .events.pipe(filter((event) => event instanceof NavigationStart))
    .subscribe(close);
  // The router outlives the page, so the subscription has to be ended by hand.
  inject(DestroyRef).onDestroy(() => {
    left.unsubscribe();
    close();
  });

  return {
    /** Empty while it is closed. */
    address: address.asReadonly(),
    close,
    async open(kitNumber: string): Promise<void> {
      const reply = await commonService.attempt(cards.getCardWidget(kitNumber));
      if (!reply) return;
      if (!isSafePage(reply.message)) return commonService.errorToast(SETTINGS.NO_WORDS_MSG);
      // Stops the timer of an earlier opening. Without this, a view opened at 0 and again at 100
      // seconds would close at 120, only 20 seconds after the second opening.
      close();
      address.set(reply.message!);
      timer = setTimeout(close, SHOWN_FOR);
    },
  };
}
