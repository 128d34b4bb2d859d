import type { PlatformName } from '../../../../config/televisions';
import { PLATFORM } from '../../../foundation/identity';
import { PaymentProviders } from './vocabulary';

const storeProviders: Partial<Record<PlatformName, string>> = {
  androidtv: PaymentProviders.GOOGLE_IAP,
  firetv: PaymentProviders.AMAZON_IAP,
  tvos: PaymentProviders.APPLE_IAP,
  xbox: PaymentProviders.MICROSOFT_IAP,
};

/**
 * The payment provider that charges for purchases in the device's billing store. Undefined if the device
 * has no billing store.
 */
export const storeProvider = storeProviders[PLATFORM];
