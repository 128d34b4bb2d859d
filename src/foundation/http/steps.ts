import { claimsOf, type Storage } from '../storage';
import type { TokenManager } from '../tokens';
import { APPLICATION_JSON, HTTPHeaders, isJsonContentType, VELMORA_APP_HEADER } from './vocabulary';

export interface RequestOptions {
  method?: string;
  /** The request body. Strings and form data are sent unchanged, other values as JSON. */
  body?: unknown;
  headers?: Record<string, string>;
  queryParams?: Record<string, QueryValue | readonly QueryValue[] | undefined>;
  /** Whether the session token is sent with the request. */
  useAuth?: boolean;
  /**
   * Whether the service also answers this request without a session. If the session can't be renewed,
   * the request is sent again without a token.
   */
  worksWithoutSession?: boolean;
  /**
   * Id of the user that the request belongs to. If this user isn't signed in any more, the request
   * fails without being sent.
   */
  user?: string;
  /** Time to wait for a response, in milliseconds, if the default is too short. */
  timeout?: number;
  /** Steps that process this request, in place of the HTTP client's default steps. */
  middlewares?: RequestStep[];
  /**
   * Whether the HTTP client's error steps process the errors of this request, true by default. If
   * false, the request fails with the original error.
   */
  useErrorMiddlewares?: boolean;
  /**
   * Whether a web page with an error status counts as a response. By default, the request fails as if
   * there was no response, because the page may be from a hotel's network.
   */
  acceptsErrorPages?: boolean;
  /** Id of the request while it's running. Set by the HTTP client. */
  clientRequestId?: string;
  /**
   * Number of the session that the request belongs to (`$tokens.session`), by default the current one.
   * Pass the number if the request is sent later, so that it fails if another viewer has signed in by
   * then.
   */
  session?: number;
}
type QueryValue = string | number | boolean;

export type Send = (path: string, options: RequestOptions) => Promise<Response>;
export type RequestStep = (next: Send) => Send;

/**
 * Adds the headers that every request needs. The API key and the realm are read for each request,
 * because they may not be stored yet when this step is created.
 */
export const defaultHeadersStep =
  (storage: Storage, appVersion: string): RequestStep =>
  (next) =>
  async (path, options) => {
    const [apiKey, realm] = await Promise.all([storage.get('apiKey'), storage.get('realm')]);
    return next(path, {
      ...options,
      headers: {
        ...options.headers,
        [HTTPHeaders.API_KEY]: apiKey ?? '',
        [HTTPHeaders.REALM]: realm ?? '',
        [HTTPHeaders.APP_VERSION]: appVersion,
        [HTTPHeaders.APP]: VELMORA_APP_HEADER,
      },
    });
  };

export const baseUrlStep =
  (baseUrl: string): RequestStep =>
  (next) =>
  (path, options) =>
    next(/^https?:\/\//.test(path) ? path : baseUrl + path, options);

export const queryStep: RequestStep = (next) => (path, options) => {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(options.queryParams ?? {})) {
    for (const one of [value].flat()) if (one !== undefined) query.append(name, String(one));
  }
  const text = query.toString();
  if (!text) return next(path, options);
  return next(`${path}${path.includes('?') ? '&' : '?'}${text}`, options);
};

const isForm = (body: unknown) => typeof FormData !== 'undefined' && body instanceof FormData;

export const bodyStep: RequestStep = (next) => (path, options) => {
  const { body, headers } = options;
  if (body === undefined || body === null) return next(path, options);
  if (isForm(body)) {
    // Remove the content type: `fetch` sets it together with the boundary of the form data.
    const { [HTTPHeaders.CONTENT_TYPE]: _, ...others } = headers ?? {};
    return next(path, { ...options, headers: others });
  }
  return next(path, {
    ...options,
    body: typeof body === 'string' ? body : JSON.stringify(body),
    headers: { [HTTPHeaders.CONTENT_TYPE]: APPLICATION_JSON, ...headers },
  });
};

export const authorisationStep =
  (
    tokens: Pick<TokenManager, 'getAuthToken'>,
    onSend: (options: RequestOptions) => void,
  ): RequestStep =>
  (next) =>
  async (path, options) => {
    const { useAuth, user, worksWithoutSession, session } = options;
    // Whether the request fails if a new session has begun meanwhile. This isn't necessary for requests
    // that name their user or work without a session.
    const isOfSession = !user && !worksWithoutSession;
    const token = useAuth
      ? await tokens.getAuthToken(isOfSession ? session : undefined)
      : undefined;
    if (user && user !== (token && claimsOf(token).sub)) {
      throw new Error('The request was not sent: its user is no longer signed in');
    }
    const authorised = token
      ? {
          ...options,
          headers: { ...options.headers, [HTTPHeaders.AUTHORIZATION]: `Bearer ${token}` },
        }
      : options;
    onSend(authorised);
    return next(path, authorised);
  };

/**
 * Thrown if a web page arrives instead of the service's response, for example from a hotel's network.
 */
class WebPageError extends Error {
  constructor(readonly status: number) {
    super(`A web page with status ${status} arrived instead of the response`);
  }
}

/**
 * Wraps a function that sends requests, so that it throws a `WebPageError` if the response is a web
 * page. Empty HTML responses are accepted, and error pages if the request allows them.
 */
export const rejectWebPages =
  (driver: Send): Send =>
  async (path, options) => {
    const response = await driver(path, options);
    if (options.acceptsErrorPages && !response.ok) return response;
    const isHtml = /^text\/html/i.test(response.headers.get('content-type') ?? '');
    if (isHtml && (await response.clone().text())) throw new WebPageError(response.status);
    return response;
  };

/**
 * Returns the response body: parsed if it's JSON, otherwise as text. An empty body is an empty string.
 */
export async function parse(response: Response): Promise<unknown> {
  const text = await response.text();
  const isJson = isJsonContentType(response.headers.get('content-type'));
  return isJson && text ? JSON.parse(text) : text;
}
