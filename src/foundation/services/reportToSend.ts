import type { Breadcrumb, ErrorEvent, Exception } from '@sentry/react';
import { withoutSecrets } from './withoutSecrets';

const exceptionToSend = ({ type, value, mechanism, stacktrace }: Exception): Exception => ({
  type,
  value: withoutSecrets(value),
  mechanism: mechanism && { type: mechanism.type, handled: mechanism.handled },
  stacktrace: {
    frames: stacktrace?.frames?.map(({ filename, function: name, lineno, colno, in_app }) => ({
      // Remove the query, which may contain secrets. If the code is part of the page itself, `filename`
      // is the URL of the page.
      filename: filename?.replace(/[?#].*/, ''),
      function: name,
      lineno,
      colno,
      in_app,
    })),
  },
});

const breadcrumbToSend = ({ data, message, ...crumb }: Breadcrumb): Breadcrumb => ({
  type: crumb.type,
  category: crumb.category,
  level: crumb.level,
  timestamp: crumb.timestamp,
  message: withoutSecrets(message),
  data: data && {
    method: data.method,
    url: withoutSecrets(data.url),
    status_code: data.status_code,
  },
});

/**
 * Returns a copy of a crash report with only the fields that are listed here. Each version of Sentry
 * collects more data, which may contain tokens or PINs.
 */
export const reportToSend = (event: ErrorEvent): ErrorEvent => ({
  type: undefined,
  event_id: event.event_id,
  timestamp: event.timestamp,
  platform: event.platform,
  level: event.level,
  release: event.release,
  environment: event.environment,
  user: event.user && { id: event.user.id },
  contexts: event.contexts?.os && { os: event.contexts.os },
  message: withoutSecrets(event.message),
  exception: event.exception && { values: event.exception.values?.map(exceptionToSend) },
  breadcrumbs: event.breadcrumbs?.map(breadcrumbToSend),
  extra: withoutSecrets(event.extra),
});
