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

/** Plans over a first screen. Tests say which there are, and answer for whoever sells them. */

/** What was asked for; purchases with the product, and those that it replaces. */
export const asked: string[] = [];
type Callback = Parameters<typeof IAPManager.purchase>[0]['callback'];
export const seller: { answer?: Callback } = {};

const ask =
  (way: string) =>
  async (request: { productId: string; oldProductIds?: unknown[]; callback: Callback }) => {
    const { productId, oldProductIds = [], callback } = request;
    asked.push([way, productId, ...oldProductIds].join(' '));
    seller.answer = callback;
  };
Object.assign(IAPManager, {
  purchase: ask('purchase'),
  subscribe: ask('subscribe'),
  upgrade: ask('upgrade'),
  restore: async () => void asked.push('restore'),
  fetchLicences: async () => void asked.push('plans'),
});
/** As the service lists them. */
let plansNow: LicenceEntry[] = [];
PurchaseApi.getLicences = async () => plansNow;
$authentication.reloadContent = async () => void asked.push('titles');

export const loadPrices = () => getStore()?.dispatch(PurchaseActions.fetchStoreProductsRequest());
export const showPrices = (licences: LicenceEntry[]) =>
  getStore()?.dispatch(PurchaseActions.fetchStoreProductsSuccess({ licences, products: [] }));
export const loseStore = () =>
  getStore()?.dispatch(PurchaseActions.fetchStoreProductsFailure(undefined));

let isAccount = false;
export function openPlans(licences: LicenceEntry[], isInAccount: boolean, now = licences) {
  isAccount = isInAccount;
  plansNow = now;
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
