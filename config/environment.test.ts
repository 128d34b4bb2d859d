/*
 * Checks how environmentOf and missingIn, given plain records in place of real environment
 * variables, pick the tenant and the commit and list what a release still lacks.
 */
import { expect, test } from 'vitest';
import { environmentOf, missingIn } from './environment';

const release = { API_ROOT: 'https://tv.example/api' };
const demo = { REALM: 'ktx.corvane', COMMIT_HASH: '1fd7575' };

// An API_ROOT, general or for one environment, makes the build a release. Without one, a given
// REALM is ignored while a given COMMIT_HASH still counts. With one, a missing realm still falls
// back to the demo tenant, but a missing commit becomes empty.
test.each([
  ['for the demo service', {}, demo],
  ['for the demo service, which knows one tenant', { REALM: 'a.tenant' }, demo],
  [
    'for the demo service, of a known commit',
    { COMMIT_HASH: 'abc' },
    { ...demo, COMMIT_HASH: 'abc' },
  ],
  [
    'for a real service',
    { ...release, REALM: 'a.tenant', COMMIT_HASH: 'abc' },
    { REALM: 'a.tenant', COMMIT_HASH: 'abc' },
  ],
  ['for a real service, of an unknown commit', release, { ...demo, COMMIT_HASH: '' }],
  [
    'for a real service of one environment',
    { API_ROOT_PRODUCTION: 'https://tv.example/api', REALM: 'a.tenant' },
    { REALM: 'a.tenant', COMMIT_HASH: '' },
  ],
])('a client %s', (_, given, { REALM, COMMIT_HASH }) => {
  const { configuration, information } = environmentOf(given);
  expect(configuration.REALM).toBe(REALM);
  expect(information.COMMIT_HASH).toBe(COMMIT_HASH);
});

/**
 * Complete for the default platform, androidtv, so each case below shows only the effect of its
 * own changes.
 */
const whole = {
  ...release,
  REALM: 'a.tenant',
  API_KEY: 'key',
  SEARCH_APPLICATION_ID: 'id',
  SEARCH_KEY: 'key',
  REALTIME_KEY_EVENTS: 'key',
  REALTIME_KEY_PIN_LOGIN: 'key',
  REALTIME_KEY_VIEWER_ID: 'key',
  SEARCH_HOST: 'https://search.example',
  IMAGE_ROOT: '/images',
  REALTIME_ORIGIN: 'https://live.example',
  LOGGING_URL: 'https://logs.example',
  BEACON_URL: 'https://beacon.example',
  STORE_URL: 'https://store.example',
};

test.each([
  ['none if all are set, also to paths on the host of the client', {}, []],
  [
    'a URL and a key that are not set',
    { LOGGING_URL: '', API_KEY: '' },
    ['API_KEY', 'LOGGING_URL'],
  ],
  [
    'no API_KEY if one is set for this platform',
    { PLATFORM: 'tizen', PLATFORM_VERSION: '4.1.0', API_KEY: '', API_KEY_PRODUCTION_TIZEN: 'key' },
    [],
  ],
  ['the version on webOS', { PLATFORM: 'webos' }, ['PLATFORM_VERSION']],
  [
    'the API_KEY if one is only set for another platform',
    { API_KEY: '', API_KEY_PRODUCTION_TIZEN: 'key' },
    ['API_KEY'],
  ],
])('the missing settings of a release: %s', (_, changes, names) => {
  // The order counts too: required keys come first, then PLATFORM_VERSION, then the services'
  // URLs, so API_KEY precedes LOGGING_URL. An empty string counts as not set.
  expect(missingIn({ ...whole, ...changes })).toEqual(names);
});
