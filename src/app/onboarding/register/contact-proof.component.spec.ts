/*
 * Tests the component that proves a mobile number or an e-mail address by a code. The backend and
 * the dialog are mocks, while `request` is the real function, so refusals are interpreted as in
 * the app. `show` sets the inputs and listens to both outputs; `press` then drives the rendered
 * buttons. The cases cover the limit on requests, the texts for refusals, leaving the page and
 * changing the contact.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { type Observable, of } from 'rxjs';
import { CommonService } from '../../../services/common.service';
import { request } from '../../../services/core/request/answer';
import { onboardingService } from '../../../services/onboarding.service';
import { ContactProofComponent } from './contact-proof.component';

const ok = { success: true, data: null };
/**
 * The text contains the code, so a test can tell a message passed on from the server from one
 * fixed in the component.
 */
const refusal = (statusCode: string): object => ({
  error: new HttpErrorResponse({ status: 400, error: { statusCode, message: `text of ${statusCode}` } }),
  d_type: 'local',
});
/**
 * Carries no HTTP error and hence no status code, just a message of its own.
 */
const offline = { error: '', d_type: 'local', message: 'You are offline' };

describe('ContactProofComponent', () => {
  const generateOtpService = vi.fn<(body: object) => Observable<unknown>>();
  const verifyOtpService = vi.fn<(body: object) => Observable<unknown>>();
  const tell = vi.fn<CommonService['tell']>();
  const gaveUp = vi.fn();
  const verified = vi.fn();
  let fixture: ComponentFixture<ContactProofComponent>;
  // Read each time the component asks, so a test can end the waiting after the component has been
  // created.
  let waits: boolean;

  beforeEach(() => {
    vi.resetAllMocks();
    waits = true;
    generateOtpService.mockReturnValue(of(ok));
    TestBed.configureTestingModule({
      providers: [
        { provide: CommonService, useValue: { request, tell, patience: () => () => waits } },
        { provide: onboardingService, useValue: { generateOtpService, verifyOtpService } },
      ],
    });
  });

  async function show(otpMode: 'M' | 'E', recipient: string): Promise<void> {
    fixture = TestBed.createComponent(ContactProofComponent);
    // Both inputs are required and have to be set before the first rendering reads them.
    fixture.componentRef.setInput('otpMode', otpMode);
    fixture.componentRef.setInput('recipient', recipient);
    fixture.componentInstance.gaveUp.subscribe(gaveUp);
    fixture.componentInstance.verified.subscribe(verified);
    await fixture.whenStable();
  }

  const buttons = (): string[] =>
    [...fixture.nativeElement.querySelectorAll('ion-button')].map((one: HTMLElement) => one.textContent.trim());

  async function press(label: string): Promise<void> {
    const button = [...fixture.nativeElement.querySelectorAll('ion-button')].find(
      (one: HTMLElement) => one.textContent.trim() === label,
    );
    // The submit button belongs to a form and is exercised through the submit event; the others
    // react to a click.
    if (button.type === 'submit') fixture.nativeElement.querySelector('form').requestSubmit();
    else button.click();
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  }

  // For M five presses send five requests and the sixth shows the advice instead; for E the fifth
  // press does.
  it.each([
    ['M', 5],
    ['E', 4],
  ] as const)('asks for a code to %s %i times, then advises and counts anew', async (mode, times) => {
    // This code is not a limit code for either mode, so the advice can come from the component's
    // own count alone.
    generateOtpService.mockReturnValue(of(refusal('XX1')));
    await show(mode, 'contact');
    for (let press_ = 0; press_ < times; press_++) await press('Verify');
    expect(tell).not.toHaveBeenCalled();
    await press('Verify');
    expect(generateOtpService).toHaveBeenCalledTimes(times);
    expect(tell).toHaveBeenCalledOnce();
    expect(gaveUp).toHaveBeenCalledOnce();
    await press('Verify');
    // The advice has set the count back to zero, so the next press sends a request again.
    expect(generateOtpService).toHaveBeenCalledTimes(times + 1);
  });

  // Each mode has its own limit code: AP201 brings the advice for M but is plain text for E, and
  // AP208 the other way round. No request in this table succeeded, so Verify stays the one button.
  it.each([
    ['M', refusal('AP201'), true, ''],
    ['M', refusal('AP208'), false, 'text of AP208'],
    ['E', refusal('AP208'), true, ''],
    ['E', refusal('AP201'), false, 'text of AP201'],
    ['E', refusal('AP104'), false, 'text of AP104'],
    ['E', offline, false, 'You are offline'],
  ] as const)('request for %s refused with %j: advice %s, text "%s"', async (mode, reply, advice, text) => {
    generateOtpService.mockReturnValue(of(reply));
    await show(mode, 'contact');
    await press('Verify');
    expect(tell.mock.calls.length > 0).toBe(advice);
    expect(fixture.nativeElement.querySelector('[role="alert"]')?.textContent ?? '').toBe(text);
    expect(buttons()).toEqual(['Verify']);
  });

  it('advises nobody who has left the page', async () => {
    generateOtpService.mockReturnValue(of(refusal('AP201')));
    await show('M', 'contact');
    // Set before the press, so the answer with the limit code arrives when nobody waits for it.
    waits = false;
    await press('Verify');
    expect(tell).not.toHaveBeenCalled();
    expect(gaveUp).not.toHaveBeenCalled();
  });

  // AP204 and a failed connection show their own text. Any other refusal, such as XX1, gets the
  // fixed sentence, and the server's text is dropped.
  it.each([
    [ok, true, ''],
    [refusal('AP204'), false, 'text of AP204'],
    [refusal('XX1'), false, 'Verification code entered is incorrect.'],
    [offline, false, 'You are offline'],
  ])('verification answered with %j: proved %s, text "%s"', async (reply, proved, text) => {
    verifyOtpService.mockReturnValue(of(reply));
    await show('E', 'asha@example.in');
    await press('Verify');
    const field = fixture.nativeElement.querySelector('ion-input');
    field.value = '123456';
    field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: field.value } }));
    await fixture.whenStable();
    await press('Submit');
    // `owner` was not set and arrives as its default, false.
    expect(verifyOtpService).toHaveBeenCalledWith({ otp: '123456', recipient: 'asha@example.in', owner: false });
    expect(verified.mock.calls.length > 0).toBe(proved);
    expect(fixture.nativeElement.textContent.includes('Verified')).toBe(proved);
    expect(fixture.nativeElement.querySelector('ion-input')?.errorText ?? '').toBe(text);
  });

  it('drops a pending code when the contact is changed', async () => {
    await show('E', 'asha@example.in');
    await press('Verify');
    expect(buttons()).toEqual(['Submit']);
    // Clearing the contact is a change as well, so the code field goes and Verify returns.
    fixture.componentRef.setInput('recipient', '');
    await fixture.whenStable();
    expect(buttons()).toEqual(['Verify']);
  });
});
