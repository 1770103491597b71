/*
 * Checks the prepaid card pages for several kinds of user: that tabs keep to the address they were
 * opened under, and that an owner without a card is told about the video call. The first test is
 * made once for each row of the table.
 */
import { expect, openAt, test } from './fixtures.ts';

for (const { as, at, tab, opens } of [
  { as: 'customer', at: '/tabs/prepaid-cards-owner', tab: 'Expense account', opens: 'groups' },
  { as: 'customer', at: '/o-home', tab: 'Cards', opens: 'cards' },
  { as: 'fleetManager', at: '/home', tab: 'Expense account', opens: 'wallet' },
  { as: 'fleetManager', at: '/tabs/prepaid-cards', tab: 'Expense account', opens: 'wallet' },
  { as: 'pineOwner', at: '/pine-cards-owner', tab: 'Cards', opens: 'owner-card' },
] as const) {
  test(`the tabs at ${at} stay below that address, and the arrow leads home`, async ({ page, signIn }) => {
    await signIn(as);
    await openAt(page, at);
    await page.locator('ion-segment-button', { hasText: tab }).click();
    // The tab's part is added to the starting address: /o-home with cards must end in
    // /o-home/cards.
    await expect(page).toHaveURL(new RegExp(`${at}/${opens}$`));
    await expect(page.locator('.segment-button-checked')).toHaveText(tab);
    await page.getByRole('button', { name: 'Back' }).click();
    await expect(page).toHaveURL(/\/tabs\/home$/);
  });
}

test('an owner without a card hears of the video call, also where his cards could not be read at first', async ({
  page,
  signIn,
}) => {
  const user = await signIn('ownerWithCallCutOff');
  // Only the first reading of the cards fails, so "Try again" gets a real answer.
  await user.steer({ match: 'cardListFlag=CORPORATE_CUSTOMER', times: 1, status: 500 });
  await openAt(page, '/tabs/prepaid-cards-owner/cards');
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Video-KYC' }).click();
  await expect(page.getByText('Your video call was cut off.')).toBeVisible();
});
