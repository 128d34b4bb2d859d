import { claimsOf, type Storage } from '../storage';
import type { TokenKeeper } from '../tokens';
import { APPLICATION_JSON, HTTPHeaders, isJsonContentType, VELMORA_APP_HEADER } from './vocabulary';

export interface RequestOptions {
  method?: string;
  /** A record is sent as JSON; a text goes as it is. */
  body?: unknown;
  headers?: Record<string, string>;
  queryParams?: Record<string, QueryValue | readonly QueryValue[] | undefined>;
  /** Whether the session token goes with the request. */
  useAuth?: boolean;
  /** Whether it is answered without a session, too: then it need not fail with the viewer's. */
  isForAll?: boolean;
  /** The only user whose token may go with the request; without it, nothing is sent. */
  user?: string;
  /** Milliseconds to wait for an answer, where the usual time is too short. */
  timeout?: number;
  /** Request steps that replace the client's own for this call. */
  middlewares?: RequestStep[];
  /** False hands a failure to the caller as it is. */
  useErrorMiddlewares?: boolean;
  /** Set by the client: names the call while it runs. */
  clientRequestId?: string;
  /**
   * Number of the session that the request belongs to (`$tokens.session`), by default the current one.
   * Pass the number explicitly when a request waits before it is sent.
   */
  session?: number;
}
type QueryValue = string | number | boolean;

export type Send = (path: string, options: RequestOptions) => Promise<Response>;
export type RequestStep = (next: Send) => Send;

/** The texts are asked for at each request: a sign-in changes them. */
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
    // The set's fetch writes the multipart type itself, with its boundary.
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
    tokens: Pick<TokenKeeper, 'authTokenOf'>,
    onSend: (options: RequestOptions) => void,
  ): RequestStep =>
  (next) =>
  async (path, options) => {
    const { useAuth, user, isForAll, session } = options;
    // Requests for one user or for all may go out with the token of a later session.
    const isOfSession = !user && !isForAll;
    const token = useAuth ? await tokens.authTokenOf(isOfSession ? session : undefined) : undefined;
    if (user && user !== (token && claimsOf(token).sub)) {
      throw new Error('The user of the request has left');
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

/** Thrown when a web page arrives in place of the service's answer, as from the network of a hotel. */
class WebPageError extends Error {
  constructor(readonly status: number) {
    super(`A web page with status ${status} arrived in place of the answer`);
  }
}

/**
 * Makes a driver throw a `WebPageError` for a web page, whatever its status. An empty response is an
 * answer of the service, even when its type is HTML.
 */
export const rejectWebPages =
  (driver: Send): Send =>
  async (path, options) => {
    const response = await driver(path, options);
    const isHtml = /^text\/html/i.test(response.headers.get('content-type') ?? '');
    if (isHtml && (await response.clone().text())) throw new WebPageError(response.status);
    return response;
  };

/** Returns the body by its type: a record for JSON, else text. An empty body is an empty text. */
export async function parse(response: Response): Promise<unknown> {
  const text = await response.text();
  const isJson = isJsonContentType(response.headers.get('content-type'));
  return isJson && text ? JSON.parse(text) : text;
}
