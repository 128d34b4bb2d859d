import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from './authentication';

/**
 * Whether the account's language may be applied now. Only Home allows this, because the client may have
 * to restart.
 */
export const canUpdateLocale = () => $authentication.isLoggedIn && isScreenAfterLogin();
