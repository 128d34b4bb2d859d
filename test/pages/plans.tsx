import { NavigationContainer } from '@react-navigation/native';
import { AppRegistry } from 'react-native';
import labels from '../../config/labels';
import { createStackNavigator } from '../../src/app/navigator/StackNavigator';
import { Button } from '../../src/components/Button';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import type { LicenceEntry } from '../../src/lib/store/licence/model';
import { PurchaseActions } from '../../src/lib/store/purchase/actions';
import { createAppStore } from '../../src/lib/store/store';
import { useStore } from '../../src/lib/store/useStore';
import { IAPManager } from '../../src/libraries/IAPManager/IAPManager';
import { $translation } from '../../src/localisation/service';
import { goBack, navigate, navigatorRef } from '../../src/navigation/navigator';
import { STACK_NAMES } from '../../src/navigation/routes';
import { showRoot } from '../../src/platform/root';
import { LicencesRow } from '../../src/screens/Licence/LicencesRow';
import { $authentication } from '../../src/session/authentication';
import { Overlay } from '../../src/views/Overlay/Overlay';
import { OverlayContextWrapper } from '../../src/views/Overlay/OverlayContext';

export { showNotice } from '../../src/alerts/showNotice';
export { goBack };

/** Plans over a first page. Tests say which there are, and answer for whoever sells them. */
const store = createAppStore();

/** What was asked for, with the plans and what they replace. */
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
$authentication.loadAnew = async () => void asked.push('titles');

export const sell = (licences: LicenceEntry[]) =>
  store.dispatch(PurchaseActions.fetchLicencesSuccess(licences));
export const loadPrices = () => store.dispatch(PurchaseActions.fetchStoreProductsRequest());
export const showPrices = (licences: LicenceEntry[]) =>
  store.dispatch(PurchaseActions.fetchStoreProductsSuccess({ licences, products: [] }));

const Home = () => (
  <ScreenContainer screenName="Main">
    <Button focusKey="HOME" text="Home" />
  </ScreenContainer>
);

function Plans({ route }: { route: { params?: { isAccount?: boolean } } }) {
  const { licences, isFetchingStoreProducts } = useStore(({ purchase }) => purchase);
  return (
    <ScreenContainer screenName="LicenceSelection">
      <LicencesRow
        data={licences}
        fetchingStore={isFetchingStoreProducts}
        forceFocus
        shouldUseShortCards={!route.params?.isAccount}
      />
    </ScreenContainer>
  );
}

export const openPlans = (isAccount = false) =>
  navigate(STACK_NAMES.LicenceSelection, { isAccount });

const Stack = createStackNavigator();
await $translation.update(labels);
AppRegistry.registerComponent('App', () => () => (
  <OverlayContextWrapper>
    <NavigationContainer ref={navigatorRef}>
      <Stack.Navigator>
        <Stack.Screen name={STACK_NAMES.Main} component={Home} />
        <Stack.Screen name={STACK_NAMES.LicenceSelection} component={Plans} />
      </Stack.Navigator>
    </NavigationContainer>
    <Overlay />
  </OverlayContextWrapper>
));
showRoot('App');
