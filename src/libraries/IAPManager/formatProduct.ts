import { lastingPhaseOf, offerShown } from '../../lib/store/purchase/storeProducts';
import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreProduct } from '../../platform/storeBilling';

interface Money {
  formattedPrice?: string;
  priceCurrencyCode?: string;
}

const priced = (product: StoreProduct, money: Money = {}): StoreProduct => {
  const { formattedPrice = '', priceCurrencyCode = '' } = money;
  const price = formattedPrice.replaceAll(/[^\d.]/g, '');
  return { ...product, localizedPrice: formattedPrice, price, currency: priceCurrencyCode };
};

/** Google's store alone says its prices within its offers. */
export const formatSubscription = (product: StoreProduct): StoreProduct =>
  isPlatformAndroidtv ? priced(product, lastingPhaseOf(offerShown(product))) : product;

export const formatProduct = (product: StoreProduct): StoreProduct =>
  isPlatformAndroidtv ? priced(product, product.oneTimePurchaseOfferDetails) : product;
