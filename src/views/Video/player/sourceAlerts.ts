import { showAlert } from '../../../alerts/showAlert';
import {
  ALERTS,
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
  TRANSLATION_LABELS,
} from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';

/** Says that no source of the video can be played, or why. The reason is the key of a text. */
export const showVideoFailure = (reason: string = ERROR_TITLE_LABELS.ERROR_ACCESSING_VIDEO) =>
  showAlert({
    title: '',
    subtitle: reason,
    buttons: [{ text: BUTTON_LABELS.GO_BACK, onPress: goBack, dismissAlert: true }],
  });

/** The only source of the video cannot be played: the service may have another one by now. */
export const offerReload = (reload: () => void) =>
  showAlert({
    title: '',
    subtitle: ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE,
    buttons: [
      { text: TRANSLATION_LABELS.RELOAD, onPress: reload, dismissAlert: true },
      { text: ALERTS.CANCEL, onPress: goBack, dismissAlert: true },
    ],
  });
