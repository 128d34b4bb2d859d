import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';

/**
 * Has the focus, unseen, on a page that says no more than that there is nothing. Otherwise the focus
 * would stay in the menu, from where the back key leaves the account.
 */
export const NothingToPress = () => (
  <Button iconOnly backgroundColor={BackgroundColor.TRANSPARENT_NO_FOCUS_COLOR} />
);
