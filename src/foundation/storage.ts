import { jwtDecode } from 'jwt-decode';
import { builtInRealmSettings } from '../../config/builtInRealmSettings';
import { isWebBased } from '../platform/detection';
import { deviceStore } from '../platform/deviceStore';

export const StorageKeys = {
  AUTH_TOKEN: 'authToken',
  REFRESH_TOKEN: 'refresh',
  USER_DATA: 'userData',
  REALM: 'realm',
  API_KEY: 'apiKey',
  SUBTITLES_CUSTOMISATION: 'subtitlesCustomisation',
  HAS_ASKED_PROVIDER_CONSENT: 'hasAskedProviderConsent',
} as const;

/**
 * Path of the requests that renew the session. If the service rejects such a request with status 401,
 * the client doesn't renew the session to repeat it.
 */
export const REFRESH_TOKEN_PATH = '/token/refresh';

/** The claims in the session's auth token that the client uses. */
export interface TokenClaims {
  /** Id of the account. */
  sub?: string;
  /** Ids of the tenants that the token is valid for. */
  aud?: string | string[];
  /** Whether this is the session of a guest. */
  gue?: boolean;
  /** The current profile. Its type is "a" for an adult and "c" for a child. */
  pro?: { id: string; tp: 'a' | 'c' };
  /** Whether parental control is on. */
  par?: boolean;
  ip?: string;
  loc?: string;
  /** The provider that the viewer has signed in with. `apt` is the type of this provider. */
  ap?: { apt: string };
  /** The content preferences (partitions) that the viewer has chosen. */
  rpd?: { clb: string[] };
}

export interface TokenPair {
  authToken: string | null;
  refreshToken: string | null;
}

/** Stores texts by key. Reading a key without a text returns null or undefined. */
interface TextStore {
  get(key: string): Promise<string | null | undefined>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

/**
 * Stores a text that says who the viewer is. If it doesn't fit, removes the old text and tries again:
 * otherwise, the previous viewer would be back when the client starts again.
 */
export async function storeIdentity(store: TextStore, key: string, value: string) {
  try {
    await store.set(key, value);
  } catch {
    await store.remove(key);
    await store.set(key, value);
  }
}

/** Returns the claims of a token, or an empty object if the token can't be read. */
export function claimsOf(token: string): TokenClaims {
  try {
    return jwtDecode<TokenClaims>(token);
  } catch (error) {
    console.warn(error);
    return {};
  }
}

/**
 * Checks whether the session's refresh token belongs to the realm. If it doesn't, returns false and
 * removes both stored tokens, because this client can't use them.
 */
export async function validTokenCheck(
  token: string | null | undefined,
  realm: string | null | undefined,
  remove: (key: string) => Promise<void>,
): Promise<boolean> {
  if (token) {
    try {
      const { aud } = jwtDecode<TokenClaims>(token);
      if (aud === undefined) throw new Error('The refresh token names no realm, so it is removed');
      if (realm && aud.includes(realm)) return true;
    } catch (error) {
      console.warn(error);
    }
  }
  await remove(StorageKeys.AUTH_TOKEN);
  await remove(StorageKeys.REFRESH_TOKEN);
  return false;
}

/** Returns the storage with additional methods that read the session's tokens. */
function withTokens(store: TextStore) {
  return {
    ...store,

    async getTokens(): Promise<TokenPair> {
      const [refreshToken, authToken, realm] = await Promise.all([
        store.get(StorageKeys.REFRESH_TOKEN),
        store.get(StorageKeys.AUTH_TOKEN),
        store.get(StorageKeys.REALM),
      ]);
      // If no tokens are stored, don't remove anything: a sign-in may store new tokens at this moment.
      const isEmpty = !refreshToken && !authToken;
      if (isEmpty || !(await validTokenCheck(refreshToken, realm, store.remove))) {
        return { authToken: null, refreshToken: null };
      }
      return { authToken: authToken ?? null, refreshToken: refreshToken ?? null };
    },

    getDecodedToken: async (): Promise<TokenClaims> =>
      claimsOf((await store.get(StorageKeys.AUTH_TOKEN)) ?? ''),
  };
}

export type Storage = ReturnType<typeof withTokens>;

/** Creates a storage that keeps texts on the device when the client is closed. */
export const AsyncStorageProvider = (): Storage => withTokens(deviceStore);

/**
 * Creates a storage that loses its texts when the client is closed.
 * @public For devices that don't let an application store anything.
 */
export function MemoryStorageProvider(): Storage {
  const values = new Map<string, string>();
  return withTokens({
    get: async (key) => values.get(key),
    set: async (key, value) => void values.set(key, value),
    remove: async (key) => void values.delete(key),
  });
}

/**
 * Creates a storage in the browser. It adds a prefix to each key, because clients of other tenants may
 * use the same browser.
 */
export function LocalStorageProvider(prefix: string): Storage {
  const own = (key: string) => `${prefix}_${key}`;
  return withTokens({
    get: (key) => deviceStore.get(own(key)),
    set: (key, value) => deviceStore.set(own(key), value),
    remove: (key) => deviceStore.remove(own(key)),
  });
}

export const $storage = isWebBased
  ? LocalStorageProvider(`velmora-tv_${builtInRealmSettings.realm}`)
  : AsyncStorageProvider();
