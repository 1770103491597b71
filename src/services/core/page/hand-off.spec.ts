/*
 * Runs real navigations through a small router to test two things bound to them: the value that a
 * page is opened with, and the visit that ends when the user leaves. CardPage draws the value it
 * received, so the text on screen shows what arrived.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, RouteReuseStrategy, Router } from '@angular/router';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { RouterTestingHarness } from '@angular/router/testing';
import { HandOff, received } from './hand-off';
import { cover, loaders } from '../loaders';
import { Visits } from './page-life';

@Component({ template: '{{ card() ?? "none" }}' })
class CardPage {
  /**
   * `received` injects the router, so it has to run while the page is being constructed, as in
   * this initializer.
   */
  protected readonly card = received<string>();
}

@Component({ template: 'list' })
class ListPage {}

async function open(): Promise<{ harness: RouterTestingHarness; text: () => string }> {
  // The 'lost' route stands for a page whose code does not arrive: its loader rejects, and so does
  // the navigation.
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'card', component: CardPage },
        { path: 'list', component: ListPage },
        { path: 'lost', loadComponent: () => Promise.reject(new Error('no network')) },
      ]),
      { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    ],
  });
  const harness = await RouterTestingHarness.create();
  return { harness, text: () => harness.routeNativeElement?.textContent ?? '' };
}

describe('a value for one opening of a page', () => {
  it('is there from the start, gives way to the next one, and is left over for nobody', async () => {
    const { harness, text } = await open();
    const handOff = TestBed.inject(HandOff);
    await handOff.openWith('/card', 'first card');
    harness.detectChanges();
    expect(text()).toBe('first card');
    // The query makes the address a new one; by default the router ignores a navigation to the
    // address where it already is.
    await handOff.openWith('/card?again', 'second card');
    harness.detectChanges();
    expect(text()).toBe('second card');
    await harness.navigateByUrl('/list');
    // This navigation carries no value, and the page is built anew, so nothing of the second card
    // may show.
    await harness.navigateByUrl('/card');
    expect(text()).toBe('none');
  });
});

describe('a visit', () => {
  it('ends when the user goes to another page, and takes its loader along', async () => {
    const { harness } = await open();
    const visits = TestBed.inject(Visits);
    await harness.navigateByUrl('/list');
    const waits = visits.patience();
    const uncover = cover('custom');
    // A change in the query alone stays on the same page, so the visit and its loader must last.
    await harness.navigateByUrl('/list?page=2');
    expect([waits(), loaders.custom()]).toEqual([true, true]);
    await harness.navigateByUrl('/card');
    expect([waits(), loaders.custom()]).toEqual([false, false]);
    const next = cover('custom');
    // This function belongs to the loader of the visit that ended. It must do nothing now, or it
    // would uncover the screen under the new page's loader.
    uncover(); // the reply that nobody waits for any more
    expect(loaders.custom()).toBe(true);
    // The loaders are shared by the whole module, so this one is taken down before the next test.
    next();
  });

  it('goes on when the other page cannot be loaded', async () => {
    const { harness } = await open();
    const visits = TestBed.inject(Visits);
    await harness.navigateByUrl('/list');
    const waits = visits.patience();
    await expect(TestBed.inject(Router).navigateByUrl('/lost')).rejects.toThrow();
    expect(waits()).toBe(true);
  });
});
