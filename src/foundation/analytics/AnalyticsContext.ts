import { createContext, useCallback, useContext } from 'react';
import type { AnalyticsEvent, AnalyticsProvider } from './AnalyticsProvider';

/** Where screens report to. Empty until start-up has made it, and for realms that want no reports. */
export const AnalyticsContext = createContext<{ analytics?: AnalyticsProvider }>({});

/** Reports what the viewer does. */
export function useTrack() {
  const { analytics } = useContext(AnalyticsContext);
  return useCallback(
    (event: AnalyticsEvent, data?: object) => analytics?.track(event, data),
    [analytics],
  );
}
