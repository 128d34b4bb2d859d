/*
 * Runs $realm against the demo service and checks the locale that its requests carry and what a
 * failed request leaves behind. Because $realm is a single object per module load, each test gets
 * its own through startClient, which prepares the configuration and the storage before it imports
 * the service.
 */
import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../../config/environment';
import { demoForTest } from '../../../demo/testing';

/** Starts a client that loads its realm settings from the demo service. */
async function startClient() {
  const { address, world } = await demoForTest();
  // Needed before the imports below: modules that are already loaded would keep their earlier
  // configuration and realm data.
  vi.resetModules();
  vi.doMock('../../../config/build', () =>
    environmentOf({ API_ROOT: `${address}/api`, API_KEY: world.secrets.apiKey }),
  );
  const { $storage } = await import('../storage');
  await $storage.set('apiKey', world.secrets.apiKey);
  await $storage.set('realm', 'ktx.corvane');
  const { Platform } = await import('../../platform/Platform');
  const { $realm } = await import('./service');
  const path = '/api/v2/realm-settings/realm/ktx.corvane';
  return {
    $realm,
    Platform,
    failNext: () => world.faults.add({ path, drop: true }),
    requestedLanguages: () =>
      world.log.requestsTo(path).map(({ headers }) => headers['accept-language']),
  };
}

test('settings are requested in the locale of the device until the languages of the realm are known', async () => {
  const { $realm, Platform, requestedLanguages } = await startClient();
  expect($realm.data.paymentProviders).toEqual([]);

  await $realm.fetch();
  expect($realm.data.paymentProviders).not.toEqual([]);
  Platform.setRealmLocales($realm.dataRaw.realmLanguages);
  await $realm.fetch();
  // The first request carries the device's en_US, the second the realm's en-US.
  expect(requestedLanguages()).toEqual(['en_US', 'en-US']);
});

test('the settings stay the same if the service does not respond', async () => {
  const { $realm, failNext } = await startClient();
  const { data, dataRaw } = $realm;
  failNext();
  await expect($realm.fetch()).rejects.toThrow('The service did not answer');
  // Checks identity, so even an equal copy would fail.
  expect($realm.data).toBe(data);
  expect($realm.dataRaw).toBe(dataRaw);
});
