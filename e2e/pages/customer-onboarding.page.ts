/*
 * Fills in and moves through the onboarding of a customer by an agent, so that tests need not know
 * its labels. The fill methods and addIdentityDocuments each expect their own fields to be on the
 * screen already; none of them presses next or submit, which is left to the test.
 */
import type { Locator, Page } from '@playwright/test';

/** The steps in which an agent takes a company on. */
export class CustomerOnboardingScreen {
  readonly page: Page;
  readonly screen: Locator;
  readonly next: Locator;
  readonly submit: Locator;

  constructor(page: Page) {
    this.page = page;
    this.screen = page.locator('app-customer-onboarding');
    this.next = this.screen.getByRole('button', { name: 'Next', exact: true });
    // One locator for both wordings, since the button may read Submit or Update.
    this.submit = this.screen.getByRole('button', { name: /^(Submit|Update)$/ });
  }

  async choose(field: string, option: string): Promise<void> {
    await this.screen.getByRole('button', { name: field }).first().click();
    await this.page.locator('ion-modal').getByRole('button', { name: option, exact: true }).click();
  }

  async fillContact(mobile: string): Promise<void> {
    // Labels match in part and fill wants a single field, so this would fail if "Customer Name As
    // Per PAN" were on the screen too.
    await this.screen.getByLabel('Customer Name').fill('Verma Roadlines');
    await this.screen.getByLabel('Mobile No').fill(mobile);
    await this.screen.getByLabel('Email').fill('asha@example.in '); // as keyboards complete it
    await this.screen.getByLabel('Date of Incorporation').fill('2015-08-20');
  }

  async fillAddress(): Promise<void> {
    await this.screen.getByLabel('Address').fill('Gat 214, Chakan MIDC Road');
    await this.choose('State', 'Maharashtra');
    await this.choose('City', 'Pune');
    await this.screen.getByLabel('Pin Code').fill('410501');
    await this.screen.getByLabel('PAN Number').first().fill('ABCPV1234K');
    await this.screen.getByLabel('Customer Name As Per PAN').fill('Asha Verma');
    await this.screen.getByLabel('Date of Birth As Per PAN').fill('1984-05-17');
  }

  /** Chooses a file for the document with this label. */
  async pick(document: string | RegExp, name: string, nth = 0): Promise<void> {
    const slot = this.screen.locator('app-upload-slot', { hasText: document }).nth(nth);
    await slot
      .locator('input[type=file]')
      .setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
    // Waits until the slot shows the file, so the name must be short enough to be shown in full.
    await slot.getByText(name).waitFor();
  }

  async addIdentityDocuments(): Promise<void> {
    await this.pick('GST Certificate', 'waiver.pdf');
    await this.pick('Cancelled Cheque', 'cheque.pdf');
    await this.pick('Application Form', 'form.pdf');
  }
}
