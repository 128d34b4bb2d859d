import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto';
import { type Clock, DAY, MINUTE, SECOND } from './clock';
import { HttpError } from './http';

/** The claims that the client reads from its session token. */
export interface Claims {
  sub: string;
  /** One television's session, through all its tokens. */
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

/** Signs and checks token pairs. A refresh token works once. */
export class Tokens {
  private readonly spent = new Set<string>();
  private readonly gone = new Set<string>();
  private expiredUntil = 0;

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

  /** The claims of a token, or a 401 that says what is wrong with it. */
  check(token: string | undefined, use: TokenUse = 'session'): Claims {
    return this.claimsOf(token, use);
  }

  /** A new pair for a refresh token; `renewed` brings its claims up to date. */
  refresh(token: string, renewed: (claims: Claims) => Claims = (claims) => claims): TokenPair {
    const { jti, use, iat, exp, ...claims } = this.claimsOf(token, 'refresh');
    const pair = this.issue(renewed(claims));
    this.spent.add(jti);
    return pair;
  }

  /** Every session token handed out so far counts as expired from now on. */
  expireSessions() {
    this.expiredUntil = this.clock.now() / SECOND;
  }

  /** No token of this viewer counts any more. */
  endAllOf(sub: string) {
    this.gone.add(sub);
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
    const given = Buffer.from(signature ?? '');
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) {
      throw new HttpError(401, 'The token is not valid');
    }
    const claims: SignedClaims = JSON.parse(Buffer.from(payload ?? '', 'base64url').toString());
    if (claims.use !== use) throw new HttpError(401, 'The token is not valid');
    if (this.spent.has(claims.jti)) throw new HttpError(401, 'The token was used before');
    if (this.gone.has(claims.sub)) throw new HttpError(401, 'The account no longer exists');
    const now = this.clock.now() / SECOND;
    if (claims.exp <= now || (use === 'session' && claims.iat <= this.expiredUntil)) {
      throw new HttpError(401, 'The token has expired');
    }
    return claims;
  }
}
