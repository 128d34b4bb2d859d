import { createContext, useCallback, useContext } from 'react';
import type { AnalyticsEvent, AnalyticsProvider } from './AnalyticsProvider';

/**
 * Provides the tenant's analytics services. Empty until they are loaded, and for tenants without any.
 */
export const AnalyticsContext = createContext<{ analytics?: AnalyticsProvider }>({});

/** Returns a function that reports an event, if the tenant uses analytics. */
export function useTrack() {
  const { analytics } = useContext(AnalyticsContext);
  return useCallback(
    (event: AnalyticsEvent, data?: object) => analytics?.track(event, data),
    [analytics],
  );
}
