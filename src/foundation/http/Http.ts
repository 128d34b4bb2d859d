import { jwtDecode } from 'jwt-decode';
import type { Storage, TokenClaims } from '../storage';
import { REFRESH_TOKEN_PATH, StorageKeys } from '../storage';
import { type TokenAnswer, TokenKeeper, tokensIn } from '../tokens';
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

/** What a call fails with when the service answers with an error: the fields of its body, too. */
export interface ApiError extends Record<string, unknown> {
  response: Response;
  messages?: string[];
}

/** A call that got no answer at all gives nothing. */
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
  /** Keeps the tokens in that storage; clients that share it share this, too. */
  tokens?: TokenKeeper;
  useAuth?: boolean;
  useDefaultRequestMiddleware?: boolean;
  useDefaultResponseMiddleware?: boolean;
  useDefaultErrorMiddleware?: boolean;
}

/**
 * Time to wait for new tokens, in milliseconds. It is never shortened: the service accepts each refresh token once,
 * so a lost answer ends the session.
 */
const REFRESH_TIMEOUT_MS = 10_000;

/** What a refresh is answered with when the session has ended; any other failure may pass. */
const REFUSALS = [400, 401, 403];
/** Who has waited for a refresh so long is not kept waiting for another one. */
const PATIENCE = 3000;
const statusOf = (error: unknown) =>
  isResponse(error) ? error.status : (error as Partial<ApiError> | undefined)?.response?.status;

const platformFetch: Send = (path, options) => fetch(path, options as RequestInit);
const fail: ErrorHandler = (error) => Promise.reject(error);
const parseAnswer: Read = async ({ response }) => ({ response, parsedData: await parse(response) });
const giveBack = (async (answer) => answer) as Read;

export const isResponse = (value: unknown): value is Response =>
  typeof value === 'object' && value !== null && 'ok' in value;

const withoutSession = ({ headers, ...options }: RequestOptions): RequestOptions => {
  const { [HTTPHeaders.AUTHORIZATION]: _, ...others } = headers ?? {};
  return { ...options, headers: others, useAuth: false };
};

/** Puts steps in front of a chain; the first of the list runs first. */
const chain = <T>(steps: ((next: T) => T)[], end: T): T =>
  steps.reduceRight((next, step) => step(next), end);

/** The client of the service API: every request runs through steps, and so does every failure. */
export class Http {
  private readonly driver: Send;
  private readonly useAuth: boolean;
  private readonly tokens: TokenKeeper;
  private send: Send;
  private read: Read;
  private handleError: ErrorHandler;
  private readonly renewal: SharedRenewal<Result<TokenAnswer>>;
  /** The options as they were sent, by the calls that run. */
  private readonly optionsHistory = new Map<string, RequestOptions>();
  private calls = 0;

  constructor(private readonly options: HttpOptions) {
    const { driver = platformFetch, useAuth = true } = options;
    this.driver = rejectWebPages(driver);
    this.useAuth = useAuth;
    this.tokens = options.tokens ?? new TokenKeeper(options.storageProvider);
    this.renewal = new SharedRenewal(this.tokens);
    const requestSteps = options.useDefaultRequestMiddleware === false ? [] : this.requestSteps();
    this.send = chain(requestSteps, this.driver);
    this.read = options.useDefaultResponseMiddleware === false ? giveBack : parseAnswer;
    this.handleError = options.useDefaultErrorMiddleware === false ? fail : this.refreshStep(fail);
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

  /** Each list that is given replaces its whole chain. */
  setMiddlewares(lists: {
    requestMiddlewares?: RequestStep[];
    responseMiddlewares?: ResponseStep[];
    errorMiddlewares?: ErrorStep[];
  }) {
    const { requestMiddlewares, responseMiddlewares, errorMiddlewares } = lists;
    if (requestMiddlewares) this.send = chain(requestMiddlewares, this.driver);
    if (responseMiddlewares) this.read = chain(responseMiddlewares, giveBack);
    if (errorMiddlewares) this.handleError = chain(errorMiddlewares, fail);
  }

  async fetch<Data = unknown>(
    path: string,
    options: RequestOptions = {},
  ): Promise<Result<Data> | undefined> {
    const send = options.middlewares ? chain(options.middlewares, this.driver) : this.send;
    // Several calls on one path may run at once, each with a body of its own.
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

  /** Gets a new token pair; all who ask while one is on its way wait for the same. */
  async refresh(options?: RequestOptions): Promise<Result<TokenAnswer>> {
    let [authToken, refreshToken]: (string | null | undefined)[] = [];
    // Asked first: a pair that is read while it is being replaced would be used a second time.
    if (!this.renewal.isRunning) {
      refreshToken = await this.options.storageProvider.get(StorageKeys.REFRESH_TOKEN);
      authToken = await this.tokens.authTokenOf(options?.session);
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

  /** New tokens for the session, or those of a guest where it has ended. */
  private async renewTokens(
    authToken: string | null | undefined,
    refreshToken: string | null | undefined,
    options?: RequestOptions,
  ): Promise<Result<TokenAnswer>> {
    const { session } = this.tokens;
    try {
      if (!refreshToken) throw new Error('There is no session to renew');
      const start = performance.now();
      const ask = () => this.requestTokens(authToken, refreshToken, options);
      const first = await ask().catch((error) => {
        if ((statusOf(error) ?? 0) < 500) throw error;
      });
      // Too much depends on it to give up at the first trouble of the service or of the network, but
      // everybody waits for it.
      const mayWait = !this.renewal.isInTrouble && performance.now() - start < PATIENCE;
      const answer = first ?? (mayWait ? await ask() : undefined);
      if (!answer) throw new Error('The token refresh got no answer');
      if (await this.tokens.renew(answer.parsedData, session, refreshToken)) return answer;
      throw new Error('The session has ended meanwhile');
    } catch (error) {
      if (refreshToken && !REFUSALS.includes(statusOf(error) ?? 0)) throw error;
      const parsedData = await this.tokens.refuse(refreshToken);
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
      // The failed request's query is none of this one's business.
      queryParams: undefined,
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
    const parsedData = tokensIn(answer.parsedData);
    if (!parsedData) throw new Error('The answer to the token refresh holds no session');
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

  /** Renews an expired session and sends the request once more. */
  readonly refreshStep: ErrorStep = (next) => async (error, path, options, send, read) => {
    // Who asked for the viewer before must not be answered for the next one.
    const isCurrent = () => options.session === this.tokens.session;
    // A web page with this status may also mean that the token has expired.
    const isExpired = (error as Partial<Response> | undefined)?.status === 401;
    const needsSession = isExpired && options.useAuth;
    if (!needsSession || path.endsWith(REFRESH_TOKEN_PATH)) {
      return next(error, path, options, send, read);
    }
    const isRenewed = isCurrent() && (await this.refresh(options).then(isCurrent, () => false));
    // Without a new session the caller learns of its own failure.
    if (!isRenewed && !options.isForAll) return next(error, path, options, send, read);
    let response: Response;
    try {
      response = await send(path, isRenewed ? options : withoutSession(options));
      if (!response.ok) throw response;
    } catch (repeated) {
      return next(repeated, path, options, send, read);
    }
    return read({ response });
  };
}
