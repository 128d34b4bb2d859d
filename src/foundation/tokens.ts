import {
  $storage,
  claimsOf,
  type Storage,
  StorageKeys,
  storeIdentity,
  type TokenClaims,
} from './storage';

export interface TokenAnswer {
  authorisationToken: string;
  refreshToken?: string;
}

/**
 * Returns the tokens in a response, or undefined if it contains none. For example, the network of a
 * hotel may answer with its own sign-in page.
 */
export function findTokens(answer: unknown): TokenAnswer | undefined {
  const { authorisationToken, refreshToken } = (answer ?? {}) as Partial<TokenAnswer>;
  return authorisationToken ? { authorisationToken, refreshToken } : undefined;
}

/**
 * Called when the session is missing or was rejected by the service. Receives the claims of the
 * rejected session, if there was one. Returns the tokens of a new session, or undefined if there is
 * none.
 */
export type SessionRecovery = (
  rejected: TokenClaims | undefined,
) => Promise<TokenAnswer | undefined>;

/**
 * Manages the tokens of the session. Store tokens only with this class: it discards auth tokens that
 * arrive after their session has ended.
 */
export class TokenManager {
  /** The claims of the session's auth token, or undefined if there is no session. */
  claims: TokenClaims | undefined;
  /**
   * Number of the viewer's session. It increases with each sign-in, sign-out and change of profile, so
   * that a response to one viewer's request isn't used for the next viewer. It stays the same when a
   * guest gets a new session.
   */
  session = 0;
  recoverSession: SessionRecovery | undefined;
  /**
   * Called after the session was renewed, because the new token may give other rights. `isSameViewer`
   * is false if the service has renewed the session for another profile.
   */
  onRenewal: ((isSameViewer: boolean) => void) | undefined;
  /**
   * The latest check-in of a guest, who needs a session although there is no account. Resolves when the
   * check-in has succeeded or failed.
   */
  guestCheckIn: Promise<unknown> = Promise.resolve();
  private lastChange: Promise<unknown> = Promise.resolve();

  constructor(private readonly storage: Storage) {}

  /** Reads the session that is stored on the device. */
  readonly read = () =>
    this.enqueue(async () => {
      this.setClaims(await this.storage.get(StorageKeys.AUTH_TOKEN));
    });

  /**
   * Returns the latest auth token, if there is one. If `session` is the number of a session that has
   * ended, throws an error instead, because the token belongs to the next viewer. Without `session`,
   * doesn't wait until a guest has been checked in.
   */
  async getAuthToken(session?: number): Promise<string | null | undefined> {
    // Wait until pending changes are stored. Otherwise, this method might return the previous session's
    // token for a new session.
    await this.lastChange;
    if (session !== undefined && !this.claims) await this.guestCheckIn;
    const token = await this.storage.get(StorageKeys.AUTH_TOKEN);
    if (session !== undefined && session !== this.session) throw new Error('The session has ended');
    return token;
  }

  /**
   * Starts another session, for example after a change of profile. If the service has sent no new
   * refresh token, the stored one is kept.
   */
  readonly begin = (tokens: TokenAnswer) =>
    this.enqueue(() => {
      this.session += 1;
      return this.storeTokens(tokens);
    });

  /**
   * Stores the new tokens of a session that was renewed. `used` is the refresh token that was sent to
   * renew the session. Returns false if the session has ended meanwhile, or if the new tokens belong to
   * another profile.
   */
  readonly renew = (tokens: TokenAnswer, session = this.session, used?: string) =>
    this.enqueue(async () => {
      if (session === this.session) {
        const isSame = this.belongsToViewer(tokens);
        const isGuest = !this.claims || this.claims.gue;
        if (!isSame) this.session += 1;
        await this.storeTokens(tokens);
        // If the token of a guest can't be read, keep the session a guest's. Otherwise it would count as
        // that of a viewer who has signed in.
        if (isGuest && Object.keys(this.claims ?? {}).length === 0) this.claims = { gue: true };
        this.onRenewal?.(isSame);
        return isSame;
      }
      // A new session, for example after a change of profile, may still have the refresh token `used`.
      // Store its replacement, because the service accepts each refresh token only once.
      if (
        used &&
        tokens.refreshToken &&
        (await this.storage.get(StorageKeys.REFRESH_TOKEN)) === used
      )
        await this.storeToken(StorageKeys.REFRESH_TOKEN, tokens.refreshToken);
      return false;
    });

  readonly end = () =>
    this.enqueue(() => {
      this.session += 1;
      return this.removeTokens();
    });

  /**
   * Called when a refresh token is missing or was rejected by the service. Removes the session's tokens
   * and calls `recoverSession`, which may return the tokens of a new session. Does nothing if other
   * tokens have been stored meanwhile.
   */
  async handleRejection(refreshToken: string | null | undefined) {
    const { claims } = this;
    const isStored = await this.enqueue(async () => {
      const stored = await this.storage.get(StorageKeys.REFRESH_TOKEN);
      if (stored !== refreshToken) return false;
      if (claims && !claims.gue) this.session += 1;
      await this.removeTokens();
      return true;
    });
    return isStored ? this.recoverSession?.(claims) : undefined;
  }

  /**
   * Whether these tokens belong to the current profile. They belong to another profile if the client
   * has requested a change of profile but never received the response.
   */
  private belongsToViewer({ authorisationToken }: TokenAnswer) {
    const watching = this.claims?.pro;
    const renewed = claimsOf(authorisationToken).pro;
    // New tokens without a profile have the rights of an adult. Accept them only if the current profile
    // is an adult's.
    return !watching || (renewed ? renewed.id === watching.id : watching.tp === 'a');
  }

  private async storeTokens({ authorisationToken, refreshToken }: TokenAnswer) {
    if (refreshToken) await this.storeToken(StorageKeys.REFRESH_TOKEN, refreshToken);
    await this.storeToken(StorageKeys.AUTH_TOKEN, authorisationToken);
    this.setClaims(authorisationToken);
  }

  private storeToken(key: string, token: string) {
    return storeIdentity(this.storage, key, token).catch((error) => {
      console.warn('The session could not be stored and ends when the client is closed', error);
    });
  }

  private async removeTokens() {
    this.setClaims(undefined);
    await this.storage.remove(StorageKeys.AUTH_TOKEN);
    await this.storage.remove(StorageKeys.REFRESH_TOKEN);
  }

  private setClaims(authToken: string | null | undefined) {
    this.claims = authToken ? claimsOf(authToken) : undefined;
  }

  /**
   * Runs changes of the tokens one after another, so that each change sees the complete result of the
   * previous one.
   */
  private enqueue<Result>(change: () => Promise<Result>): Promise<Result> {
    const result = this.lastChange.then(change);
    this.lastChange = result.catch(() => {});
    return result;
  }
}

export const $tokens = new TokenManager($storage);
