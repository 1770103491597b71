import { environment } from '../../environments/environment';
import { originOf } from './backend-origin';

/** The issuer's public pages. */
export const ISSUER = {
  terms: `${environment.issuerSite}/ppi/terms-and-conditions/`,
  grievances: `${environment.issuerSite}/ppi/grievance-policy/`,
  privacy: `${environment.issuerSite}/ppi/privacy-policy/`,
  faq: `${environment.issuerSite}/wallet-faq`,
};

/** Whether a page that the backend names may show a card: nobody on the way can read or change it. */
export const isSafePage = (address = ''): boolean =>
  URL.canParse(address) &&
  (new URL(address).protocol === 'https:' || originOf(address) === originOf(environment.backendHost));
