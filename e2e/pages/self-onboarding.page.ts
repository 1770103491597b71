/*
 * Registers a company from its mobile number on. The method open goes through LoginScreen and
 * stops once the code is asked for, so the test submits the code itself before it fills anything
 * in. Moving on with next or submit is left to the test as well.
 */
import type { Locator, Page } from '@playwright/test';
import { LoginScreen } from './login.page.ts';

/** The registration of a company, from signing in with its number. */
export class SelfOnboardingScreen {
  readonly page: Page;
  readonly next: Locator;
  readonly submit: Locator;

  constructor(page: Page) {
    this.page = page;
    this.next = page.getByRole('button', { name: 'Next', exact: true });
    this.submit = page.getByRole('button', { name: 'Submit', exact: true });
  }

  async open(mobile: string): Promise<void> {
    const login = new LoginScreen(this.page);
    await login.open();
    await login.askCode(mobile);
  }

  async choose(field: string, option: string): Promise<void> {
    await this.page.getByRole('button', { name: field }).first().click();
    await this.page.locator('ion-modal').getByRole('button', { name: option, exact: true }).click();
  }

  async fillBasicInfo(entityType = 'Sole Proprietorship Firm'): Promise<void> {
    await this.choose('Entity Type', entityType);
    // The label depends on the entity type, so either wording is accepted.
    await this.page.getByLabel(/^(Name of Proprietor|Corporate Name)/).fill('Asha Verma');
    // The space and the small letters are meant: they put the client's tidying of input to work,
    // as does the email below.
    await this.page.getByLabel(/^PAN Number/).fill(' abcpv1234k');
    await this.page.getByLabel('Email ID').fill('Asha@Example.in ');
    await this.page.getByLabel(/^Date of/).fill('1984-05-17');
    await this.page.getByLabel('Address as per PAN').fill('Gat 214, Chakan MIDC Road');
    await this.choose('State', 'Maharashtra');
    await this.choose('City', 'Pune');
    await this.page.getByLabel('Pin Code').fill('410501');
  }

  async fillAccount(): Promise<void> {
    await this.page.getByLabel('Account Number').fill('50100123456789');
    await this.page.getByLabel('IFSC Code').fill('BTKB0000104');
    await this.choose('Account Type', 'Current');
  }

  /** Chooses the file of a document that is asked for. */
  async pick(document: string, name: string): Promise<void> {
    // An outer section contains the heading as well and comes first in document order, so the last
    // match is the innermost one.
    const section = this.page.locator('section', { has: this.page.getByRole('heading', { name: document }) }).last();
    await section
      .locator('input[type=file]')
      .first()
      .setInputFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF') });
  }
}
