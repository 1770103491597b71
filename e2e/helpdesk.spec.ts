import type { Page } from '@playwright/test';
import { expect, openAt, test } from './fixtures.ts';
import { DisputeScreen } from './pages/dispute.page.ts';

const cards = (page: Page) => page.locator('app-record-card');

test('a ticket is written, arrives with its document, and stands on top of the list', async ({ page, signIn }) => {
  const user = await signIn('customer');
  await openAt(page, '/tabs/ticket');
  await page.getByRole('button', { name: 'Complaint' }).click();
  await page.getByRole('button', { name: 'Wrong vehicle class charged' }).click();

  const form = new DisputeScreen(page);
  await form.next.click();
  await expect(page.getByText('VRN should not be empty.')).toBeVisible();
  await page.getByRole('button', { name: 'VRN *' }).click();
  const vrn = page.locator('app-picker ion-content button').first();
  const plate = (await vrn.innerText()).trim();
  await vrn.click();
  await page.getByRole('textbox', { name: 'Toll Txn ID' }).fill('TOLL-77');
  await form.remark('Charged as a truck');
  await form.next.click();
  await form.choose('Attachment', 'Other');
  await form.pick('toll slip.pdf');
  await form.next.click();
  await expect(page.getByText('Charged as a truck')).toBeVisible();
  await form.submit.click();

  await expect(page).toHaveURL('/tabs/ticket/helpdesk-list');
  await expect(page.getByRole('alertdialog')).toContainText(/created with ticket ID #\d+/);
  await page.getByRole('button', { name: 'OK' }).click();
  const sent = (await user.requests()).find(({ url }) => url.includes('tickets/add'));
  expect(sent?.body).toMatchObject({
    categoryId: 'C1003',
    remarks: 'Charged as a truck',
    properties: { cf_vrn: plate, cf_payment_transaction_id: 'TOLL-77' },
  });

  await cards(page).first().getByRole('button', { name: 'Wrong vehicle class charged' }).click();
  await cards(page).first().getByRole('button', { name: 'View' }).click();
  await expect(page.getByRole('heading', { name: 'toll slip.pdf' })).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/ticket/helpdesk-list');
});

test('the closed tickets that home counts are those in the list, until the user asks for others', async ({
  page,
  signIn,
}) => {
  await signIn('customer');
  await openAt(page, '/tabs/home');
  const count = page.getByRole('button', { name: 'Closed tickets' });
  await expect(count).toHaveText(/\d/);
  const closed = parseInt(await count.innerText());
  await count.click();
  await expect(page.getByRole('heading', { name: 'Closed Tickets' })).toBeVisible();
  await expect(cards(page)).toHaveCount(closed);

  const number = (await cards(page).first().innerText()).match(/T(\d+)/)![1];
  await page.getByRole('searchbox', { name: 'Search' }).fill(number);
  await expect(cards(page)).toHaveCount(1);
  await page.getByRole('searchbox', { name: 'Search' }).fill('no such ticket');
  await expect(page.getByText('No record found')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/tabs/home');
});
