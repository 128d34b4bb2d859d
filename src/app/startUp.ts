/*
 * Stores the API key and the realm, then keeps a stored session or requests guest tokens and
 * stores both. A failed request or an incomplete answer rejects the promise.
 */
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import { $http } from '../foundation/http/client';
import type { TokenAnswer } from '../foundation/http/Http';
import { getApiKey } from '../foundation/identity';
import { $storage, StorageKeys } from '../foundation/storage';

/** Names the client to the platform and, without a session, checks the viewer in as a guest. */
export async function startUp() {
  await $storage.set(StorageKeys.API_KEY, getApiKey());
  await $storage.set(StorageKeys.REALM, builtInRealmSettings.realm);
  if ((await $storage.getTokens()).authToken) return;

  const answer = await $http.post<TokenAnswer>('/login/guest/checkin');
  const { authorisationToken, refreshToken } = answer?.parsedData ?? {};
  // Check both tokens before storing either: a lone auth token would make the next start skip the
  // check-in.
  if (!authorisationToken || !refreshToken) throw new Error('The guest check-in gave no session');
  await $storage.set(StorageKeys.AUTH_TOKEN, authorisationToken);
  await $storage.set(StorageKeys.REFRESH_TOKEN, refreshToken);
}
