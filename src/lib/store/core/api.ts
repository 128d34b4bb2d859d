import type { Result } from '../../../foundation/http/Http';
import type { RequestOptions } from '../../../foundation/http/steps';
import { DependencyManager } from './DependencyManager';
import { withRecentChanges } from './recentChanges';

/** Replaces the API version in a URL: ".../v2" becomes ".../v4". */
export const replaceApiVersion = (url: string, version?: string): string =>
  url && version ? url.replace(/\/v\d/, `/${version}`) : url;

interface Options
  extends Pick<
    RequestOptions,
    'queryParams' | 'useAuth' | 'user' | 'session' | 'timeout' | 'acceptsErrorPages'
  > {
  /** The API version that supports this path, if it isn't the default one. */
  version?: 'v1' | 'v3' | 'v4';
  /** Key under which changes of the response are remembered, if its fields don't identify it. */
  recordKey?: string;
}

/**
 * Returns the HTTP client for the service's API. Throws an error if `DependencyManager.init` hasn't
 * been called yet.
 */
export function httpService() {
  const services = DependencyManager.instance;
  if (!services)
    throw new Error('The HTTP client was used before `DependencyManager.init` was called');
  return services.httpService;
}

const urlOf = (path: string, { version }: Options) =>
  version ? replaceApiVersion(httpService().baseUrl, version) + path : path;

/**
 * Returns the response of a request, or throws an error if there is none: the HTTP client resolves with
 * undefined after a timeout or a network error.
 */
export async function requireResponse<Answer>(
  answer: Promise<Answer | undefined>,
): Promise<Answer> {
  const response = await answer;
  if (!response) throw new Error('The service did not respond');
  return response;
}

/**
 * Sends requests to the service. Each method resolves with a response, or rejects if the request fails
 * or gets no response.
 */
export const api = {
  /** The response contains the recent changes of this device, even if the service sends older data. */
  async get<Data>(
    path: string,
    { version, recordKey: key, ...options }: Options = {},
  ): Promise<Result<Data>> {
    const url = urlOf(path, { version });
    const answer = await requireResponse(httpService().get<Data>(url, options));
    const address = `${url} ${JSON.stringify(options.queryParams)}`;
    return { ...answer, parsedData: withRecentChanges(answer.parsedData, { address, key }) };
  },
  post: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().post<Data>(urlOf(path, { version }), body, options)),
  put: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().put<Data>(urlOf(path, { version }), body, options)),
  delete: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().delete<Data>(urlOf(path, { version }), body, options)),
};

/** Returns only the parsed body of a response: `await dataOf(api.get<Season>('/season/1'))`. */
export const dataOf = async <Data>(answer: Promise<Result<Data>>): Promise<Data> =>
  (await answer).parsedData;
