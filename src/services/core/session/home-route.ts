import { sessionStore } from './session-store';

/**
 * Where the account's home is: by the role that the user works in, and before one was chosen by the first. Who has none is
 * known by his type.
 */
export function homeRoute(): '/driver-profile' | '/tabs/home' {
  const role = sessionStore.get('customerType') ?? firstRole() ?? sessionStore.get('userType');
  return role === 'DRIVER' ? '/driver-profile' : '/tabs/home';
}

function firstRole(): string | undefined {
  try {
    return sessionStore.getJson('userDetails')?.roleList?.[0]?.roleName;
  } catch {
    return undefined; // a damaged record
  }
}
