import { createHash, timingSafeEqual } from 'node:crypto';
import { MINUTE } from '../core/clock';
import { HttpError } from '../core/http';
import { memoizePerWorld, type World } from '../core/world';
import { type Account, accountsOf } from './accounts';

const MOST_TRIES = 5;

/** When a wrong password was given for an e-mail address. */
const wrongTriesOf = memoizePerWorld(() => new Map<string, number[]>());

const digest = (text: string) => createHash('sha256').update(text).digest();
const isSame = (one: string, other: string) => timingSafeEqual(digest(one), digest(other));

/**
 * The account of an e-mail address, if the password is right. Clients look the message of a refusal
 * up among their labels. It is never a 401: that makes them renew their session and try again.
 */
export function accountWith(world: World, email: string, password: string): Account {
  const address = email.trim().toLowerCase();
  const now = world.clock.now();
  const tries = wrongTriesOf({ world });
  const recent = (tries.get(address) ?? []).filter((at) => at > now - MINUTE);
  if (recent.length >= MOST_TRIES) throw new HttpError(429, 'pleaseTryAgainVideoError');

  const isPassword = isSame(password, world.secrets.password);
  const account = [...accountsOf({ world }).values()].find((one) => one.email === address);
  if (!account || !isPassword) {
    tries.set(address, [...recent, now]);
    throw new HttpError(403, 'failedAuthentication');
  }
  tries.delete(address);
  return account;
}
