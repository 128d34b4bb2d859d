import { isScreenAfterLogin } from '../navigation/navigator';
import { $authentication } from './authentication';

/** The account's language is taken up on Home only: a change may start the client anew. */
export const canUpdateLocale = () => $authentication.isLoggedIn && isScreenAfterLogin();
