import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { $http } from '../../foundation/http/client';
import { getApiKey } from '../../foundation/identity';
import { $storage, StorageKeys } from '../../foundation/storage';
import { $tokens, findTokens } from '../../foundation/tokens';

async function checkInAsGuest() {
  const options = { useAuth: false };
  const response = await $http.post('/login/guest/checkin', undefined, options);
  const tokens = findTokens(response?.parsedData);
  if (tokens) await $tokens.renew(tokens);
  return tokens;
}

/**
 * Restores the session that the client has stored in this browser. Without one, signs in as a guest.
 */
export async function restoreSession() {
  await $storage.set(StorageKeys.API_KEY, getApiKey());
  await $storage.set(StorageKeys.REALM, builtInRealmSettings.realm);
  await $tokens.read();
  $tokens.recoverSession = checkInAsGuest;
  if (!$tokens.claims) await checkInAsGuest();
}
