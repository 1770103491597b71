import { environment } from '../../environments/environment';

/** The issuer's public pages. */
export const ISSUER = {
  terms: `${environment.issuerSite}/ppi/terms-and-conditions/`,
  grievances: `${environment.issuerSite}/ppi/grievance-policy/`,
  privacy: `${environment.issuerSite}/ppi/privacy-policy/`,
  faq: `${environment.issuerSite}/wallet-faq`,
};
