/*
 * Checks that touchFirst lets the first navigation through at once, but holds a later one until a
 * frame is drawn or a time limit has passed.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { touchFirst } from './touch-first';

@Component({ template: '' })
class ScreenPage {}

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('screens wait for the picture of the touch, but not at the start, and only for a moment in a window that draws nothing', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // The stub never calls its callback, so only the time limit can let the screens through.
  vi.stubGlobal('requestAnimationFrame', () => 0);
  const routes = [
    { path: 'home', component: ScreenPage },
    { path: 'wallet', component: ScreenPage, children: [{ path: 'recharge', component: ScreenPage }] },
  ];
  TestBed.configureTestingModule({ providers: [provideRouter(routes.map(touchFirst))] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl('/home');

  // Not awaited, since it cannot finish before the faked timers are moved on.
  void router.navigateByUrl('/wallet/recharge');
  await vi.advanceTimersByTimeAsync(99);
  expect(router.url).toBe('/home');
  // After 149 ms both the wallet and its child must be open, which two waits of about 100 ms in a
  // row would miss.
  await vi.advanceTimersByTimeAsync(50); // all its screens wait together
  expect(router.url).toBe('/wallet/recharge');
});
