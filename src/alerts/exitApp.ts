import { ALERTS } from '../localisation/labelKeys';
import { showAlert } from './showAlert';

interface ExitOptions {
  title: string;
  handleExit: () => void;
  showCustomAlert?: boolean;
}

/** Asks the viewer to confirm before the client closes. */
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
