import { createContext, useCallback, useContext } from 'react';
import type { AnalyticsEvent, AnalyticsProvider } from './AnalyticsProvider';

/**
 * Provides the tenant's analytics services. Empty until they are loaded, and for tenants without any.
 */
export const AnalyticsContext = createContext<{ analytics?: AnalyticsProvider }>({});

/**
 * Returns a function that reports events. The function does nothing if the tenant doesn't use
 * analytics.
 */
export function useTrack() {
  const { analytics } = useContext(AnalyticsContext);
  return useCallback(
    (event: AnalyticsEvent, data?: object) => analytics?.track(event, data),
    [analytics],
  );
}
