import type { CommonService } from '../../services/common.service';

/** For the way out of a form with something in it. */
export const mayLeave = (common: CommonService): Promise<boolean> =>
  common.ask({
    header: 'Leave without saving?',
    message: 'What you have entered is not saved yet.',
    yes: 'Leave',
    danger: true,
  });
