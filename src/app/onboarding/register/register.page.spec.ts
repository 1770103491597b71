/*
 * Tests the sign-up form from the hand-off with the mobile number to the page that follows. The
 * real proof component is swapped for a stub that confirms at a click, so no codes are involved.
 * `fillIn` brings the form to a state that can be sent, and each test then changes one thing or
 * signs up. The cases cover the field messages, consent, the session opened afterwards, owner
 * profiles and refusals.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, input, output } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type Observable, of } from 'rxjs';
import { AccountSession } from '../../../services/account-session.service';
import { CommonService } from '../../../services/common.service';
import { onboardingService } from '../../../services/onboarding.service';
import { ContactProofComponent } from './contact-proof.component';
import { RegisterPage } from './register.page';

/** Proves whatever it is given. */
@Component({
  selector: 'app-contact-proof',
  template: `<ng-content /><button (click)="verified.emit()">Prove</button>`,
})
class ProofStubComponent {
  /**
   * Inputs and outputs carry the names the real component has, so the page's template can bind to
   * the stub in the same way. `ng-content` keeps whatever the page places inside.
   */
  readonly otpMode = input<string>();
  readonly recipient = input<string>();
  readonly owner = input<boolean>();
  readonly verified = output();
  readonly gaveUp = output();
}

describe('RegisterPage', () => {
  const signupService = vi.fn<(body: object) => Observable<unknown>>();
  const open = vi.fn<AccountSession['open']>();
  const nav = { navigateRoot: vi.fn(), navigateBack: vi.fn() };
  let fixture: ComponentFixture<RegisterPage>;
  let page: HTMLElement;

  async function show(handOff: object): Promise<void> {
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        { provide: onboardingService, useValue: { signupService } },
        { provide: AccountSession, useValue: { open } },
        { provide: NavController, useValue: nav },
      ],
    });
    // Has to happen before the component is created. Both classes share one selector, so the real
    // one must be removed and not merely joined by the stub.
    TestBed.overrideComponent(RegisterPage, {
      remove: { imports: [ContactProofComponent] },
      add: { imports: [ProofStubComponent] },
    });
    // The page needs the number from the hand-off, so it is stored before creation.
    TestBed.inject(CommonService).dataSent(handOff);
    fixture = TestBed.createComponent(RegisterPage);
    page = fixture.nativeElement;
    await fixture.whenStable();
  }

  // Matches the beginning of the label, so an addition at its end does not matter.
  const field = (label: string): HTMLIonInputElement =>
    [...page.querySelectorAll('ion-input')].find((one) => one.label?.startsWith(label))!;

  async function fill(label: string, text: string): Promise<void> {
    field(label).value = text;
    field(label).dispatchEvent(new CustomEvent('ionInput', { detail: { value: text } }));
    await fixture.whenStable();
  }

  async function agree(checked = true): Promise<void> {
    // The checkbox is driven by its event; the page learns of consent from `detail.checked`.
    page.querySelector('ion-checkbox')!.dispatchEvent(new CustomEvent('ionChange', { detail: { checked } }));
    await fixture.whenStable();
  }

  const button = (): HTMLIonButtonElement => page.querySelector('ion-button[expand="block"]')!;

  async function fillIn(): Promise<void> {
    // The spaces around the name are deliberate: the request is expected to carry 'Asha Verma'
    // without them.
    await fill('Full Name', ' Asha Verma ');
    await fill('Company Name', 'Verma & Sons');
    await fill('Email', 'asha@example.in');
    // Clicks every plain button in the page, which are those of the stubs, so all contacts count
    // as proved. It follows the e-mail address because the proof is for the address entered.
    page.querySelectorAll('button').forEach((proof) => proof.click());
    await agree();
  }

  async function signUp(): Promise<void> {
    button().click();
    // Lets the promise callbacks behind the click finish before the view is checked.
    await new Promise((done) => setTimeout(done));
    await fixture.whenStable();
  }

  beforeEach(() => vi.resetAllMocks());

  // Each row spoils one field of a complete form. A name of one space counts as empty, and 'Asha
  // 2' fails because of the digit.
  it.each([
    ['Full Name', ' ', 'Please enter your full name.'],
    ['Full Name', 'Asha 2', 'Full Name should only contain letters.'],
    ['Company Name', '', 'Company Name cannot be empty.'],
    ['Company Name', '@&', 'Special characters like @ $ % <> “ ‘ = + & \\ ? / are not allowed.'],
    ['Email', '', 'Please enter your email address.'],
    ['Email', 'asha@example', 'Please enter a valid email address.'],
  ])('%s "%s" is refused, and signing up with it', async (label, text, message) => {
    await show({ mobNo: '9820000009' });
    await fillIn();
    // Shows that the form could be sent before the change, so the disabled button below is due to
    // this one field.
    expect(button().disabled).toBe(false);
    await fill(label, text);
    // Leaving the field is part of the case, as the message is checked after the blur.
    field(label).dispatchEvent(new CustomEvent('ionBlur'));
    await fixture.whenStable();
    expect(field(label).errorText).toBe(message);
    expect(button().disabled).toBe(true);
  });

  it('signs up only with consent, and then signs in', async () => {
    signupService.mockReturnValue(of({ success: true, data: { authToken: 'T' } }));
    open.mockResolvedValue({ id: 1 });
    await show({ mobNo: '9820000009' });
    await fillIn();
    // Consent is withdrawn from an otherwise complete form, so it alone keeps the button disabled.
    await agree(false);
    expect(button().disabled).toBe(true);
    await agree();
    await signUp();
    // The hand-off says nothing of an owner, and the request still carries `owner` as false.
    expect(signupService).toHaveBeenCalledWith({
      userName: 'Asha Verma',
      corporateName: 'Verma & Sons',
      email: 'asha@example.in',
      mobNo: '9820000009',
      owner: false,
      userType: 'CORPORATE_CUSTOMER',
    });
    expect(open).toHaveBeenCalledWith('T', '9820000009');
    expect(nav.navigateRoot).toHaveBeenCalledWith('/tabs/home');
  });

  it('leads to the log-in when the account is there but no session came with it', async () => {
    // A success without data means that the account exists but there is no token to open a session
    // with.
    signupService.mockReturnValue(of({ success: true, data: null }));
    await show({ mobNo: '9820000009' });
    await fillIn();
    await signUp();
    expect(open).not.toHaveBeenCalled();
    expect(nav.navigateRoot).toHaveBeenCalledWith('/login');
  });

  it('adds an owner profile without touching the session', async () => {
    // The reply does contain a token, so the missing call to `open` shows that the page leaves the
    // current session alone for an owner profile.
    signupService.mockReturnValue(of({ success: true, data: { authToken: 'T' } }));
    await show({ mobNo: '9820000009', owner: true });
    await fillIn();
    await signUp();
    expect(signupService.mock.lastCall?.[0]).toMatchObject({ owner: true });
    expect(open).not.toHaveBeenCalled();
    expect(nav.navigateBack).toHaveBeenCalledWith('/profile/profile-list');
  });

  // The text of the server is shown for AP103, while an unknown code such as XX1 gets the general
  // sentence.
  it.each([
    ['AP103', 'Registered already'],
    ['XX1', 'Signup failed. Please try again'],
  ])('tells of a refusal with %s: %s', async (statusCode, text) => {
    // Both rows send the same message, so the difference in what is shown comes from the code
    // alone.
    const error = new HttpErrorResponse({ status: 400, error: { statusCode, message: 'Registered already' } });
    signupService.mockReturnValue(of({ error, d_type: 'local' }));
    await show({ mobNo: '9820000009' });
    await fillIn();
    await signUp();
    expect(page.querySelector('p[role="alert"]')?.textContent).toBe(text);
  });
});
