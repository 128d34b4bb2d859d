import { randomUUID } from 'node:crypto';
import { HttpError } from '../core/http';
import { demoSecrets } from '../core/secrets';
import type { Claims } from '../core/tokens';
import { memoizePerWorld, type World } from '../core/world';
import { REALM } from '../records/records';
import { createHouseholds, type Household } from './households';
import { type Choices, chosenIdsIn, createChoices } from './partitions';
import type { Profile } from './profiles';

export interface Account extends Household {
  /** Whether parental control hides mature titles. Viewers need the parental PIN to turn it off. */
  isRestricted: boolean;
  parentalPin?: string;
  /** Which PIN the viewer has forgotten. It stays valid until a new one is set on the website. */
  forgottenPin?: 'parentalPin' | 'profilePin';
  /**
   * The selected profile of each session, by the session's id. Two televisions of one account can use
   * different profiles.
   */
  profileBySession: Map<string | undefined, Profile>;
  choices: Choices;
}

interface Caller {
  world: World;
  viewer: Claims;
}

export const accountsOf = memoizePerWorld(
  () =>
    new Map<string, Account>(
      Object.values(createHouseholds()).map((household) => [
        household.id,
        {
          ...household,
          isRestricted: false,
          profileBySession: new Map(),
          choices: createChoices(),
        },
      ]),
    ),
);

/**
 * Returns the email address of the main demo account, the password of all demo accounts, and the other
 * accounts, such as one with a plan.
 */
export function demoSignIn({ password } = demoSecrets()) {
  const { robin, nadia, sam, ines } = createHouseholds();
  return { email: robin.email, password, withPin: nadia, withoutProfiles: sam, withPlan: ines };
}

/**
 * Returns the claims for a session token. `sid` identifies the device's session, which determines the
 * selected profile.
 */
export function claimsOf(account: Account, sid?: string): Claims {
  const { id, isRestricted, profileBySession, choices } = account;
  const profile = profileBySession.get(sid);
  return {
    sub: id,
    sid,
    aud: REALM,
    ap: { apt: 'ID' },
    ...(profile && { pro: { id: profile.profileId, tp: profile.type === 'CHILD' ? 'c' : 'a' } }),
    ...(isRestricted && { par: true }),
    rpd: { clb: chosenIdsIn(choices) },
  };
}

/** Returns the tokens of a new session, for a device on which a viewer signs in. */
export const createSession = (world: World, account: Account) =>
  world.tokens.issue(claimsOf(account, randomUUID()));

/** Returns the viewer's account. Throws a 403 for guests, who have none. */
export function accountOf({ world, viewer }: Caller): Account {
  const account = accountsOf({ world }).get(viewer.sub);
  if (!account) throw new HttpError(403, 'Guests cannot do this: sign in with an account');
  return account;
}

/** Sets the PIN that the viewer has reported as forgotten. */
export function replaceForgottenPin(account: Account, pin: string) {
  if (!account.forgottenPin) throw new HttpError(410, 'invalidToken');
  if (!/^\d{4}$/.test(pin)) throw new HttpError(400, 'zidudPinMustBeValid');
  account[account.forgottenPin] = pin;
  account.forgottenPin = undefined;
}

/** Deletes an account and signs out all its devices. */
export function deleteAccount({ world }: { world: World }, { id }: Pick<Account, 'id'>) {
  accountsOf({ world }).delete(id);
  world.tokens.revokeAll(id);
}

/**
 * Returns the claims of a session with the current state of the account. The selected profile, the
 * choices and parental control can have changed since the viewer signed in.
 */
export function currentClaimsOf({ world, viewer }: Caller): Claims {
  const account = accountsOf({ world }).get(viewer.sub);
  return account ? claimsOf(account, viewer.sid) : viewer;
}

/** Returns a new session token after a change of the account, for example of its parental control. */
export const createSessionToken = (call: Caller) =>
  call.world.tokens.issue(currentClaimsOf(call)).authorisationToken;
