import { environment } from '../../../environments/environment';
import { originOf, parseAddress } from './backend-origin';

/** The issuer's public pages. */
export const ISSUER = {
  terms: `${environment.issuerSite}/ppi/terms-and-conditions/`,
  grievances: `${environment.issuerSite}/ppi/grievance-policy/`,
  privacy: `${environment.issuerSite}/ppi/privacy-policy/`,
  faq: `${environment.issuerSite}/wallet-faq`,
};

/** Whether a page that the backend names may show a card: nobody on the way can read or change it. */
export function isSafePage(address = ''): boolean {
  const page = parseAddress(address);
  return !!page && (page.protocol === 'https:' || page.origin === originOf(environment.backendHost));
}
