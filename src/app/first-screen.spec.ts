/*
 * Runs firstScreen over a table of sessions and addresses and compares the route it picks. A row
 * holds its name, the session's stored strings, the address and the expected screen, where
 * undefined means that the address is kept. The order of the checks is what the rows pin down:
 * sign-in first, then a rejected application, then the driver's home, then the addresses a user
 * may return to.
 */
import { firstScreen } from './first-screen';

/**
 * Called without roles it gives an empty roleList, which is how the driver known by userType alone
 * is built.
 */
const user = (...roles: string[]): string =>
  JSON.stringify({ id: 1, roleList: roles.map((roleName) => ({ roleName })) });
const rejected = JSON.stringify({ id: 1, rejectionDetails: { rejectedCustomer: true } });
const signedIn = { mobNo: '9000000001', authToken: 'Bearer t' };
/**
 * A linkedProfile of any value turns the rejection check off, so this session reaches the home
 * page even with a rejected record.
 */
const chosen = { ...signedIn, linkedProfile: 'true' };
const owner = { ...signedIn, userDetails: user('CORPORATE_CUSTOMER', 'DRIVER') };
const driver = { ...signedIn, userDetails: user('DRIVER') };

describe('the first screen', () => {
  it.each<[string, Record<string, string>, string, string | undefined]>([
    ['a fresh client', {}, '/', '/landing-screen'],
    ['a fresh client back from a payment', {}, '/payment-response', undefined],
    ['a fresh client at another result page', {}, '/bbps-response', '/landing-screen'],
    ['a number without a token', { mobNo: '9000000001' }, '/tabs/tab4', '/landing-screen'],
    ['a driver', driver, '/', '/driver-profile'],
    ['a driver reading notifications', driver, '/tabs/tab4', undefined],
    ['a driver back from a payment', driver, '/payment-response', '/driver-profile'],
    ['an owner who also drives', owner, '/', '/tabs/home'],
    ['a manager who also drives', { ...driver, customerType: 'FLEET_MANAGER' }, '/', '/tabs/home'],
    ['a rejected customer', { ...signedIn, userDetails: rejected }, '/', '/login'],
    ['a rejected customer back from a payment', { ...signedIn, userDetails: rejected }, '/bbps-response', undefined],
    [
      'a driver without a role in his list',
      { ...signedIn, userType: 'DRIVER', userDetails: user() },
      '/',
      '/driver-profile',
    ],
    ['a rejected profile that an owner has chosen', { ...chosen, userDetails: rejected }, '/', '/tabs/home'],
    ['an owner at an inner page', owner, '/tabs/wallet', '/tabs/home'],
    ['an owner choosing a role', owner, '/customer-type', undefined],
    ['an owner back from a bill payment', owner, '/bbps-response/bbps-response', undefined],
    ['an owner back from UPI', owner, '/tabs/virtual-wallet/upi', undefined],
    ['an owner at a path that only looks like a result page', owner, '/payment-response/', '/tabs/home'],
    ['a user without a record', signedIn, '/', '/tabs/home'],
    ['a user whose record is damaged', { ...signedIn, userDetails: '{' }, '/', '/tabs/home'],
  ])('of %s', (_who, session, path, screen) => {
    // Presence alone counts for mobNo, authToken and linkedProfile, so a key that a row leaves out
    // has to be absent from the storage, not empty.
    for (const [key, value] of Object.entries(session)) localStorage.setItem(key, value);
    expect(firstScreen(path)).toBe(screen);
  });
});
