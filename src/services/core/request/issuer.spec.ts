/*
 * Checks that isSafePage() takes https anywhere and the backend's own origin, but no other scheme
 * and no partial address.
 */
import { environment } from '../../../environments/environment';
import { isSafePage } from './issuer';

it.each([
  ['https://issuer.example/card', true],
  [`${environment.backendHost}/card`, true],
  ['http://issuer.example/card', false],
  ['javascript:alert(1)', false],
  ['/card', false],
  [undefined, false],
])('shows a card at %s: %s', (address, safe) => expect(isSafePage(address)).toBe(safe));
