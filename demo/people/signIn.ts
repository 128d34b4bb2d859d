import { createHash, timingSafeEqual } from 'node:crypto';
import { MINUTE } from '../core/clock';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { type Account, accountsOf } from './accounts';

const MAX_ATTEMPTS = 5;

/** Times of the failed attempts to sign in, by email address. */
const failedAttemptsOf = memoizePerWorld(() => new Map<string, number[]>());

const digest = (text: string) => createHash('sha256').update(text).digest();
const isEqual = (one: string, other: string) => timingSafeEqual(digest(one), digest(other));

/**
 * Returns the account with an email address if the password is correct. The error messages are label
 * keys, which clients translate. No error has the status 401, because clients would refresh their
 * session and send the request again.
 */
export function authenticate(world: World, email: string, password: string): Account {
  const address = email.trim().toLowerCase();
  const now = world.clock.now();
  const attempts = failedAttemptsOf({ world });
  const recent = (attempts.get(address) ?? []).filter((at) => at > now - MINUTE);
  if (recent.length >= MAX_ATTEMPTS) throw new HttpError(429, 'pleaseTryAgainVideoError');

  const isPassword = isEqual(password, world.secrets.password);
  const account = [...accountsOf({ world }).values()].find((one) => one.email === address);
  if (!account || !isPassword) {
    attempts.set(address, [...recent, now]);
    throw new HttpError(403, 'failedAuthentication');
  }
  attempts.delete(address);
  return account;
}
