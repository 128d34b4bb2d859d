import { jwtDecode } from 'jwt-decode';
import type { Storage, TokenClaims } from '../storage';
import { claimsOf, REFRESH_TOKEN_PATH, StorageKeys } from '../storage';
import { findTokens, type TokenAnswer, TokenManager } from '../tokens';
import { SharedRenewal } from './SharedRenewal';
import {
  authorisationStep,
  baseUrlStep,
  bodyStep,
  defaultHeadersStep,
  parse,
  queryStep,
  type RequestOptions,
  type RequestStep,
  rejectWebPages,
  type Send,
} from './steps';
import { APPLICATION_JSON, HTTPHeaders, METHODS } from './vocabulary';

export interface Result<Data = unknown> {
  response: Response;
  parsedData: Data;
}

/**
 * The error of a request that the service answered with an error status. It also contains the fields of
 * the response body.
 */
export interface ApiError extends Record<string, unknown> {
  response: Response;
  messages?: string[];
}

/** The result of a request, or undefined if there was no response. */
type Outcome = Result | undefined;
type Read = (answer: { response: Response }) => Promise<Result>;
type ResponseStep = (next: Read) => Read;
type ErrorHandler = (
  error: unknown,
  path: string,
  options: RequestOptions,
  send: Send,
  read: Read,
) => Promise<Outcome>;
export type ErrorStep = (next: ErrorHandler) => ErrorHandler;

export interface HttpOptions {
  baseUrl?: string;
  appVersion?: string;
  refreshOptions?: { url?: string; realmStorageKey?: string };
  driver?: Send;
  storageProvider: Storage;
  /**
   * Manages the tokens in `storageProvider`. HTTP clients with the same storage must share this object,
   * because it also knows which session is current.
   */
  tokens?: TokenManager;
  useAuth?: boolean;
  useDefaultRequestMiddleware?: boolean;
  useDefaultResponseMiddleware?: boolean;
  useDefaultErrorMiddleware?: boolean;
}

/**
 * Time to wait for new tokens, in milliseconds. The shorter timeouts at the start of the client don't
 * apply: the service accepts each refresh token only once, so a lost response can end the session.
 */
const REFRESH_TIMEOUT_MS = 10_000;

/**
 * Statuses with which the service rejects a token refresh because the session has ended. After other
 * errors, the session may still be valid.
 */
const REJECTION_STATUSES = [400, 401, 403];
/**
 * Time in milliseconds after which a failed token refresh isn't retried any more, because other
 * requests wait for its result.
 */
const MAX_TIME_BEFORE_RETRY_MS = 3000;

/**
 * Thrown if a token refresh returns the tokens of another account. The session then ends, as if the
 * service had rejected the refresh.
 */
class ForeignTokensError extends Error {
  constructor() {
    super('The response to the token refresh contains tokens of another account');
  }
}

const statusOf = (error: unknown) =>
  isResponse(error) ? error.status : (error as Partial<ApiError> | undefined)?.response?.status;

const platformFetch: Send = (path, options) => fetch(path, options as RequestInit);
const rethrow: ErrorHandler = (error) => Promise.reject(error);
const parseResponse: Read = async ({ response }) => ({
  response,
  parsedData: await parse(response),
});
const passThrough = (async (answer) => answer) as Read;

export const isResponse = (value: unknown): value is Response =>
  typeof value === 'object' && value !== null && 'ok' in value;

const withoutSession = ({ headers, ...options }: RequestOptions): RequestOptions => {
  const { [HTTPHeaders.AUTHORIZATION]: _, ...others } = headers ?? {};
  return { ...options, headers: others, useAuth: false };
};

/** Combines steps into one function, which ends with `end`. The first step of the list runs first. */
const chain = <T>(steps: ((next: T) => T)[], end: T): T =>
  steps.reduceRight((next, step) => step(next), end);

/**
 * The HTTP client for the service's API. Requests, responses and errors pass through steps
 * (middlewares) that can change them.
 */
export class Http {
  private readonly driver: Send;
  private readonly useAuth: boolean;
  private readonly tokens: TokenManager;
  private send: Send;
  private read: Read;
  private handleError: ErrorHandler;
  private readonly renewal: SharedRenewal<Result<TokenAnswer>>;
  /** The options of each running request, as they were sent, by its `clientRequestId`. */
  private readonly optionsHistory = new Map<string, RequestOptions>();
  private calls = 0;

  constructor(private readonly options: HttpOptions) {
    const { driver = platformFetch, useAuth = true } = options;
    this.driver = rejectWebPages(driver);
    this.useAuth = useAuth;
    this.tokens = options.tokens ?? new TokenManager(options.storageProvider);
    this.renewal = new SharedRenewal(this.tokens);
    const requestSteps = options.useDefaultRequestMiddleware === false ? [] : this.requestSteps();
    this.send = chain(requestSteps, this.driver);
    this.read = options.useDefaultResponseMiddleware === false ? passThrough : parseResponse;
    this.handleError =
      options.useDefaultErrorMiddleware === false ? rethrow : this.refreshStep(rethrow);
  }

  get baseUrl(): string {
    return this.options.baseUrl ?? '';
  }

  get = <Data = unknown>(path: string, options?: RequestOptions) =>
    this.request<Data>(path, METHODS.get, options);
  post = <Data = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
    this.request<Data>(path, METHODS.post, { ...options, body });
  put = <Data = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
    this.request<Data>(path, METHODS.put, { ...options, body });
  patch = <Data = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
    this.request<Data>(path, METHODS.patch, { ...options, body });
  delete = <Data = unknown>(path: string, body?: unknown, options?: RequestOptions) =>
    this.request<Data>(path, METHODS.delete, { ...options, body });

  applyRequestMiddleware(steps: RequestStep[]) {
    this.send = chain(steps, this.send);
  }

  applyResponseMiddleware(steps: ResponseStep[]) {
    this.read = chain(steps, this.read);
  }

  applyErrorMiddleware(steps: ErrorStep[]) {
    this.handleError = chain(steps, this.handleError);
  }

  /**
   * Replaces the request steps, the response steps or the error steps, depending on which lists are
   * passed.
   */
  setMiddlewares(lists: {
    requestMiddlewares?: RequestStep[];
    responseMiddlewares?: ResponseStep[];
    errorMiddlewares?: ErrorStep[];
  }) {
    const { requestMiddlewares, responseMiddlewares, errorMiddlewares } = lists;
    if (requestMiddlewares) this.send = chain(requestMiddlewares, this.driver);
    if (responseMiddlewares) this.read = chain(responseMiddlewares, passThrough);
    if (errorMiddlewares) this.handleError = chain(errorMiddlewares, rethrow);
  }

  async fetch<Data = unknown>(
    path: string,
    options: RequestOptions = {},
  ): Promise<Result<Data> | undefined> {
    const send = options.middlewares ? chain(options.middlewares, this.driver) : this.send;
    // Include a number in the id, because several requests with the same path may run at once.
    const clientRequestId = `${++this.calls} ${path}`;
    try {
      let response: Response;
      try {
        const { session = this.tokens.session } = options;
        response = await send(path, { ...options, session, clientRequestId });
        if (!response.ok) throw response;
      } catch (error) {
        if (options.useErrorMiddlewares === false) throw error;
        const sent = this.optionsHistory.get(clientRequestId) ?? options;
        return (await this.handleError(error, path, sent, send, this.read)) as
          | Result<Data>
          | undefined;
      }
      return (await this.read({ response })) as Result<Data>;
    } finally {
      this.optionsHistory.delete(clientRequestId);
    }
  }

  /**
   * Returns new tokens. Simultaneous calls share one request. Pass the `options` of the failed request:
   * if that request was sent with an outdated token, the stored tokens are returned without a refresh.
   */
  async refresh(options?: RequestOptions): Promise<Result<TokenAnswer>> {
    let [authToken, refreshToken]: (string | null | undefined)[] = [];
    // Don't read the tokens during a refresh: the old refresh token would be used a second time, and
    // the service accepts it only once.
    if (!this.renewal.isRunning) {
      refreshToken = await this.options.storageProvider.get(StorageKeys.REFRESH_TOKEN);
      authToken = await this.tokens.getAuthToken(options?.session);
      const usedHeader = options?.headers?.[HTTPHeaders.AUTHORIZATION];
      if (authToken && options && usedHeader !== `Bearer ${authToken}`) {
        const parsedData = {
          authorisationToken: authToken,
          refreshToken: refreshToken ?? undefined,
        };
        return { parsedData } as Result<TokenAnswer>;
      }
    }
    return this.renewal.run(() => this.renewTokens(authToken, refreshToken, options));
  }

  private request<Data>(path: string, method: string, options?: RequestOptions) {
    const useAuth = options?.useAuth ?? this.useAuth;
    return this.fetch<Data>(path, { ...options, useAuth, method });
  }

  private requestSteps(): RequestStep[] {
    return [
      ...this.addressingSteps(),
      queryStep,
      bodyStep,
      authorisationStep(this.tokens, (sent) => {
        if (sent.clientRequestId) this.optionsHistory.set(sent.clientRequestId, sent);
      }),
    ];
  }

  private addressingSteps(): RequestStep[] {
    const { storageProvider, appVersion = '' } = this.options;
    return [defaultHeadersStep(storageProvider, appVersion), baseUrlStep(this.baseUrl)];
  }

  /**
   * Returns new tokens for the session. If a guest's session has ended, returns the tokens of a new
   * one. If a viewer's session has ended, rejects.
   */
  private async renewTokens(
    authToken: string | null | undefined,
    refreshToken: string | null | undefined,
    options?: RequestOptions,
  ): Promise<Result<TokenAnswer>> {
    const { session, claims } = this.tokens;
    try {
      if (!refreshToken)
        throw new Error('There is no refresh token, so the session cannot be renewed');
      const start = performance.now();
      const request = () => this.requestTokens(authToken, refreshToken, options);
      const first = await request().catch((error) => {
        if ((statusOf(error) ?? 0) < 500) throw error;
      });
      // Retry a failed token refresh once. Don't retry if the first attempt took long or the previous
      // refresh failed as well, because other requests wait for the result.
      const mayRetry =
        !this.renewal.hasFailed && performance.now() - start < MAX_TIME_BEFORE_RETRY_MS;
      const answer = first ?? (mayRetry ? await request() : undefined);
      if (!answer) throw new Error('The token refresh got no response');
      const { sub } = claimsOf(answer.parsedData.authorisationToken);
      if (claims?.sub && sub !== claims.sub) throw new ForeignTokensError();
      if (await this.tokens.renew(answer.parsedData, session, refreshToken)) return answer;
      throw new Error('The session has ended during the token refresh');
    } catch (error) {
      const isRejected =
        error instanceof ForeignTokensError || REJECTION_STATUSES.includes(statusOf(error) ?? 0);
      if (refreshToken && !isRejected) throw error;
      const parsedData = await this.tokens.handleRejection(refreshToken);
      if (!parsedData) throw error;
      return { parsedData } as Result<TokenAnswer>;
    }
  }

  private async requestTokens(
    authToken: string | null | undefined,
    refreshToken: string,
    options: RequestOptions = { middlewares: this.addressingSteps() },
  ): Promise<Result<TokenAnswer> | undefined> {
    const url = this.options.refreshOptions?.url ?? this.baseUrl + REFRESH_TOKEN_PATH;
    const answer = await this.fetch(url, {
      ...options,
      timeout: options.timeout ?? REFRESH_TIMEOUT_MS,
      // Don't send the query parameters of the failed request with the token refresh.
      queryParams: undefined,
      acceptsErrorPages: false,
      method: METHODS.post,
      body: JSON.stringify({ refreshToken }),
      headers: {
        ...options.headers,
        [HTTPHeaders.AUTHORIZATION]: `Bearer ${authToken}`,
        [HTTPHeaders.CONTENT_TYPE]: APPLICATION_JSON,
        [HTTPHeaders.REALM]: await this.realmOf(refreshToken, options),
      },
    });
    if (!answer) return undefined;
    const parsedData = findTokens(answer.parsedData);
    if (!parsedData) throw new Error('The response to the token refresh contains no token');
    return { ...answer, parsedData };
  }

  private async realmOf(refreshToken: string, { headers }: RequestOptions) {
    const key = this.options.refreshOptions?.realmStorageKey;
    if (key) return (await this.options.storageProvider.get(key)) ?? '';
    try {
      return [jwtDecode<TokenClaims>(refreshToken).aud].flat()[0] ?? '';
    } catch {
      return headers?.[HTTPHeaders.REALM] ?? '';
    }
  }

  /**
   * Renews the session when a request fails because its token has expired, and sends the request again.
   */
  readonly refreshStep: ErrorStep = (next) => async (error, path, options, send, read) => {
    // Compare the sessions: a request of the previous viewer must not be repeated for the next one.
    const isCurrent = () => options.session === this.tokens.session;
    // Check the status, not the class of the error: a `WebPageError` with status 401 can also mean that
    // the token has expired.
    const isExpired = (error as Partial<Response> | undefined)?.status === 401;
    const needsSession = isExpired && options.useAuth;
    if (!needsSession || path.endsWith(REFRESH_TOKEN_PATH)) {
      return next(error, path, options, send, read);
    }
    const isRenewed = isCurrent() && (await this.refresh(options).then(isCurrent, () => false));
    // If there is no new session, repeat only requests that work without one. All others fail with
    // their original error.
    if (!isRenewed && !options.worksWithoutSession) return next(error, path, options, send, read);
    let response: Response;
    try {
      response = await send(path, isRenewed ? options : withoutSession(options));
      if (!response.ok) throw response;
    } catch (retryError) {
      return next(retryError, path, options, send, read);
    }
    return read({ response });
  };
}
