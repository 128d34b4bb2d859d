import { ALERTS } from '../localisation/labelKeys';
import { translate } from '../localisation/service';
import { getActiveSceneName, goBack, navigatorRef } from '../navigation/navigator';
import { STACK_NAMES } from '../navigation/routes';
import { exit } from '../platform/application';
import { showDialog } from '../platform/dialog';

/** The back key when no screen wanted it: a step back, or out of the client. */
export function handleBackPress(): boolean {
  if (getActiveSceneName() === STACK_NAMES.Splash) {
    // There is nothing to lose yet, and there may be no texts to ask with.
    exit();
  } else if (navigatorRef.isReady() && navigatorRef.canGoBack()) {
    goBack();
  } else {
    showDialog({
      title: translate('exitConfirmation'),
      buttons: [{ text: translate(ALERTS.OK), onPress: exit }, { text: translate(ALERTS.CANCEL) }],
    });
  }
  return true;
}
