/*
 * Plays swipes on the drawer without touch events: a stub controller keeps the configuration that
 * the component hands over, and the test calls its callbacks in the order of a real gesture.
 */
import { TestBed } from '@angular/core/testing';
import type { GestureConfig, GestureDetail } from '@ionic/angular';
import { GestureController } from '@ionic/angular/gesture-controller';
import { ContentDrawerComponent } from './content-drawer.component';

it('follows the finger, and stays up or down after more than a twentieth of the window', async () => {
  vi.stubGlobal('innerHeight', 800);
  let swipe!: GestureConfig;
  const create = (config: GestureConfig) => ((swipe = config), { enable: vi.fn(), destroy: vi.fn() });
  TestBed.configureTestingModule({ providers: [{ provide: GestureController, useValue: { create } }] });
  const fixture = TestBed.createComponent(ContentDrawerComponent);
  const drawer: HTMLElement = fixture.nativeElement;
  await fixture.whenStable();

  // The rows build on one another, each starting where the last left the drawer. With 800 pixels
  // the threshold is 40: -40 leaves it down, -41 lifts it, 39 keeps it up and 41 drops it.
  for (const [deltaY, shift, state] of [
    [100, '0px', 'bottom'],
    [-40, '-40px', 'bottom'],
    [-41, '-41px', 'top'],
    [39, '39px', 'top'],
    [-60, '-60px', 'top'],
    [41, '41px', 'bottom'],
  ] as const) {
    const finger = { deltaY } as GestureDetail;
    swipe.onStart?.(finger);
    swipe.onMove?.(finger);
    await fixture.whenStable();
    expect(drawer.style.getPropertyValue('--pulled')).toBe(shift);
    swipe.onEnd?.(finger);
    await fixture.whenStable();
    expect([fixture.componentInstance.state(), drawer.style.getPropertyValue('--pulled')]).toEqual([state, '0px']);
  }
  vi.unstubAllGlobals();
});
