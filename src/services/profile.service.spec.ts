import { sessionStore } from './core/session/session-store';
import { DynamicMenuService } from './dynamic-menu.service';
import { FcmService } from './fcm.service';
import { ProfileService } from './profile.service';
import { checkRequests } from './testing/request-table';

const mobile = '9876543210';
const profile = '/talesoapp/profile';

describe('ProfileService', () => {
  checkRequests(ProfileService, [
    ['getProfileDetails', [], 'direct GET', '/talesoapp/user-details'],
    ['contentService', ['PRIVACY_POLICY'], 'direct GET', '/talesoapp/content?templateName=PRIVACY_POLICY'],
    ['getOwnerProfileListService', [], 'direct GET', `${profile}/switch-profile`],
    ['switchProfileService', [mobile], 'direct GET', `${profile}/switch-profile/${mobile}`],
    ['removeProfileService', [mobile], 'gateway PUT', `${profile}/remove-profile/${mobile}`, {}],
    ['loginGenOtpService', [mobile], 'gateway POST', `${profile}/generate-login-otp`, { recipient: mobile }],
    [
      'loginVerifyOtpService',
      [{ otp: '123456', mobileNumber: mobile, token: 'push', deviceId: 'd1' }],
      'gateway POST',
      `${profile}/verify-login-otp`,
      { otp: '123456', recipient: mobile, token: 'push', deviceId: 'd1' },
    ],
    ['getVirtualDetails', [], 'direct GET', '/talesoapp/customer-virtual-account'],
  ]);
});

describe('DynamicMenuService', () => {
  const menu = '/talesoapp/menu?entityName=MOBILE_APP&iconType=png&role=';
  beforeEach(() => sessionStore.set('customerType', 'FLEET_MANAGER'));

  checkRequests(DynamicMenuService, [['getAllMenuService', [], 'direct GET', `${menu}FLEET_MANAGER&tempMenu=Y`]]);
});

describe('FcmService', () => {
  checkRequests(FcmService, [['getNotification', [2], 'direct GET', '/talesoapp/notifications?page=2&size=10']]);
});
