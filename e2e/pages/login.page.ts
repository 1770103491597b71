/*
 * Signs a user in by mobile number and one-time code: open, then askCode, then submit, each
 * needing the page that the one before leads to.
 */
import type { Page } from '@playwright/test';
import { OTP } from '../../backend/sessions.ts';
import { openAt } from '../fixtures.ts';

/** The sign-in page, and the like one that adds an owner profile. */
export class LoginScreen {
  readonly page: Page;
  readonly number;
  readonly code;
  readonly resend;

  constructor(page: Page) {
    this.page = page;
    this.number = page.getByLabel('Mobile number');
    this.code = page.getByLabel('OTP', { exact: true });
    this.resend = page.getByRole('button', { name: 'Resend OTP' });
  }

  async open(): Promise<void> {
    await openAt(this.page, '/login');
  }

  async askCode(mobile: string): Promise<void> {
    await this.number.fill(mobile);
    await this.page.getByRole('button', { name: 'Continue' }).click();
  }

  /**
   * The default is the backend's own constant, so both sides agree; pass another code to have it
   * refused.
   */
  async submit(code = OTP): Promise<void> {
    await this.code.fill(code);
    await this.page.getByRole('button', { name: 'Submit' }).click();
  }
}
