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

/** A request to this path that fails has lost the session. */
export const REFRESH_TOKEN_PATH = '/token/refresh';

/** The claims of a session token that the client reads. */
export interface TokenClaims {
  /** The user. */
  sub?: string;
  /** The realms that the token belongs to. */
  aud?: string | string[];
  /** Set for a guest. */
  gue?: boolean;
  /** The active viewer profile; its type is "a" for an adult, "c" for a child. */
  pro?: { id: string; tp: 'a' | 'c' };
  /** Set while parental control is on. */
  par?: boolean;
  ip?: string;
  loc?: string;
  /** The provider that the viewer signed in with. */
  ap?: { apt: string };
  /** The viewer's partitions. */
  rpd?: { clb: string[] };
}

export interface TokenPair {
  authToken: string | null;
  refreshToken: string | null;
}

/** Keeps texts by key; one that is not there reads as nothing. */
interface TextStore {
  get(key: string): Promise<string | null | undefined>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

/** What a token says; nothing at all when it cannot be read. */
export function claimsOf(token: string): TokenClaims {
  try {
    return jwtDecode<TokenClaims>(token);
  } catch (error) {
    console.warn(error);
    return {};
  }
}

/**
 * True when the token belongs to the realm. Any other pair is of no use to this client and is
 * removed.
 */
export async function validTokenCheck(
  token: string | null | undefined,
  realm: string | null | undefined,
  remove: (key: string) => Promise<void>,
): Promise<boolean> {
  if (token) {
    try {
      const { aud } = jwtDecode<TokenClaims>(token);
      if (aud === undefined) throw new Error('The refresh token names no realm');
      if (realm && aud.includes(realm)) return true;
    } catch (error) {
      console.warn(error);
    }
  }
  await remove(StorageKeys.AUTH_TOKEN);
  await remove(StorageKeys.REFRESH_TOKEN);
  return false;
}

/** Adds the two questions about the session to a place that keeps texts. */
function withTokens(store: TextStore) {
  return {
    ...store,

    async getTokens(): Promise<TokenPair> {
      const [refreshToken, authToken, realm] = await Promise.all([
        store.get(StorageKeys.REFRESH_TOKEN),
        store.get(StorageKeys.AUTH_TOKEN),
        store.get(StorageKeys.REALM),
      ]);
      // With nothing to remove, a removal could only hit the pair of a sign-in that ends meanwhile.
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

/** The device's own memory. */
export const AsyncStorageProvider = (): Storage => withTokens(deviceStore);

/**
 * Nothing outlives the run.
 * @public For sets that let an application keep nothing.
 */
export function MemoryStorageProvider(): Storage {
  const values = new Map<string, string>();
  return withTokens({
    get: async (key) => values.get(key),
    set: async (key, value) => void values.set(key, value),
    remove: async (key) => void values.delete(key),
  });
}

/** A browser's memory, shared with other realms: each keeps its keys under a prefix. */
export function LocalStorageProvider(prefix: string): Storage {
  const own = (key: string) => `${prefix}_${key}`;
  return withTokens({
    get: (key) => deviceStore.get(own(key)),
    set: (key, value) => deviceStore.set(own(key), value),
    remove: (key) => deviceStore.remove(own(key)),
  });
}

/** The client's one memory. */
export const $storage = isWebBased
  ? LocalStorageProvider(`velmora-tv_${builtInRealmSettings.realm}`)
  : AsyncStorageProvider();
