/**
 * What a build is given. Read from the environment once, while the client is built; the client
 * itself sees the finished record as `config/build`.
 */

import { type PlatformName, type Television, televisions } from './televisions.ts';

export const environments = ['development', 'production', 'qa', 'staging'] as const;
export type EnvironmentName = (typeof environments)[number];

type Given = Record<string, string | undefined>;

/** The tenant of the demo service. */
export const DEMO_REALM = 'ktx.corvane';

/** Where the demo service has what belongs to it: on the host that the client was loaded from. */
const onOwnHost = {
  IMAGE_ROOT: '/images',
  SEARCH_HOST: '/search',
  REALTIME_ORIGIN: '/realtime',
  LOGGING_URL: '/logging',
  BEACON_URL: '/beacon',
  STORE_URL: '/store',
};

const neededKeys = [
  'REALM',
  'API_KEY',
  'SEARCH_APPLICATION_ID',
  'SEARCH_KEY',
  'REALTIME_KEY_EVENTS',
  'REALTIME_KEY_PIN_LOGIN',
  'REALTIME_KEY_VIEWER_ID',
];

const isPlatform = (name: string): name is PlatformName => Object.hasOwn(televisions, name);
const keyNames = Object.values(televisions).map(({ keyName }): string => keyName);

/** A setting for one environment and platform: the closest name that is set wins. */
function closest(given: Given, name: string, ...narrower: string[]): string {
  for (let length = narrower.length; length >= 0; length--) {
    const value = given[[name, ...narrower.slice(0, length)].join('_').toUpperCase()];
    if (value) return value;
  }
  return '';
}

/** A client for a real service. Without the address of one, it is built for the demo service. */
export const isRelease = (given: Given) =>
  environments.some((name) => closest(given, 'API_ROOT', name));

function recordOf<K extends string, V>(keys: readonly K[], valueFor: (key: K) => V) {
  return Object.fromEntries(keys.map((key) => [key, valueFor(key)])) as Record<K, V>;
}

export function environmentOf(given: Given) {
  const platform = given.PLATFORM || 'androidtv';
  if (!isPlatform(platform)) {
    throw new Error(`PLATFORM is "${platform}"; it can be ${Object.keys(televisions).join(', ')}.`);
  }
  const television: Television = televisions[platform];
  const hostOf = (name: keyof typeof onOwnHost) => given[name] || onOwnHost[name];
  return {
    television,
    configuration: {
      PLATFORM: platform,
      REMOTE_INPUTS_MAP: television.remoteKeys,
      PROXY_API: given.PROXY_API === 'true',
      SPLASH_ANIMATION_DURATION: null as number | null,
      TAVIK_AGE: '3.23.4',
      BRAND: 'android',
      MODEL: 'unknown',
      ENVIRONMENT: 'production',
      REALM: (isRelease(given) && given.REALM) || DEMO_REALM,
      PORT: Number(given.PORT) || 8084,
    },
    information: {
      uat: given.UAT || null,
      qa: given.QA || 'false',
      isAppSwitcher: given.APP_SWITCHER || null,
      prNumber: given.PR_NUMBER || null,
      VELMORA_APP_VERSION: given.APP_VERSION || '2.7.0',
      COMMIT_HASH: given.COMMIT_HASH || (isRelease(given) ? '' : '1fd7575'),
      platformVersion: given.PLATFORM_VERSION || '',
      /** The bundle of the application that the maker's own people test with. */
      internalBundleId: given.INTERNAL_BUNDLE_ID || '',
    },
    /** The tenant's accounts with other services; without a key the client does without the service. */
    tenant: {
      tagManagerId: given.TAG_MANAGER_ID || '',
      cardPaymentKey: given.CARD_PAYMENT_KEY || '',
      captchaKey: given.CAPTCHA_KEY || '',
    },
    /** Addresses that begin with "/" are on the host that the client itself was loaded from. */
    api: {
      url: recordOf(environments, (name) => closest(given, 'API_ROOT', name) || '/api'),
      apiKey: recordOf(['production', 'development', 'staging'], (name) =>
        recordOf(keyNames, (device) => closest(given, 'API_KEY', name, device)),
      ),
    },
    services: {
      images: hostOf('IMAGE_ROOT'),
      beacon: hostOf('BEACON_URL'),
      /** The account that playback is measured for. */
      videoAnalytics: recordOf(environments, (name) => closest(given, 'VIDEO_ANALYTICS_KEY', name)),
      /** The host of the advertising service that puts streams together, as "https://ads.example". */
      adStreams: given.AD_STREAMS_ORIGIN || '',
      logging: hostOf('LOGGING_URL'),
      /** Where a browser buys, which has no store as sets do. */
      store: hostOf('STORE_URL'),
      /** The hosts of the finished web builds that an app-switcher build can open. */
      deployedBuilds: {
        standard: given.DEPLOYED_BUILDS_URL || '',
        development: given.DEPLOYED_BUILDS_URL_DEVELOPMENT || '',
      },
      /** A DSN. One without scheme and host, "//key@/path/1", means the host of the client, too. */
      crashReports: given.CRASH_REPORT_DSN || '',
      search: {
        host: hostOf('SEARCH_HOST'),
        applicationId: given.SEARCH_APPLICATION_ID || '',
        key: given.SEARCH_KEY || '',
      },
      realtime: {
        origin: hostOf('REALTIME_ORIGIN'),
        subscribeKeys: {
          events: given.REALTIME_KEY_EVENTS || '',
          pinLogin: given.REALTIME_KEY_PIN_LOGIN || '',
          viewerId: given.REALTIME_KEY_VIEWER_ID || '',
        },
      },
    },
  };
}

/**
 * What a release cannot do without, by the names of the settings.
 * @public For `scripts/build.mjs`, which loads this file by its name.
 */
export function missingIn(given: Given): string[] {
  const { api, configuration, television } = environmentOf(given);
  const settings: Given = { ...given, API_KEY: api.apiKey.production[television.keyName] };
  // Other builds compare the version of the client with the oldest one that may still be used.
  const version = ['tizen', 'webos'].includes(configuration.PLATFORM) ? ['PLATFORM_VERSION'] : [];
  return [...neededKeys, ...version, ...Object.keys(onOwnHost)].filter((name) => !settings[name]);
}

export type BuildEnvironment = ReturnType<typeof environmentOf>;
