/*
 * One test drives a WebKit browser through a single customer's session: sign-in, wallet, receipt,
 * then the card's video call. The steps share that one browser and its session, so each step
 * relies on the ones before it.
 */
import { OTP } from '../backend/sessions.ts';
import { expect } from './fixtures.ts';
import { test } from './webkit.ts';

test('in Safari a user signs in, turns the screen, copies from a payment, saves its receipt and gets to the video call', async ({
  safari,
  newUser,
}) => {
  await safari.open('/');
  await safari.tap('ion-button', 'Next');
  await safari.tap('ion-button', 'Skip');
  await safari.fill('input[autocomplete="tel-national"]', newUser('ownerWithCallCutOff').mobile);
  await safari.tap('ion-button', 'Continue');
  await safari.fill('input[autocomplete="one-time-code"]', OTP);
  await safari.tap('ion-button', 'Submit');

  await safari.tap('button', 'FASTag Wallet');
  await safari.see('app-wallet .main button', '₹');
  for (const width of [1200, 390]) {
    await safari.resize(width);
    // The size of the picture stands in for its content: rows of text compress to more bytes than
    // an empty area. Polling gives the page time to redraw after the resize.
    await expect.poll(async () => (await safari.picture()).length).toBeGreaterThan(50_000); // 30,000 without the rows
  }
  await safari.tap('app-wallet .main button', '₹');
  await safari.tap('button[aria-label="Copy TXN ID"]');
  await expect.poll(() => safari.paste()).toMatch(/^\w+$/);
  await safari.tap('button', 'Download Receipt');
  await expect.poll(() => safari.savedFiles()).toEqual([expect.stringMatching(/^TRANSACTION_RECEIPT_\w+\.pdf$/)]);

  await safari.open('/');
  await safari.tap('button', 'Prepaid Card');
  await safari.tap('ion-button', 'Proceed for Video KYC');
  await safari.tap('ion-alert button', 'Open');
  await safari.see('[role="status"]', 'Please finish the KYC process');
  // The call opens beside the app rather than in its place, so the two windows are the app and the
  // call.
  expect(await safari.windows()).toBe(2);
});
