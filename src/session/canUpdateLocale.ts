import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from './authentication';

/**
 * Whether the language of the signed-in account may be applied now. This may restart the client, so it
 * is only allowed on Home, where the restart doesn't interrupt the viewer.
 */
export const canUpdateLocale = () => $authentication.isLoggedIn && isScreenAfterLogin();
