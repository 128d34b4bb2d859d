import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from './authentication';

/**
 * Whether the language of the signed-in account may be applied now. Only allowed on Home, because a
 * language with another text direction restarts the client.
 */
export const canUpdateLocale = () => $authentication.isLoggedIn && isScreenAfterLogin();
