import { ALERTS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

interface ExitOptions {
  title: string;
  handleExit: () => void;
  showCustomAlert?: boolean;
}

/** Asks the viewer whether to exit. Calls `handleExit` if the viewer presses OK. */
export function exitApp({ title, handleExit, showCustomAlert = false }: ExitOptions) {
  showAlert({
    title,
    showCustomAlert,
    buttons: [
      { text: ALERTS.OK, onPress: handleExit },
      { text: ALERTS.CANCEL, dismissAlert: true },
    ],
  });
}
