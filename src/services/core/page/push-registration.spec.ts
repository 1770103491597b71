/*
 * Tests when the phone is registered for push messages and when that is ended, with the plugin and
 * the router mocked but the real session store and session functions. The callbacks that the
 * service hands to `listen` are called by hand, as the phone would. What decides is whether
 * somebody is signed in and whether a new registration has begun.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { PushMessages } from '../../../platform/push-messages';
import { PushRegistration } from './push-registration';
import { emptySession, forgetAccount } from '../session/session';
import { sessionStore } from '../session/session-store';

function create() {
  const messages = {
    listen: vi.fn<PushMessages['listen']>(async () => undefined),
    register: vi.fn(async () => undefined),
    unregister: vi.fn(async () => undefined),
  };
  const navigateByUrl = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: PushMessages, useValue: messages },
      { provide: Router, useValue: { navigateByUrl } },
    ],
  });
  return { ...messages, navigateByUrl, push: TestBed.inject(PushRegistration) };
}

it('listens once, learns the address, opens a tapped message for who is signed in, and ends with the session', async () => {
  const { push, listen, register, unregister, navigateByUrl } = create();
  // The promise of the first `listen` is kept and shared, while `register` runs with every call.
  await push.pushNotification();
  await push.pushNotification();
  expect(listen).toHaveBeenCalledOnce();
  expect(register).toHaveBeenCalledTimes(2);

  const [{ address, tapped }] = listen.mock.lastCall!;
  address({ token: 'T' });
  // The parts come one by one and are merged: the second must not wipe out the token.
  address({ deviceId: 'D' });
  expect(push.address).toEqual({ token: 'T', deviceId: 'D' });

  tapped();
  expect(navigateByUrl).not.toHaveBeenCalled();
  sessionStore.set('authToken', 'Bearer 1');
  tapped();
  expect(navigateByUrl).toHaveBeenCalledWith('/tabs/tab4', { onSameUrlNavigation: 'reload' });

  forgetAccount();
  // Forgetting the account does not end the messages; the end of the session does, and emptying it
  // a second time adds no further call.
  expect(unregister).not.toHaveBeenCalled();
  emptySession();
  emptySession();
  expect(unregister).toHaveBeenCalledOnce();
  // Only the token is dropped when messages end.
  expect(push.address).toEqual({ deviceId: 'D' });
});

it('ends what a sign-out without a network could not, until the next user has begun to register', async () => {
  const online = (): unknown => window.dispatchEvent(new Event('online'));
  const { push, unregister } = create();
  // Nobody is signed in and no registration has begun, so the first `listen` ends a former one.
  await push.listen();
  expect(unregister, 'at the start').toHaveBeenCalledTimes(1);
  online();
  expect(unregister, 'when the network returns').toHaveBeenCalledTimes(2);

  // From here `begun` holds off the `online` event, even before there is a token.
  await push.pushNotification();
  online();
  sessionStore.set('authToken', 'Bearer 1');
  online();
  expect(unregister, 'the new registration stays').toHaveBeenCalledTimes(2);

  // Signing out makes the third call and resets `begun`; with no token left, `online` then makes
  // the fourth.
  emptySession();
  online();
  expect(unregister).toHaveBeenCalledTimes(4);
});
