import { $storage, claimsOf, type Storage, StorageKeys, type TokenClaims } from './storage';

export interface TokenAnswer {
  authorisationToken: string;
  refreshToken?: string;
}

/** The tokens in an answer. There are none in the page with which a hotel's network answers. */
export function tokensIn(answer: unknown): TokenAnswer | undefined {
  const { authorisationToken, refreshToken } = (answer ?? {}) as Partial<TokenAnswer>;
  return authorisationToken ? { authorisationToken, refreshToken } : undefined;
}

/**
 * Asked where a session is needed: the service has refused the one with these claims, or there is
 * none. Gives the tokens with which the client goes on, if any.
 */
export type Door = (refused: TokenClaims | undefined) => Promise<TokenAnswer | undefined>;

/** The tokens of the session. They are written here alone, so that nobody brings an ended one back. */
export class TokenKeeper {
  /** What the session's token says; nothing without a session. */
  claims: TokenClaims | undefined;
  /**
   * Counts the viewers' sessions of this run: what one asked for is not answered for the next. A
   * guest who comes after a guest is the same.
   */
  session = 0;
  door: Door | undefined;
  /**
   * Told of each renewed session, whose token may give other rights, and whether it is still that of
   * the viewer who was watching.
   */
  onRenewal: ((isSameViewer: boolean) => void) | undefined;
  private last: Promise<unknown> = Promise.resolve();

  constructor(private readonly storage: Storage) {}

  /** Takes up the session that the set has kept. */
  readonly read = () =>
    this.inTurn(async () => {
      this.hold(await this.storage.get(StorageKeys.AUTH_TOKEN));
    });

  /**
   * Returns the newest auth token, if there is one. Given the number of a session that has ended, it
   * throws an error instead, because the token belongs to the next viewer.
   */
  async authTokenOf(session?: number): Promise<string | null | undefined> {
    // A new session gets its number before its tokens are stored.
    await this.last;
    const token = await this.storage.get(StorageKeys.AUTH_TOKEN);
    if (session !== undefined && session !== this.session) throw new Error('The session has ended');
    return token;
  }

  /** Another session begins. Without a new refresh token, the one of the account goes on. */
  readonly begin = (tokens: TokenAnswer) =>
    this.inTurn(() => {
      this.session += 1;
      return this.write(tokens);
    });

  /**
   * The session with this number goes on with new tokens, in place of the refresh token that was
   * used for them. False when it has ended: before, or because they are another viewer's.
   */
  readonly renew = (tokens: TokenAnswer, session = this.session, used?: string) =>
    this.inTurn(async () => {
      if (session === this.session) {
        const isSame = this.isOfViewer(tokens);
        if (!isSame) this.session += 1;
        await this.write(tokens);
        this.onRenewal?.(isSame);
        return isSame;
      }
      // Another profile of the same account still needs to renew its session.
      if (
        used &&
        tokens.refreshToken &&
        (await this.storage.get(StorageKeys.REFRESH_TOKEN)) === used
      )
        await this.keep(StorageKeys.REFRESH_TOKEN, tokens.refreshToken);
      return false;
    });

  readonly end = () =>
    this.inTurn(() => {
      this.session += 1;
      return this.remove();
    });

  /** The service takes this refresh token no more. A pair that came later is left alone. */
  async refuse(refreshToken: string | null | undefined) {
    const { claims } = this;
    const isHeld = await this.inTurn(async () => {
      const held = await this.storage.get(StorageKeys.REFRESH_TOKEN);
      if (held !== refreshToken) return false;
      if (claims && !claims.gue) this.session += 1;
      await this.remove();
      return true;
    });
    return isHeld ? this.door?.(claims) : undefined;
  }

  /**
   * The service renews a session as the profile that was chosen last, also where the client never
   * got the answer to that choice.
   */
  private isOfViewer({ authorisationToken }: TokenAnswer) {
    const watching = this.claims?.pro;
    const renewed = claimsOf(authorisationToken).pro;
    // Without a profile the session has the rights of an adult.
    return !watching || (renewed ? renewed.id === watching.id : watching.tp === 'a');
  }

  private async write({ authorisationToken, refreshToken }: TokenAnswer) {
    if (refreshToken) await this.keep(StorageKeys.REFRESH_TOKEN, refreshToken);
    await this.keep(StorageKeys.AUTH_TOKEN, authorisationToken);
    this.hold(authorisationToken);
  }

  private keep(key: string, token: string) {
    return this.storage.set(key, token).catch((error) => {
      console.warn('The session holds for this run alone', error);
    });
  }

  private async remove() {
    this.hold(undefined);
    await this.storage.remove(StorageKeys.AUTH_TOKEN);
    await this.storage.remove(StorageKeys.REFRESH_TOKEN);
  }

  private hold(authToken: string | null | undefined) {
    this.claims = authToken ? claimsOf(authToken) : undefined;
  }

  /** One change after another: each finds whole what the one before has left. */
  private inTurn<Result>(change: () => Promise<Result>): Promise<Result> {
    const result = this.last.then(change);
    this.last = result.catch(() => {});
    return result;
  }
}

export const $tokens = new TokenKeeper($storage);
