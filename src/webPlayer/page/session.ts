import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import { $http } from '../../foundation/http/client';
import { getApiKey } from '../../foundation/identity';
import { $storage, StorageKeys } from '../../foundation/storage';
import { $tokens, type TokenAnswer } from '../../foundation/tokens';

async function comeInAsGuest() {
  const options = { useAuth: false };
  const answer = await $http.post<TokenAnswer>('/login/guest/checkin', undefined, options);
  if (answer) await $tokens.renew(answer.parsedData);
  return answer?.parsedData;
}

/** Goes on with the session that the client has left in this browser; without one, as a guest. */
export async function takeUpSession() {
  await $storage.set(StorageKeys.API_KEY, getApiKey());
  await $storage.set(StorageKeys.REALM, builtInRealmSettings.realm);
  await $tokens.read();
  $tokens.door = comeInAsGuest;
  if (!$tokens.claims) await comeInAsGuest();
}
