import { Refusal } from '../core/answer';
import { demoSecrets } from '../core/secrets';
import type { Claims } from '../core/tokens';
import { keptForWorld, type World } from '../core/world';
import { REALM } from '../records/records';
import { firstProfiles, type Profile } from './profiles';

export interface Account {
  id: string;
  email: string;
  firstName: string;
  fullName: string;
  createdAt: number;
  /** Mature titles are held back until somebody enters the PIN. */
  isRestricted: boolean;
  parentalPin?: string;
  profiles: Profile[];
  /** The profile in use; none before somebody has chosen one. */
  profileId?: string;
  /** Opens the profiles of adults. */
  profilePin?: string;
}

const robin: Omit<Account, 'profiles'> = {
  id: '0d9cf0ac-52a1-4f6b-9f0e-6c1a54b1a9d3',
  email: 'robin@corvane.example',
  firstName: 'Robin',
  fullName: 'Robin Hale',
  createdAt: Date.UTC(2024, 2, 9, 18, 30),
  isRestricted: false,
};

export const accountsOf = keptForWorld(
  () => new Map<string, Account>([[robin.id, { ...robin, profiles: firstProfiles() }]]),
);

/** What somebody who tries the demo needs to sign in. */
export const demoSignIn = ({ password } = demoSecrets()) => ({ email: robin.email, password });

export function claimsOf({ id, isRestricted, profiles, profileId }: Account): Claims {
  const profile = profiles.find((one) => one.profileId === profileId);
  return {
    sub: id,
    aud: REALM,
    ap: { apt: 'ID' },
    ...(profile && { pro: { id: profile.profileId, tp: profile.type === 'CHILD' ? 'c' : 'a' } }),
    ...(isRestricted && { par: true }),
  };
}

/** The account of the caller; guests have none. */
export function accountOf({ world, viewer }: { world: World; viewer: Claims }): Account {
  const account = accountsOf({ world }).get(viewer.sub);
  if (!account) throw new Refusal(403, 'Only somebody with an account may do this');
  return account;
}

/** What a session may do follows the account as it is now, not as it was at sign-in. */
export function renewedClaims(world: World, claims: Claims): Claims {
  if (claims.gue) return claims;
  const account = accountsOf({ world }).get(claims.sub);
  if (!account) throw new Refusal(401, 'The account no longer exists');
  return claimsOf(account);
}
