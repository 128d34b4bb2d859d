import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { getClientMacroHttpHeaders } from '../../libraries/ConsentManager/clientMacros';
import { isWebBased } from '../../platform/detection';
import { appVersionInternalPrefixed, CONFIG, resolveBaseUrl } from '../identity';
import { AvailabilityState } from '../realm/vocabulary';
import { $storage } from '../storage';
import { $tokens } from '../tokens';
import { type ErrorStep, Http, isResponse } from './Http';
import { getLanguageHeaderKey } from './language';
import { parse, type RequestStep, type Send } from './steps';
import { HTTPHeaders } from './vocabulary';

const TIMEOUT_MS = 10_000;
/**
 * Timeouts of requests while the client starts, in milliseconds: normally `first`, but `further` if the
 * previous request has timed out.
 */
const START_TIMEOUTS_MS = { first: 8000, further: 1000 };
/**
 * Time after the first request during which the timeouts in `START_TIMEOUTS_MS` apply, in milliseconds.
 */
const START_PERIOD_MS = 15_000;

let firstRequestTime: number | undefined;
/** Whether the most recently ended request has timed out. */
let hasTimedOut = false;

function getTimeout() {
  firstRequestTime ??= performance.now();
  if (performance.now() - firstRequestTime >= START_PERIOD_MS) return TIMEOUT_MS;
  return hasTimedOut ? START_TIMEOUTS_MS.further : START_TIMEOUTS_MS.first;
}

/**
 * Sends a request with a timeout, because some devices would wait for a response forever. If a request
 * times out while the client starts, the next requests wait less, so that the viewer soon sees an
 * error.
 */
const driver: Send = async (path, { timeout = getTimeout(), ...options }) => {
  const signal = AbortSignal.timeout(timeout);
  try {
    return await fetch(path, { ...(options as RequestInit), signal });
  } finally {
    hasTimedOut = signal.aborted;
  }
};

export const languageHeaderMiddleware: RequestStep = (next) => (path, options) => {
  const language = getLanguageHeaderKey();
  if (!language) return next(path, options);
  const headers = { ...options.headers, [HTTPHeaders.ACCEPT_LANGUAGE]: language };
  return next(path, { ...options, headers });
};

/** Matches the paths of requests for a single video or event, such as "/vod/123". */
const VIDEO_PATH = /^\/(?:vod|event)\/\d/;

/**
 * If the realm shows advertisements, adds headers that describe the device and the viewer's consent to
 * requests for a single video or event.
 */
export const clientMacroHeadersMiddleware: RequestStep = (next) => async (path, options) => {
  const hasAds = builtInRealmSettings.adsConfigurationStatus === AvailabilityState.ENABLED;
  if (!hasAds || !VIDEO_PATH.test(path)) return next(path, options);
  const macros = await getClientMacroHttpHeaders(isWebBased);
  return next(path, { ...options, headers: { ...options.headers, ...macros } });
};

export async function getParsedDataFromResponse(response: Response): Promise<unknown> {
  try {
    return await parse(response);
  } catch (error) {
    console.error('Cannot process response body', error);
    return {};
  }
}

/** Converts an error response to an `ApiError`. A request without a response resolves to undefined. */
export const errorMiddleware: ErrorStep = (next) => async (error, path, options, send, read) => {
  if (!isResponse(error)) return undefined;
  const body = await getParsedDataFromResponse(error);
  const fields = typeof body === 'object' ? body : {};
  return next({ ...fields, response: error }, path, options, send, read);
};

function createClient(version: string): Http {
  const http = new Http({
    baseUrl: resolveBaseUrl(version),
    appVersion: appVersionInternalPrefixed,
    storageProvider: $storage,
    tokens: $tokens,
    driver,
  });
  http.applyRequestMiddleware([languageHeaderMiddleware, clientMacroHeadersMiddleware]);
  http.setMiddlewares({ errorMiddlewares: [http.refreshStep, errorMiddleware] });
  return http;
}

export const $http = createClient(CONFIG.apiVersion);
export const $httpv3 = createClient(CONFIG.apiVersion3);

/**
 * Base URL of version 3 of the service's API.
 * @public For paths that only this version has.
 */
export const API_URL_V3 = $http.baseUrl.replace('/v2', '/v3');
/**
 * Base URL of version 4 of the service's API.
 * @public For paths that only this version has.
 */
export const API_URL_V4 = $http.baseUrl.replace('/v2', '/v4');
