import type { DataLayer } from '../../platform/tagManager';
import type { AnalyticsEvent, AnalyticsService } from './AnalyticsProvider';

const PREFIX = 'velmora_';

type Fields = Record<string, unknown>;

/** Additional fields for events about purchases, in the tag manager's format for e-commerce reports. */
const purchases: { [Event in AnalyticsEvent]?: (data: Fields) => object } = {
  'licences.select': ({ licenceSku, subscriptionType }) => ({
    add: { products: [{ id: licenceSku, category: subscriptionType }] },
  }),
  'payment.success': ({ currency, orderID, name, sku, price }) => ({
    checkout: { currency, products: [{ id: orderID, name, sku, price }] },
  }),
};

/**
 * Creates an analytics service that adds each event to the page's data layer, where the tag manager
 * reads it.
 */
export const dataLayerService = (dataLayer: DataLayer): AnalyticsService => ({
  track(event, data = {}) {
    const ecommerce = purchases[event]?.(data as Fields);
    dataLayer.push({ event: PREFIX + event, ...data, ...(ecommerce && { ecommerce }) });
  },
});
