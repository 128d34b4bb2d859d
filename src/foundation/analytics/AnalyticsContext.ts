import { createContext } from 'react';
import type { AnalyticsProvider } from './AnalyticsProvider';

/** Where screens report to. Empty until start-up has made it, and for realms that want no reports. */
export const AnalyticsContext = createContext<{ analytics?: AnalyticsProvider }>({});
