/*
 * Builds the home menu for one role and serves the icons it points to. The menu route checks the
 * asked role against the fleet's own roles, filters the fixed tiles by it, groups them by section
 * and adds the role's home page blocks. Each tile carries an icon address that leads back to the
 * icon route, which reads the picture from the ionicons package.
 */
import { readFile } from 'node:fs/promises';
import type { Role } from '../fleet.ts';
import { RawReply, Refusal, successReply } from '../replies.ts';
import { openRoute, route } from '../router.ts';

interface Tile {
  readonly section: string;
  readonly menuName: string;
  readonly menuUrl: string;
  readonly icon: string;
  /**
   * A tile is shown when the asked role is in this list. One screen name may appear twice with
   * different addresses, as Manage Vehicles does for owners and managers.
   */
  readonly roles: readonly Role[];
  readonly feature?: readonly string[];
}

const OWNER: readonly Role[] = ['CORPORATE_CUSTOMER'];
const MANAGER: readonly Role[] = ['FLEET_MANAGER'];
const FLEET: readonly Role[] = ['CORPORATE_CUSTOMER', 'FLEET_MANAGER'];
const SALES: readonly Role[] = ['CHANNEL_PARTNER', 'SALES_AGENT'];
const GROUP_RIGHTS = ['create', 'view', 'edit', 'add', 'remove', 'assignment', 'unassignment'];

const tile = (
  section: string,
  menuName: string,
  menuUrl: string,
  icon: string,
  roles: readonly Role[],
  feature: readonly string[] = [],
): Tile => ({ section, menuName, menuUrl, icon, roles, feature });

/** Home tiles in the order in which they are shown. */
const TILES: readonly Tile[] = [
  tile('Payments', 'FASTag Wallet', '/tabs/wallet', 'wallet', OWNER),
  tile('Payments', 'Virtual Account', '/tabs/virtual-wallet', 'business', OWNER),
  tile('Payments', 'Prepaid Card', '/card-data', 'card', FLEET, ['cards', 'expense', 'corporate_account']),
  tile('Fleet', 'Manage Vehicles', '/tabs/vehicle', 'car', OWNER, ['add', 'remove']),
  tile('Fleet', 'Manage Vehicles', '/tabs/fleet-manager-vehicle', 'car', MANAGER, ['add']),
  tile('Fleet', 'Fleet Management', '/tabs/fleet-management', 'people', FLEET, GROUP_RIGHTS),
  tile('Fleet', 'Trips', '/trip-management', 'navigate', FLEET),
  tile('Fleet', 'Toll Transactions', '/fastag-toll-list', 'receipt', OWNER),
  tile('Fleet', 'E-Challan', '/ulip-challan-vehicle-list', 'document-text', FLEET),
  tile('Fleet', 'Other Bank Vehicles', '/fastag-vehicle-list', 'bus', OWNER),
  tile('Fleet', 'FASTag Recharge', '/fastag-vehicle-li', 'pricetag', OWNER),
  tile('Support', 'Potential Dispute', '/tabs/potential-dispute', 'alert-circle', OWNER),
  tile('Support', 'Helpdesk', '/tabs/ticket', 'help-buoy', FLEET),
  tile('Customers', 'Add Customer', '/customer-onboarding', 'person-add', ['SALES_AGENT']),
  tile('Customers', 'My Customers', '/customer-info', 'people', SALES),
  tile('Customers', 'Approved Customers', '/approved-customers', 'id-card', SALES),
  tile('Customers', 'Sales Representatives', '/sales-info', 'business', ['CHANNEL_PARTNER']),
];

/** Which blocks of the home page a role sees. */
const SWITCHES: Readonly<Record<Role, readonly string[]>> = {
  CORPORATE_CUSTOMER: ['header', 'fastag_widget', 'menus', 'vehicle', 'helpdesk', 'dispute_analytics'],
  FLEET_MANAGER: ['header', 'menus', 'vehicle', 'helpdesk'],
  DRIVER: ['header', 'menus'],
  CHANNEL_PARTNER: ['header', 'fastag_widget', 'menus'],
  SALES_AGENT: ['header', 'fastag_widget', 'menus'],
};

route('GET', '/talesoapp/menu', ({ fleet, query, origin }) => {
  // Searching the fleet's own roles both refuses a role the user does not hold and narrows the
  // query text to a Role, which makes the SWITCHES lookup below sound.
  const role = fleet.persona.roles.find((one) => one === query['role']);
  if (!role) throw new Refusal('MNU101', 'This menu is not available to you.');

  // Map.groupBy keeps sections in order of first appearance and tiles in list order, so TILES
  // alone decides the layout. A section without tiles for the role does not appear: FLEET_MANAGER
  // gets Payments, Fleet and Support but no Customers, and DRIVER gets no sections at all.
  const sections = Map.groupBy(
    TILES.filter(({ roles }) => roles.includes(role)),
    ({ section }) => section,
  );
  // The inner menuName is the tile's and hides the section's name of the outer callback; it is
  // sent twice, as menuName and as name.
  const childMenus = [...sections].map(([menuName, tiles]) => ({
    menuName,
    childMenus: tiles.map(({ menuName, menuUrl, icon, feature }) => ({
      menuName,
      name: menuName,
      menuUrl,
      menuIcon: `${origin}/icons/${icon}`,
      feature,
    })),
  }));
  return successReply([{ menuName: 'Home', feature: SWITCHES[role], childMenus }]);
});

openRoute('GET', '/icons/:name', async ({ params }) => {
  // The name becomes part of a file path, so only lowercase letters and hyphens pass. Dots and
  // slashes are refused, which keeps the read inside the icon folder.
  if (!/^[a-z-]+$/.test(params['name'])) throw new Refusal('ERR404', 'No such picture', { status: 404 });
  // Resolved against this module rather than the working directory. The outline variant is added
  // here, so "car" reads car-outline.svg.
  const file = new URL(`../../node_modules/ionicons/dist/svg/${params['name']}-outline.svg`, import.meta.url);
  // Clients may keep a picture for 86400 seconds, one day.
  return new RawReply(await readFile(file), { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' });
});
