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

/** The service's own client, put together from the parts in use: all of them weigh twice as much. */
export async function startReporter(options: Options) {
  const tracing = isWebBased ? [(await import('./performanceTracing')).performanceTracing()] : [];
  const client = new BrowserClient({
    ...options,
    transport: makeFetchTransport,
    stackParser: defaultStackParser,
    // Following every element and key press would slow the remote down.
    integrations: [breadcrumbsIntegration({ dom: false, history: false }), ...tracing],
    // Requests go out as the streaming service expects them, without marks of this one.
    tracePropagationTargets: [],
    sendClientReports: false,
    dataCollection: { userInfo: false },
  });
  getCurrentScope().setClient(client);
  client.init();
  return { addBreadcrumb, captureException, captureMessage };
}

export type Reporter = Awaited<ReturnType<typeof startReporter>>;
