import { TestBed } from '@angular/core/testing';
import { emptySession } from './core/session';
import { marked, onboardingService } from './onboarding.service';
import { checkRequests } from './testing/request-table';

const mobile = '9876543210';

describe('onboardingService', () => {
  checkRequests(onboardingService, [
    ['globalAPI', [], 'gateway POST', '/svclocator/globalinit', { package_id: 'in.mobilekordin.fleet.prod' }],
    [
      'loginGenOtpService',
      [{ recipient: mobile }],
      'gateway POST',
      '/talesoapp/generateLoginOTP',
      { recipient: mobile },
    ],
    [
      'loginVerifyOtpService',
      [{ otp: '123456', mobileNumber: mobile, token: 'push', deviceId: 'd1' }],
      'gateway POST',
      '/talesoapp/verifyLoginOTP',
      { otp: '123456', recipient: mobile, token: 'push', deviceId: 'd1' },
    ],
    [
      'generateOtpService',
      [{ otpMode: 'M', recipient: mobile }],
      'gateway POST',
      '/talesoapp/generateOTP',
      { otpMode: 'M', recipient: mobile },
    ],
    [
      'generateOtpService',
      [{ otpMode: 'E', recipient: 'a@b.in', owner: true }],
      'gateway POST',
      '/talesoapp/profile/generate-otp',
      { otpMode: 'E', recipient: 'a@b.in' },
    ],
    [
      'verifyOtpService',
      [{ otp: '123456', recipient: mobile, owner: false }],
      'gateway POST',
      '/talesoapp/verifyOTP',
      { otp: '123456', recipient: mobile },
    ],
    [
      'verifyOtpService',
      [{ otp: '123456', recipient: mobile, owner: true }],
      'gateway POST',
      '/talesoapp/profile/verify-otp',
      { otp: '123456', recipient: mobile },
    ],
    [
      'signupService',
      [{ userName: 'Asha', corporateName: 'A & B', mobNo: mobile, email: 'a@b.in', userType: 'CORPORATE_CUSTOMER' }],
      'gateway POST',
      '/talesoapp/signup',
      { userName: 'Asha', corporateName: 'A & B', mobileNo: mobile, emailId: 'a@b.in', userType: 'CORPORATE_CUSTOMER' },
    ],
    [
      'signupService',
      [{ userName: 'Asha', corporateName: 'AB', mobNo: mobile, email: 'a@b.in', userType: 'X', owner: true }],
      'gateway POST',
      '/talesoapp/profile/signup',
      { userName: 'Asha', corporateName: 'AB', mobileNo: mobile, emailId: 'a@b.in', userType: 'X' },
    ],
    ['tagSeqFix', [], 'direct GET', '/talesoapp/customer-onboarding/tag-sequence-prefix'],
    [
      'checkIncompleteOnboarding',
      [mobile],
      'direct GET',
      `/talesoapp/customer-self-onboarding/check-incomplete-onboarding?custMobileNo=${mobile}`,
    ],
  ]);

  describe('dataToSend', () => {
    it('gives a late receiver the last value, and each receiver only its own', () => {
      const { dataToSend } = TestBed.inject(onboardingService);
      const got: unknown[] = [];
      dataToSend.next('active');
      dataToSend.subscribe((value) => got.push(value));
      dataToSend
        .pipe(marked<{ fromPage: string; id?: number }>({ fromPage: 'home' }))
        .subscribe(({ id }) => got.push(id));
      dataToSend.next({ fromPage: 'home', id: 7 });
      expect(got).toEqual(['active', { fromPage: 'home', id: 7 }, 7]);
    });

    it('keeps nothing for the next user', () => {
      const { dataToSend } = TestBed.inject(onboardingService);
      dataToSend.next({ fromPage: 'home', kycStatus: 'FULL' });
      emptySession();
      expect(dataToSend.value).toEqual({});
    });
  });
});
