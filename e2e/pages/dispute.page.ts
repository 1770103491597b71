import type { Page } from '@playwright/test';

/** What the details of a transaction offer: a toll is disputed, a credit complained about. */
type Kind = 'Dispute' | 'Cr Dispute';

export const openDetails = (page: Page, kind: Kind): Promise<void> =>
  page
    .getByRole('button', { name: kind === 'Dispute' ? /Toll at/ : /NEFT/ })
    .first()
    .click();

export const openForm = (page: Page, kind: Kind): Promise<void> =>
  page.getByRole('button', { name: kind, exact: true }).click();

/** The form that objects to a transaction of the wallet. */
export class DisputeScreen {
  readonly page: Page;
  readonly next;
  readonly submit;
  readonly sendAgain;

  constructor(page: Page) {
    this.page = page;
    this.next = page.getByRole('button', { name: 'Next' });
    this.submit = page.getByRole('button', { name: 'Submit' });
    this.sendAgain = page.getByRole('button', { name: 'Send again' });
  }

  /** From the wallet, for the newest transaction of that kind. */
  async open(kind: Kind): Promise<void> {
    await openDetails(this.page, kind);
    await openForm(this.page, kind);
  }

  async choose(field: 'Reason' | 'Attachment', option: string): Promise<void> {
    await this.page.getByRole('button', { name: new RegExp(`^${field} `) }).click(); // its name goes on with what is chosen
    const picker = this.page.locator('app-picker');
    await picker.getByRole('button', { name: option }).click();
    await picker.waitFor({ state: 'detached' }); // it would take the phone's back button
  }

  async remark(text: string): Promise<void> {
    await this.page.getByRole('textbox', { name: 'Remarks' }).fill(text);
  }

  async pick(name: string): Promise<void> {
    const chooser = this.page.waitForEvent('filechooser');
    await this.page.getByRole('button', { name: 'Selected File' }).click();
    await (await chooser).setFiles({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
  }
}
