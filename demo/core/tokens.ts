import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto';
import { type Clock, DAY, MINUTE, SECOND } from './clock';
import { HttpError } from './http';

/**
 * The content of a session token. The client reads these fields, so their names are part of the API.
 */
export interface Claims {
  sub: string;
  /** Identifies the device's session. It stays the same when the tokens are refreshed. */
  sid?: string;
  aud: string;
  gue?: true;
  pro?: { id: string; tp: 'a' | 'c' };
  par?: true;
  ip?: string;
  loc?: string;
  ap?: { apt: string };
  rpd?: { clb: string[] };
}

export interface TokenPair {
  authorisationToken: string;
  refreshToken: string;
}

type TokenUse = 'session' | 'refresh';
interface SignedClaims extends Claims {
  jti: string;
  use: TokenUse;
  iat: number;
  exp: number;
}

const LIFETIME_MS: Record<TokenUse, number> = { session: 10 * MINUTE, refresh: 90 * DAY };

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** Creates and verifies session tokens and refresh tokens. Each refresh token can be used once. */
export class Tokens {
  private readonly usedTokenIds = new Set<string>();
  private readonly revoked = new Set<string>();
  private sessionsExpiredUntil = 0;

  constructor(
    private readonly secret: string,
    private readonly clock: Clock,
  ) {}

  issue(claims: Claims): TokenPair {
    return {
      authorisationToken: this.sign(claims, 'session'),
      refreshToken: this.sign(claims, 'refresh'),
    };
  }

  /** Returns the claims of a valid token. Throws a 401 with the reason if the token isn't valid. */
  verify(token: string | undefined, use: TokenUse = 'session'): Claims {
    return this.claimsOf(token, use);
  }

  /**
   * Returns new tokens for a refresh token. `updateClaims` can change the claims, for example if the
   * viewer has selected another profile.
   */
  refresh(token: string, updateClaims: (claims: Claims) => Claims = (claims) => claims): TokenPair {
    const { jti, use, iat, exp, ...claims } = this.claimsOf(token, 'refresh');
    const pair = this.issue(updateClaims(claims));
    this.usedTokenIds.add(jti);
    return pair;
  }

  /** Makes all existing session tokens expire. Refresh tokens stay valid. */
  expireSessions() {
    this.sessionsExpiredUntil = this.clock.now() / SECOND;
  }

  /** Makes all tokens of an account invalid. */
  revokeAll(sub: string) {
    this.revoked.add(sub);
  }

  private sign(claims: Claims, use: TokenUse): string {
    const iat = this.clock.now() / SECOND;
    const signedClaims: SignedClaims = {
      ...claims,
      jti: randomUUID(),
      use,
      iat,
      exp: iat + LIFETIME_MS[use] / SECOND,
    };
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(signedClaims)}`;
    return `${content}.${this.signatureOf(content)}`;
  }

  private signatureOf(content: string): string {
    return createHmac('sha256', this.secret).update(content).digest('base64url');
  }

  private claimsOf(token: string | undefined, use: TokenUse): SignedClaims {
    if (!token) throw new HttpError(401, 'A session token is missing');
    const [header, payload, signature] = token.split('.');
    const expected = Buffer.from(this.signatureOf(`${header}.${payload}`));
    const actual = Buffer.from(signature ?? '');
    if (actual.length !== expected.length || !timingSafeEqual(actual, expected)) {
      throw new HttpError(401, 'The token is not valid');
    }
    const claims: SignedClaims = JSON.parse(Buffer.from(payload ?? '', 'base64url').toString());
    if (claims.use !== use) throw new HttpError(401, 'The token is not valid');
    if (this.usedTokenIds.has(claims.jti)) throw new HttpError(401, 'The token was used before');
    if (this.revoked.has(claims.sub)) throw new HttpError(401, 'The account no longer exists');
    const now = this.clock.now() / SECOND;
    if (claims.exp <= now || (use === 'session' && claims.iat <= this.sessionsExpiredUntil)) {
      throw new HttpError(401, 'The token has expired');
    }
    return claims;
  }
}
