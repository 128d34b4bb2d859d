import { randomUUID } from 'node:crypto';
import { HttpError } from '../core/http';
import { demoSecrets } from '../core/secrets';
import type { Claims } from '../core/tokens';
import { memoizePerWorld, type World } from '../core/world';
import { REALM } from '../records/records';
import { firstHouseholds, type Household } from './households';
import { type Choices, chosenIn, firstChoices } from './partitions';
import type { Profile } from './profiles';

export interface Account extends Household {
  /** Mature titles are held back until somebody enters the PIN. */
  isRestricted: boolean;
  parentalPin?: string;
  /** Which PIN the viewer has forgotten. It stays valid until a new one is set on the website. */
  forgottenPin?: 'parentalPin' | 'profilePin';
  /** The profile in use in each session: two televisions of one account watch as two people. */
  watching: Map<string | undefined, Profile>;
  choices: Choices;
}

interface Caller {
  world: World;
  viewer: Claims;
}

export const accountsOf = memoizePerWorld(
  () =>
    new Map<string, Account>(
      Object.values(firstHouseholds()).map((household) => [
        household.id,
        { ...household, isRestricted: false, watching: new Map(), choices: firstChoices() },
      ]),
    ),
);

/** What somebody who tries the demo needs to sign in: the same password opens each account. */
export function demoSignIn({ password } = demoSecrets()) {
  const { robin, nadia, sam, ines } = firstHouseholds();
  return { email: robin.email, password, withPin: nadia, withoutProfiles: sam, withPlan: ines };
}

/** What a session of the account says, and what it may do. */
export function claimsOf(account: Account, sid?: string): Claims {
  const { id, isRestricted, watching, choices } = account;
  const profile = watching.get(sid);
  return {
    sub: id,
    sid,
    aud: REALM,
    ap: { apt: 'ID' },
    ...(profile && { pro: { id: profile.profileId, tp: profile.type === 'CHILD' ? 'c' : 'a' } }),
    ...(isRestricted && { par: true }),
    rpd: { clb: chosenIn(choices) },
  };
}

/** Lets a television in. */
export const newSession = (world: World, account: Account) =>
  world.tokens.issue(claimsOf(account, randomUUID()));

/** The account of the caller; guests have none. */
export function accountOf({ world, viewer }: Caller): Account {
  const account = accountsOf({ world }).get(viewer.sub);
  if (!account) throw new HttpError(403, 'Only somebody with an account may do this');
  return account;
}

/** Sets the PIN that the viewer has reported as forgotten. */
export function replaceForgottenPin(account: Account, pin: string) {
  if (!account.forgottenPin) throw new HttpError(410, 'invalidToken');
  if (!/^\d{4}$/.test(pin)) throw new HttpError(400, 'zidudPinMustBeValid');
  account[account.forgottenPin] = pin;
  account.forgottenPin = undefined;
}

/** With the account, all its sessions end. */
export function deleteAccount({ world }: { world: World }, { id }: Pick<Account, 'id'>) {
  accountsOf({ world }).delete(id);
  world.tokens.revokeAll(id);
}

/** What a session may do follows the account as it is now, not as it was at sign-in. */
export function renewedClaims({ world, viewer }: Caller): Claims {
  const account = accountsOf({ world }).get(viewer.sub);
  return account ? claimsOf(account, viewer.sid) : viewer;
}

/** A session token for a viewer whose rights have just changed. */
export const renewedToken = (call: Caller) =>
  call.world.tokens.issue(renewedClaims(call)).authorisationToken;
