import {
  addBreadcrumb,
  BrowserClient,
  type BrowserOptions,
  breadcrumbsIntegration,
  captureException,
  captureMessage,
  defaultStackParser,
  getCurrentScope,
  makeFetchTransport,
} from '@sentry/react';
import { isWebBased } from '../../platform/detection';

type Options = Pick<BrowserOptions, 'dsn' | 'release' | 'environment' | 'beforeSend'>;

/** Starts Sentry with only the parts that are used here. All of Sentry would be twice as large. */
export async function startReporter(options: Options) {
  const tracing = isWebBased ? [(await import('./performanceTracing')).performanceTracing()] : [];
  const client = new BrowserClient({
    ...options,
    transport: makeFetchTransport,
    stackParser: defaultStackParser,
    // Don't record clicks, key presses and navigation: the client would react to the remote more
    // slowly.
    integrations: [breadcrumbsIntegration({ dom: false, history: false }), ...tracing],
    // Don't add Sentry's tracing headers to the client's requests: the streaming service doesn't expect
    // them.
    tracePropagationTargets: [],
    sendClientReports: false,
    dataCollection: { userInfo: false },
  });
  getCurrentScope().setClient(client);
  client.init();
  return { addBreadcrumb, captureException, captureMessage };
}

export type Reporter = Awaited<ReturnType<typeof startReporter>>;
