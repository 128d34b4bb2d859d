import type { Result } from '../../../foundation/http/Http';
import type { RequestOptions } from '../../../foundation/http/steps';
import { DependencyManager } from './DependencyManager';

/** Puts another version in the place of the one in an address: ".../v2" becomes ".../v4". */
export const replaceApiVersion = (url: string, version?: string): string =>
  url && version ? url.replace(/\/v\d/, `/${version}`) : url;

interface Options
  extends Pick<RequestOptions, 'queryParams' | 'useAuth' | 'user' | 'session' | 'timeout'> {
  /** The version that answers this path, where it is not the client's own. */
  version?: 'v1' | 'v3' | 'v4';
}

/** The HTTP client that start-up handed over. */
export function httpService() {
  const services = DependencyManager.instance;
  if (!services) throw new Error('The platform was asked before the client had its services');
  return services.httpService;
}

const addressOf = (path: string, { version }: Options) =>
  version ? replaceApiVersion(httpService().baseUrl, version) + path : path;

/** A request that timed out gives nothing, which no caller may take for success. */
export async function requireResponse<Answer>(
  answer: Promise<Answer | undefined>,
): Promise<Answer> {
  const given = await answer;
  if (!given) throw new Error('The platform did not answer');
  return given;
}

/** The service as the state library asks it: each call gives an answer or fails. */
export const api = {
  get: <Data>(path: string, { version, ...options }: Options = {}) =>
    requireResponse(httpService().get<Data>(addressOf(path, { version }), options)),
  post: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().post<Data>(addressOf(path, { version }), body, options)),
  put: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().put<Data>(addressOf(path, { version }), body, options)),
  delete: <Data>(path: string, body?: unknown, { version, ...options }: Options = {}) =>
    requireResponse(httpService().delete<Data>(addressOf(path, { version }), body, options)),
};

/** `dataOf(api.get<Season>('/season/1'))`: the body alone. */
export const dataOf = async <Data>(answer: Promise<Result<Data>>): Promise<Data> =>
  (await answer).parsedData;
