import { View } from 'react-native';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { IAPManager } from '../../src/libraries/IAPManager/IAPManager';
import { PurchaseApi } from '../../src/libraries/IAPManager/PurchaseApi';
import { STACK_NAMES } from '../../src/navigation/routes';
import { LicencesRow } from '../../src/screens/Licence/row/LicencesRow';
import { showScreen } from './frame';
import './service';

// Request the plans directly, because the client requests none without a session.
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

// Show three plans. The viewer has the last one.
await showScreen(() => (
  <ScreenContainer screenName={STACK_NAMES.Main}>
    <View style={{ flex: 1, justifyContent: 'center' }}>
      <LicencesRow data={plans} fetchingStore={false} forceFocus shouldUseShortCards />
    </View>
  </ScreenContainer>
));
