import type { MarketingProvider } from '../../../config/realmSettings';
import { tagManager } from '../../platform/tagManager';
import { DeviceTypes, MarketingProviderTypes } from '../realm/vocabulary';
import { AnalyticsProvider, type AnalyticsService } from './AnalyticsProvider';
import { dataLayerService } from './dataLayerService';

/**
 * Returns the analytics services for an entry of the tenant's settings. Supports only the tag manager
 * of the tenant's website, which televisions use as well. Returns none for other entries.
 */
function createServices({ provider, deviceType, settings }: MarketingProvider): AnalyticsService[] {
  if (provider !== MarketingProviderTypes.GOOGLE || deviceType !== DeviceTypes.WEB) return [];
  try {
    if (settings?.gtmId) tagManager.configure(settings.gtmId);
    return [dataLayerService(tagManager.dataLayer)];
  } catch (error) {
    console.warn(`Failed to initialize ${provider}`, error);
    return [];
  }
}

export const initAnalytics = async (providers: MarketingProvider[]) =>
  new AnalyticsProvider({ services: providers.flatMap(createServices) });
