import './account.ts';
import './menu.ts';
import './sign-in.ts';
