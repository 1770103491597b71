/*
 * Maps the addresses of the text pages to their components, relative to the path under which these
 * routes are mounted.
 */
import type { Routes } from '@angular/router';
import { AboutUspage, FAQspage, PrivacyPolicypage, TermConditionspage } from './static.pages';

export const routes: Routes = [
  { path: 'terms-of-use', component: TermConditionspage },
  { path: 'privacy-policy', component: PrivacyPolicypage },
  { path: 'about-us', component: AboutUspage },
  { path: 'faqs', component: FAQspage },
];
