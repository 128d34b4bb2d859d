import { View } from 'react-native';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { IAPManager } from '../../src/libraries/IAPManager/IAPManager';
import { PurchaseApi } from '../../src/libraries/IAPManager/PurchaseApi';
import { STACK_NAMES } from '../../src/navigation/routes';
import { LicencesRow } from '../../src/screens/Licence/row/LicencesRow';
import { showScreen } from './frame';
import './platform';

// Without a session, the client would request no plans.
Object.assign(IAPManager, { fetchLicences: () => PurchaseApi.getLicences().catch(() => {}) });

const planOf = (id: number, name: string, status?: string) => ({
  licence: {
    id,
    name,
    description: `All of ${name}`,
    microsoftIAPCodes: [`gone-${id}`, `product-${id}`],
    purchaseStrategy: { type: 'SUBSCRIPTION', subscriptionPeriod: 'P1M' } as const,
    amounts: [{ amount: 1000 * id, scale: 2, currency: 'USD', default: true, sku: `sku-${id}` }],
  },
  licenceStatus: { status },
});
const plans = [planOf(1, 'Sport'), planOf(2, 'Cinema'), planOf(3, 'Kids', 'ACTIVE')];

/** Three plans on a set that pays the service itself; the viewer has the last one. */
await showScreen(() => (
  <ScreenContainer screenName={STACK_NAMES.Main}>
    <View style={{ flex: 1, justifyContent: 'center' }}>
      <LicencesRow data={plans} fetchingStore={false} forceFocus shouldUseShortCards />
    </View>
  </ScreenContainer>
));
