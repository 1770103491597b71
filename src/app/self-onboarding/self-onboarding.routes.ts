/*
 * Opens the self-onboarding page only when the hand-off holds a mobile number; if it is missing or
 * empty, the guard returns the address of the sign-in page and the router goes there instead.
 */
import { inject } from '@angular/core';
import { Router, type Routes } from '@angular/router';
import { CommonService } from '../../services/common.service';
import type { SelfOnboardingHandoff } from '../../services/records/records';
import { SelfOnboardingPage } from './self-onboarding.page';

/** Only signing in knows whose registration this is. */
const withNumber = () =>
  !!inject(CommonService).dataReceive<SelfOnboardingHandoff>()?.mobileNumber || inject(Router).parseUrl('/login');

export const routes: Routes = [{ path: '', component: SelfOnboardingPage, canActivate: [withNumber] }];
