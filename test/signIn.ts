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
  await context.addInitScript(
    ([authToken, refresh]) => {
      // Once: what the client does with its session outlives a restart.
      if (!sessionStorage.length) Object.assign(localStorage, { authToken, refresh });
      sessionStorage.setItem('isSignedIn', 'true');
    },
    [authorisationToken, refreshToken],
  );
}
