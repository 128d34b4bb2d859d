import { browserTracingIntegration } from '@sentry/react';

/** In a file of its own: it weighs as much as all else of crash reports, and few builds want it. */
export const performanceTracing = () =>
  browserTracingIntegration({ enableInp: false, enableLongTask: false });
