import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { PushMessages } from '../../../platform/push-messages';
import { PushRegistration } from './push-registration';
import { emptySession, forgetAccount } from '../session/session';
import { sessionStore } from '../session/session-store';

it('listens once, learns the address, opens a tapped message for who is signed in, and ends with the session', async () => {
  const listen = vi.fn<PushMessages['listen']>(async () => undefined);
  const register = vi.fn(async () => undefined);
  const unregister = vi.fn(async () => undefined);
  const navigateByUrl = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: PushMessages, useValue: { listen, register, unregister } },
      { provide: Router, useValue: { navigateByUrl } },
    ],
  });
  const push = TestBed.inject(PushRegistration);
  await push.pushNotification();
  await push.pushNotification();
  expect(listen).toHaveBeenCalledOnce();
  expect(register).toHaveBeenCalledTimes(2);

  const [{ address, tapped }] = listen.mock.lastCall!;
  address({ token: 'T' });
  address({ deviceId: 'D' });
  expect(push.address).toEqual({ token: 'T', deviceId: 'D' });

  sessionStore.clear();
  tapped();
  expect(navigateByUrl).not.toHaveBeenCalled();
  sessionStore.set('authToken', 'Bearer 1');
  tapped();
  expect(navigateByUrl).toHaveBeenCalledWith('/tabs/tab4', { onSameUrlNavigation: 'reload' });

  forgetAccount();
  expect(unregister).not.toHaveBeenCalled();
  emptySession();
  emptySession();
  expect(unregister).toHaveBeenCalledOnce();
  expect(push.address).toEqual({ deviceId: 'D' });
});
