import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { getActiveSceneId, navigateToHome } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { $authentication } from '../../../session/authentication';
import { enterScreen } from '../../../views/NavigationSidebar/pressTab';

/**
 * Reloads the content after a purchase, and opens Home. If the viewer has already opened another
 * screen, that screen stays open. `page` is the id of the screen on which the plan was bought.
 */
export async function refreshContentAfterSuccessfulPurchase(page: string | undefined) {
  if (page !== getActiveSceneId()) return IAPManager.reloadContent();
  await $authentication.reloadContent();
  navigateToHome();
  enterScreen(ROUTE_NAMES.Home);
  // Reload the plans, so that the bought one isn't offered again.
  IAPManager.fetchLicences();
}
