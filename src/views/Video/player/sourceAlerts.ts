import { showAlert } from '../../../alerts/showAlert';
import {
  ALERTS,
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
  TRANSLATION_LABELS,
} from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';

/**
 * Displays a message that the video can't be played, with a button that leaves the player. `reason` is
 * a label key. Returns a function that closes the message.
 */
export const showVideoFailure = (reason: string = ERROR_TITLE_LABELS.ERROR_ACCESSING_VIDEO) =>
  showAlert({
    title: '',
    subtitle: reason,
    buttons: [{ text: BUTTON_LABELS.GO_BACK, onPress: goBack, dismissAlert: true }],
  });

/**
 * Displays a message in which the viewer can request the streams again or leave the player. Returns a
 * function that closes the message.
 */
export const offerReload = (reload: () => void) =>
  showAlert({
    title: '',
    subtitle: ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
    buttons: [
      { text: TRANSLATION_LABELS.RELOAD, onPress: reload, dismissAlert: true },
      { text: ALERTS.CANCEL, onPress: goBack, dismissAlert: true },
    ],
  });
