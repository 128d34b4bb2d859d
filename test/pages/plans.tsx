import { Button } from '../../src/components/Button';
import { BackgroundColor } from '../../src/components/buttonColors';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { getStore } from '../../src/lib/store/core/holder';
import type { LicenceEntry } from '../../src/lib/store/licence/model';
import { PurchaseActions } from '../../src/lib/store/purchase/actions';
import { useStore } from '../../src/lib/store/useStore';
import { IAPManager } from '../../src/libraries/IAPManager/IAPManager';
import { PurchaseApi } from '../../src/libraries/IAPManager/PurchaseApi';
import { goBack, navigate } from '../../src/navigation/navigator';
import { STACK_NAMES } from '../../src/navigation/routes';
import { LicencesRow } from '../../src/screens/Licence/row/LicencesRow';
import { $authentication } from '../../src/session/authentication';
import { showScreen } from './frame';

export { showNotice } from '../../src/alerts/showNotice';
export { goBack };

/**
 * The client's requests in order, such as "plans", or "upgrade p1 p2" for a purchase of the product p1
 * that replaces p2.
 */
export const requests: string[] = [];
type Callback = Parameters<typeof IAPManager.purchase>[0]['callback'];
/** The purchase that the client has started. Tests finish it. */
export const purchase: { finish?: Callback } = {};

const startPurchase =
  (type: string) =>
  async (request: { productId: string; oldProductIds?: unknown[]; callback: Callback }) => {
    const { productId, oldProductIds = [], callback } = request;
    requests.push([type, productId, ...oldProductIds].join(' '));
    purchase.finish = callback;
  };
Object.assign(IAPManager, {
  purchase: startPurchase('purchase'),
  subscribe: startPurchase('subscribe'),
  upgrade: startPurchase('upgrade'),
  restore: async () => void requests.push('restore'),
  fetchLicences: async () => void requests.push('plans'),
});
let plansOfService: LicenceEntry[] = [];
PurchaseApi.getLicences = async () => plansOfService;
$authentication.reloadContent = async () => void requests.push('titles');

export const loadPrices = () => getStore()?.dispatch(PurchaseActions.fetchStoreProductsRequest());
export const showPrices = (licences: LicenceEntry[]) =>
  getStore()?.dispatch(PurchaseActions.fetchStoreProductsSuccess({ licences, products: [] }));
export const failToLoadPrices = () =>
  getStore()?.dispatch(PurchaseActions.fetchStoreProductsFailure(undefined));

let isAccount = false;
/**
 * Opens the screen with these plans. `reloaded` are the plans that the service returns when the client
 * requests them again.
 */
export function openPlans(licences: LicenceEntry[], isInAccount: boolean, reloaded = licences) {
  isAccount = isInAccount;
  plansOfService = reloaded;
  getStore()?.dispatch(PurchaseActions.fetchLicencesSuccess(licences));
  navigate(STACK_NAMES.LicenceSelection);
}

const First = () => (
  <ScreenContainer screenName="Main">
    <Button focusKey="HOME" text="Home" backgroundColor={BackgroundColor.DARK} />
  </ScreenContainer>
);

function Plans() {
  const { licences, isFetchingStoreProducts } = useStore(({ purchase }) => purchase);
  return (
    <ScreenContainer screenName="LicenceSelection">
      <LicencesRow
        data={licences}
        fetchingStore={isFetchingStoreProducts}
        forceFocus
        shouldUseShortCards={!isAccount}
      />
    </ScreenContainer>
  );
}

await showScreen(First, { LicenceSelection: Plans });
