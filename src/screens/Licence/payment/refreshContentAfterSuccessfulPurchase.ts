import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { getActiveSceneId, navigateToHome } from '../../../navigation/navigator';
import { $authentication } from '../../../session/authentication';

/**
 * Opens what the viewer has bought on this page, and shows it. Whoever has left it stays where they are,
 * such as before a film that a link has opened.
 */
export async function refreshContentAfterSuccessfulPurchase(page: string | undefined) {
  if (page !== getActiveSceneId()) return IAPManager.showAnew();
  await $authentication.loadAnew();
  navigateToHome();
  // Whoever opens the plans again must not be offered this one.
  IAPManager.fetchLicences();
}
