/*
 * Checks the directive on a real button whose work ends when the test says so: clicks in between
 * must be swallowed, and the first click afterwards must count.
 */
import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActionDirective } from './action.directive';

it('runs the work of a button once while it lasts, and again after it failed', async () => {
  let fail: (reason: unknown) => void = () => undefined;
  // Each call puts its own `reject` into `fail`; the `catch` lets the refused work end quietly.
  const pay = vi.fn(() => new Promise<void>((_, reject) => (fail = reject)).catch(() => undefined));

  @Component({ imports: [ActionDirective], template: `<button [appAction]="pay">Pay</button>` })
  class HostComponent {
    protected readonly pay = pay;
  }
  const fixture = TestBed.createComponent(HostComponent);
  await fixture.whenStable();
  const button: HTMLButtonElement = fixture.nativeElement.querySelector('button');

  button.click();
  button.click();
  await fixture.whenStable();
  button.click();
  expect(pay).toHaveBeenCalledOnce();
  expect(button.ariaBusy ?? button.getAttribute('aria-busy')).toBe('true');

  fail('refused');
  // A timer runs after the pending promise callbacks, so `busy` is false again before the next
  // click.
  await new Promise((done) => setTimeout(done));
  button.click();
  expect(pay).toHaveBeenCalledTimes(2);
});
