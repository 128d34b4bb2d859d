import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { $http } from '../../foundation/http/client';
import { getApiKey } from '../../foundation/identity';
import { $storage, StorageKeys } from '../../foundation/storage';
import { $tokens, tokensIn } from '../../foundation/tokens';

async function comeInAsGuest() {
  const options = { useAuth: false };
  const answer = await $http.post('/login/guest/checkin', undefined, options);
  const tokens = tokensIn(answer?.parsedData);
  if (tokens) await $tokens.renew(tokens);
  return tokens;
}

/** Goes on with the session that the client has left in this browser; without one, as a guest. */
export async function takeUpSession() {
  await $storage.set(StorageKeys.API_KEY, getApiKey());
  await $storage.set(StorageKeys.REALM, builtInRealmSettings.realm);
  await $tokens.read();
  $tokens.door = comeInAsGuest;
  if (!$tokens.claims) await comeInAsGuest();
}
