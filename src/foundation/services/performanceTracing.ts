import { browserTracingIntegration } from '@sentry/react';

/**
 * Measures the client's performance. In a separate file, because only builds for browsers load it, and
 * it is as large as all other code for crash reports.
 */
export const performanceTracing = () =>
  browserTracingIntegration({ enableInp: false, enableLongTask: false });
