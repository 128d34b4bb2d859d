import { ALERTS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

interface Question {
  title: string;
  handleExit: () => void;
  showCustomAlert?: boolean;
}

/** Asks before the client is left. */
export function exitApp({ title, handleExit, showCustomAlert = false }: Question) {
  showAlert({
    title,
    showCustomAlert,
    buttons: [
      { text: ALERTS.OK, onPress: handleExit },
      { text: ALERTS.CANCEL, dismissAlert: true },
    ],
  });
}
