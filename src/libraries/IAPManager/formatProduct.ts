import { getRegularPhase, selectOffer } from '../../lib/store/purchase/storeProducts';
import { isPlatformAndroidtv } from '../../platform/detection';
import type { StoreProduct } from '../../platform/storeBilling';

interface Money {
  formattedPrice?: string;
  priceCurrencyCode?: string;
}

const withPrice = (product: StoreProduct, money: Money = {}): StoreProduct => {
  const { formattedPrice = '', priceCurrencyCode = '' } = money;
  const price = formattedPrice.replaceAll(/[^\d.]/g, '');
  return { ...product, localizedPrice: formattedPrice, price, currency: priceCurrencyCode };
};

/**
 * Copies the price of a subscription from its offer to the product. Only Google's store has the price
 * in the offer.
 */
export const formatSubscription = (product: StoreProduct): StoreProduct =>
  isPlatformAndroidtv ? withPrice(product, getRegularPhase(selectOffer(product))) : product;

export const formatProduct = (product: StoreProduct): StoreProduct =>
  isPlatformAndroidtv ? withPrice(product, product.oneTimePurchaseOfferDetails) : product;
