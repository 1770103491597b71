import './account.ts';
import './content.ts';
import './linked-profiles.ts';
import './menu.ts';
import './notifications.ts';
import './sign-in.ts';
import './sign-up.ts';
import './vehicles.ts';
