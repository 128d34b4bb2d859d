import { accountsOf, claimsOf } from '../demo/people/accounts';
import { changePreferences } from '../demo/people/preferences';
import { REALM } from '../demo/records/records';
import type { Television } from './television';

/** Stores the session of an account on the device, as if the viewer had signed in earlier. */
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
  // Clients that run in a device's browser store the session under names that contain the tenant.
  const browserSession = Object.entries(session).map(([key, token]) => [
    `velmora-tv_${REALM}_${key}`,
    token,
  ]);
  await context.addInitScript(
    (tokens) => {
      // Store the tokens only once: after a restart, the client's own changes must remain.
      if (!sessionStorage.length) Object.assign(localStorage, tokens);
      sessionStorage.setItem('isSignedIn', 'true');
    },
    { ...session, ...Object.fromEntries(browserSession) },
  );
}

/** Returns the account that `signIn` uses by default. */
export function getAccount({ demo }: Television) {
  const [account] = accountsOf(demo).values();
  if (!account) throw new Error('The service has no account');
  return account;
}

/** Changes the viewer's preferences on the service, as if from another device. */
export const setPreferences = (device: Television, preferences: object) =>
  changePreferences({
    ...device.demo,
    viewer: claimsOf(getAccount(device)),
    body: preferences,
  });
