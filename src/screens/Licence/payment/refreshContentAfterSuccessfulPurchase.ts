import { IAPManager } from '../../../libraries/IAPManager/IAPManager';
import { navigateToHome } from '../../../navigation/navigator';
import { $authentication } from '../../../session/authentication';

/** Opens what the viewer has bought, and shows it. */
export async function refreshContentAfterSuccessfulPurchase() {
  await $authentication.loadAnew();
  navigateToHome();
  // Whoever opens the plans again must not be offered this one.
  IAPManager.fetchLicences();
}
