/*
 * Gives each text a component of its own that a route can name. They differ only in heading and
 * template name; loading and the way back lie in the shared content component. A further text
 * needs a name that `ContentPage` allows.
 */
import { Component } from '@angular/core';
import { ContentComponent } from './content.component';

@Component({
  selector: 'app-terms-of-use',
  imports: [ContentComponent],
  template: `<app-content heading="Terms & Conditions" templateName="TERMS_AND_CONDITIONS" />`,
})
export class TermConditionspage {}

@Component({
  selector: 'app-privacy-policy',
  imports: [ContentComponent],
  template: `<app-content heading="Privacy Policy" templateName="PRIVACY_POLICY" />`,
})
export class PrivacyPolicypage {}

@Component({
  selector: 'app-about-us',
  imports: [ContentComponent],
  template: `<app-content heading="About us" templateName="ABOUT_US" />`,
})
export class AboutUspage {}

@Component({
  selector: 'app-faqs',
  imports: [ContentComponent],
  template: `<app-content heading="FAQ's" templateName="FAQ" />`,
})
export class FAQspage {}
