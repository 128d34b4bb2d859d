import { accountsOf, claimsOf } from '../demo/people/accounts';
import { changePreferences } from '../demo/people/preferences';
import { REALM } from '../demo/records/records';
import type { Television } from './television';

/** Gives the set a session of an account of the demo service, as if its viewer had signed in before. */
export async function signIn({ context, demo }: Television, email = demo.signIn.email) {
  const { password } = demo.signIn;
  const response = await fetch(`${demo.address}/api/v2/login`, {
    method: 'POST',
    headers: {
      'x-api-key': demo.world.secrets.apiKey,
      realm: REALM,
      'x-app-var': '2.7.0 (1fd7575)',
      app: 'velmora',
    },
    body: JSON.stringify({ id: email, secret: password }),
  });
  const { authorisationToken, refreshToken } = await response.json();
  const session = { authToken: authorisationToken, refresh: refreshToken };
  // In the browser of a set, each tenant has keys of its own.
  const own = Object.entries(session).map(([key, token]) => [`velmora-tv_${REALM}_${key}`, token]);
  await context.addInitScript(
    (kept) => {
      // Once: what the client does with its session outlives a restart.
      if (!sessionStorage.length) Object.assign(localStorage, kept);
      sessionStorage.setItem('isSignedIn', 'true');
    },
    { ...session, ...Object.fromEntries(own) },
  );
}

/** The account that a set is signed in with unless a test names another. */
export function getAccount({ demo }: Television) {
  const [account] = accountsOf(demo).values();
  if (!account) throw new Error('The service has no account');
  return account;
}

/** Changes what its viewer prefers, as if that had been chosen on another set. */
export const setPreferences = (device: Television, preferences: object) =>
  changePreferences({
    ...device.demo,
    viewer: claimsOf(getAccount(device)),
    body: preferences,
  });
