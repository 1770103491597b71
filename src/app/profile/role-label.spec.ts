/*
 * Checks which role is shown and how it is written: a lone role in words only if it is a named
 * one, the active one of several, and an empty text for none.
 */
import { roleLabel } from './role-label';

describe('roleLabel', () => {
  it.each([
    [['CORPORATE_CUSTOMER'], 'CORPORATE_CUSTOMER', 'Corporate Customer'],
    [['CHANNEL_PARTNER'], 'CHANNEL_PARTNER', 'CHANNEL_PARTNER'],
    [['CORPORATE_CUSTOMER', 'FLEET_MANAGER'], 'FLEET_MANAGER', 'Fleet Manager'],
    [['SALES_AGENT', 'DRIVER'], 'SALES_AGENT', 'Sales Agent'],
    [[], undefined, ''],
  ])('of %j, active as %s: %s', (roles, active, label) => {
    expect(
      roleLabel(
        roles.map((roleName) => ({ roleName })),
        active,
      ),
    ).toBe(label);
  });
});
