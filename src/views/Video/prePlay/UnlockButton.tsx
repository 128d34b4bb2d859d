import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { IconName } from '../../../components/icons/iconNames';
import { BUTTON_LABELS, IAP_LABELS } from '../../../localisation/labelKeys';
import { $authentication } from '../../../session/authentication';

/** The button on the page of a locked video. It leads to the plans, or to the sign-in for guests. */
export const UnlockButton = ({ onPress }: { onPress: () => void }) => (
  <Button
    focusKey="UNLOCK"
    forceFocus
    label={$authentication.isLoggedIn ? IAP_LABELS.SELECT_A_PLAN : BUTTON_LABELS.SIGN_IN}
    icon={IconName.LOCK}
    backgroundColor={BackgroundColor.TRANSLUCENT}
    disableZoom
    onPress={onPress}
  />
);
