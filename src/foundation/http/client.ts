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
/** Timeout during the start of the client, until a request has timed out, and afterwards. */
const START_TIMEOUTS_MS = { first: 8000, further: 1000 };
/** Time after the first request that counts as the start of the client. */
const START_PERIOD_MS = 15_000;

let firstRequestTime: number | undefined;
/** Whether the latest request to end has timed out. */
let hasTimedOut = false;

function timeoutNow() {
  firstRequestTime ??= performance.now();
  if (performance.now() - firstRequestTime >= START_PERIOD_MS) return TIMEOUT_MS;
  return hasTimedOut ? START_TIMEOUTS_MS.further : START_TIMEOUTS_MS.first;
}

/**
 * Sends a request with a timeout, since some devices would wait for an answer forever. The requests of the start
 * wait for each other: if the service hangs, only the first of them takes the whole time, so that the viewer
 * soon sees an error in place of the splash.
 */
const driver: Send = async (path, { timeout = timeoutNow(), ...options }) => {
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

/** A title that is about to play. */
const PLAYED = /^\/(?:vod|event)\/\d/;

/** Tells the advertising side about the viewer's set, where the realm shows advertisements. */
export const clientMacroHeadersMiddleware: RequestStep = (next) => async (path, options) => {
  const hasAds = builtInRealmSettings.adsConfigurationStatus === AvailabilityState.ENABLED;
  if (!hasAds || !PLAYED.test(path)) return next(path, options);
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

/** Turns an error answer into an `ApiError`; a request without an answer ends with nothing. */
export const errorMiddleware: ErrorStep = (next) => async (error, path, options, send, read) => {
  if (!isResponse(error)) return undefined;
  const body = await getParsedDataFromResponse(error);
  const fields = typeof body === 'object' ? body : {};
  return next({ ...fields, response: error }, path, options, send, read);
};

function clientOf(version: string): Http {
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

export const $http = clientOf(CONFIG.apiVersion);
export const $httpv3 = clientOf(CONFIG.apiVersion3);

/** @public Stands before a path that only this version answers. */
export const API_URL_V3 = $http.baseUrl.replace('/v2', '/v3');
/** @public Stands before a path that only this version answers. */
export const API_URL_V4 = $http.baseUrl.replace('/v2', '/v4');
