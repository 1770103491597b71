import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { touchFirst } from './touch-first';

@Component({ template: '' })
class ScreenPage {}

it('screens wait for the picture of the touch, but not at the start, and not in a window that draws nothing', async () => {
  const frames: FrameRequestCallback[] = [];
  vi.stubGlobal('requestAnimationFrame', (frame: FrameRequestCallback) => frames.push(frame));
  const routes = [
    { path: 'home', component: ScreenPage },
    { path: 'wallet', component: ScreenPage, children: [{ path: 'recharge', component: ScreenPage }] },
  ];
  TestBed.configureTestingModule({ providers: [provideRouter(routes.map(touchFirst))] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl('/home');
  expect(frames).toHaveLength(0);

  const opening = router.navigateByUrl('/wallet/recharge');
  await vi.waitFor(() => expect(frames).toHaveLength(1));
  expect(router.url).toBe('/home');
  expect(await opening).toBe(true); // no frame has come
  expect(router.url).toBe('/wallet/recharge');
  expect(frames).toHaveLength(1);
  vi.unstubAllGlobals();
});
