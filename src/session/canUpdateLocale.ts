import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from './authentication';

/**
 * Whether the language of the signed-in account may be applied now: only on screens after the login,
 * because the client may have to restart.
 */
export const canUpdateLocale = () => $authentication.isLoggedIn && isScreenAfterLogin();
