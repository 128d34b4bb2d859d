import { browserTracingIntegration } from '@sentry/react';

/**
 * Creates the part of Sentry that measures the client's performance. This file is loaded separately,
 * because the part is large and only builds for browsers use it.
 */
export const performanceTracing = () =>
  browserTracingIntegration({ enableInp: false, enableLongTask: false });
