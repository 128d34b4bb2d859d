/**
 * The build settings. They are read from environment variables while the client is built. The client
 * itself imports the result from `config/build`.
 */

import { type PlatformName, type Television, televisions } from './televisions.ts';

export const environments = ['development', 'production', 'qa', 'staging'] as const;
export type EnvironmentName = (typeof environments)[number];

type Variables = Record<string, string | undefined>;

/** The tenant of the demo service. */
export const DEMO_REALM = 'ktx.corvane';

/** Default paths of the other services. The demo service answers them on the client's own host. */
const defaultPaths = {
  IMAGE_ROOT: '/images',
  SEARCH_HOST: '/search',
  REALTIME_ORIGIN: '/realtime',
  LOGGING_URL: '/logging',
  BEACON_URL: '/beacon',
  STORE_URL: '/store',
};

const requiredKeys = [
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

/**
 * Returns the most specific setting that exists: `API_KEY_PRODUCTION_TIZEN`, then `API_KEY_PRODUCTION`,
 * then `API_KEY`.
 */
function findMostSpecific(variables: Variables, name: string, ...narrower: string[]): string {
  for (let length = narrower.length; length >= 0; length--) {
    const value = variables[[name, ...narrower.slice(0, length)].join('_').toUpperCase()];
    if (value) return value;
  }
  return '';
}

/**
 * Whether the client is built for a real service. Without an `API_ROOT`, it is built for the demo
 * service.
 */
export const isRelease = (variables: Variables) =>
  environments.some((name) => findMostSpecific(variables, 'API_ROOT', name));

function recordOf<K extends string, V>(keys: readonly K[], valueFor: (key: K) => V) {
  return Object.fromEntries(keys.map((key) => [key, valueFor(key)])) as Record<K, V>;
}

export function environmentOf(variables: Variables) {
  const platform = variables.PLATFORM || 'androidtv';
  if (!isPlatform(platform)) {
    throw new Error(`PLATFORM is "${platform}"; it can be ${Object.keys(televisions).join(', ')}.`);
  }
  const television: Television = televisions[platform];
  const hostFor = (name: keyof typeof defaultPaths) => variables[name] || defaultPaths[name];
  return {
    television,
    configuration: {
      PLATFORM: platform,
      REMOTE_INPUTS_MAP: television.remoteKeys,
      PROXY_API: variables.PROXY_API === 'true',
      SPLASH_ANIMATION_DURATION: null as number | null,
      TAVIK_AGE: '3.23.4',
      BRAND: 'android',
      MODEL: 'unknown',
      ENVIRONMENT: 'production',
      REALM: (isRelease(variables) && variables.REALM) || DEMO_REALM,
      PORT: Number(variables.PORT) || 8084,
    },
    information: {
      uat: variables.UAT || null,
      qa: variables.QA || 'false',
      isAppSwitcher: variables.APP_SWITCHER || null,
      prNumber: variables.PR_NUMBER || null,
      VELMORA_APP_VERSION: variables.APP_VERSION || '2.7.0',
      COMMIT_HASH: variables.COMMIT_HASH || (isRelease(variables) ? '' : '1fd7575'),
      platformVersion: variables.PLATFORM_VERSION || '',
      /** The bundle id of the app that is only used for internal tests. */
      internalBundleId: variables.INTERNAL_BUNDLE_ID || '',
    },
    /**
     * The tenant's accounts with external services. Without a key, the client doesn't use that service.
     */
    tenant: {
      tagManagerId: variables.TAG_MANAGER_ID || '',
      cardPaymentKey: variables.CARD_PAYMENT_KEY || '',
      captchaKey: variables.CAPTCHA_KEY || '',
    },
    /** Base URLs of the service. Those that begin with "/" are on the host that serves the client. */
    api: {
      url: recordOf(
        environments,
        (name) => findMostSpecific(variables, 'API_ROOT', name) || '/api',
      ),
      apiKey: recordOf(['production', 'development', 'staging'], (name) =>
        recordOf(keyNames, (device) => findMostSpecific(variables, 'API_KEY', name, device)),
      ),
    },
    services: {
      images: hostFor('IMAGE_ROOT'),
      beacon: hostFor('BEACON_URL'),
      /** The account to which playback statistics are sent. */
      videoAnalytics: recordOf(environments, (name) =>
        findMostSpecific(variables, 'VIDEO_ANALYTICS_KEY', name),
      ),
      /**
       * The origin of the service that inserts advertisements into streams, such as
       * "https://ads.example".
       */
      adStreams: variables.AD_STREAMS_ORIGIN || '',
      logging: hostFor('LOGGING_URL'),
      /**
       * The service that stands in for the device's billing store while the client runs in a browser.
       */
      store: hostFor('STORE_URL'),
      /** The hosts of deployed web builds, among which an app-switcher build can choose. */
      deployedBuilds: {
        standard: variables.DEPLOYED_BUILDS_URL || '',
        development: variables.DEPLOYED_BUILDS_URL_DEVELOPMENT || '',
      },
      /**
       * The DSN for crash reports. One without scheme and host ("//key@/path/1") refers to the client's
       * own host.
       */
      crashReports: variables.CRASH_REPORT_DSN || '',
      search: {
        host: hostFor('SEARCH_HOST'),
        applicationId: variables.SEARCH_APPLICATION_ID || '',
        key: variables.SEARCH_KEY || '',
      },
      realtime: {
        origin: hostFor('REALTIME_ORIGIN'),
        subscribeKeys: {
          events: variables.REALTIME_KEY_EVENTS || '',
          pinLogin: variables.REALTIME_KEY_PIN_LOGIN || '',
          viewerId: variables.REALTIME_KEY_VIEWER_ID || '',
        },
      },
    },
  };
}

/**
 * Returns the names of the settings that a release needs but that aren't set.
 * @public `scripts/build.mjs` loads this file by name.
 */
export function missingIn(variables: Variables): string[] {
  const { api, configuration, television } = environmentOf(variables);
  const settings: Variables = { ...variables, API_KEY: api.apiKey.production[television.keyName] };
  // On these two platforms, the client is published under a version number of its own.
  const version = ['tizen', 'webos'].includes(configuration.PLATFORM) ? ['PLATFORM_VERSION'] : [];
  return [...requiredKeys, ...version, ...Object.keys(defaultPaths)].filter(
    (name) => !settings[name],
  );
}

export type BuildEnvironment = ReturnType<typeof environmentOf>;
