/** Roles whose name is written out even for a user who has no other. */
const NAMED = ['CORPORATE_CUSTOMER', 'INDIVIDUAL_CUSTOMER', 'FLEET_MANAGER'];

/** The role as the user reads it: of several the active one, else the only one. */
export function roleLabel(roles: { roleName: string }[] = [], active = ''): string {
  const role = roles.length > 1 ? active : (roles[0]?.roleName ?? '');
  if (roles.length < 2 && !NAMED.includes(role)) return role;
  return role
    .split('_')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');
}
