/*
 * Renders the account details and checks that number and IFSC code appear in capitals.
 */
import { TestBed } from '@angular/core/testing';
import { AccountDetailsComponent } from './account-details.component';

// The number may arrive as text or as a number, and a number has no `toUpperCase` of its own.
it.each(['kord50100123456', 50100123456])('shows an account whose number is %o', async (accountNumber) => {
  const fixture = TestBed.createComponent(AccountDetailsComponent);
  fixture.componentRef.setInput('account', { accountName: 'verma roadlines', accountNumber, ifscCode: 'viva0000104' });
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  expect(page.textContent).toContain(String(accountNumber).toUpperCase());
  expect(page.textContent).toContain('VIVA0000104');
});
