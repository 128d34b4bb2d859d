import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { getActiveSceneId, navigateToHome } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { $authentication } from '../../../session/authentication';
import { enterScreen } from '../../../views/NavigationSidebar/pressTab';

/**
 * Opens what the viewer has bought on this page, and shows it. Whoever has left the page stays where
 * they are: a link may have opened a film meanwhile.
 */
export async function refreshContentAfterSuccessfulPurchase(page: string | undefined) {
  if (page !== getActiveSceneId()) return IAPManager.reloadContent();
  await $authentication.reloadContent();
  navigateToHome();
  enterScreen(ROUTE_NAMES.Home);
  // Whoever opens the plans again must not be offered this one.
  IAPManager.fetchLicences();
}
