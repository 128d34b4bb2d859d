import { IAPManager } from '../../libraries/IAPManager/IAPManager';
import { navigateToHome, showAbove } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import { unseenTitle } from './unseenTitle';

/** Opens what the viewer has bought, and shows it. */
export async function refreshContentAfterSuccessfulPurchase() {
  await $authentication.loadAnew();
  const title = unseenTitle();
  if (title) showAbove(STACK_NAMES.Main, STACK_NAMES.VideoPlayer, title);
  else navigateToHome();
  // Whoever opens the plans again must not be offered this one.
  IAPManager.fetchLicences();
}
