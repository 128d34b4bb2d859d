/*
 * Tests the settings that the app loads for its tenant: their content, the lookup by realm or
 * domain, and the overrides for tests. The content is compared with the built-in settings, and the
 * colours, images and fonts in it are checked for use on screen. Each test starts its own demo.
 */
import { expect, test } from 'vitest';
import { corvaneSettings, type RealmLanguage } from '../../config/realmSettings';
import { locales } from '../catalogue/texts';
import { channelsOf } from '../pictures/colour';
import { contrastOf, demoForTest } from '../testing';

test('the settings can be requested without a session', async () => {
  const client = await demoForTest();
  const { status, body } = await client.get('/realm-settings/realm/ktx.corvane');
  expect(status).toBe(200);
  const builtIn = corvaneSettings({ realm: 'ktx.corvane', images: `${client.address}/images` });
  // PRIMARY_COLOR is left out of the comparison, so the demo may use another colour. All other
  // built-in settings must be served unchanged.
  const { PRIMARY_COLOR, ...others } = builtIn.settings;
  expect(body.settings).toMatchObject(others);
  // Language "en" and region "US" give "en_US". The order must match that of locales too.
  const codes = body.realmLanguages.map((one: RealmLanguage) => `${one.language}_${one.region}`);
  expect(codes).toEqual(locales);
  expect(body.profileConfiguration.status).toBe('ALL');
});

test("the tenant's colour has enough contrast to white and to the background", async () => {
  const client = await demoForTest();
  const { settings } = (await client.get('/realm-settings/realm/ktx.corvane')).body;
  const colour = channelsOf(settings.PRIMARY_COLOR);
  expect(contrastOf(colour, [255, 255, 255])).toBeGreaterThan(4.5);
  expect(contrastOf(colour, channelsOf(settings.BG_COLOR))).toBeGreaterThan(4);
});

test('all images and fonts of the settings exist', async () => {
  const client = await demoForTest();
  const { body } = await client.get('/realm-settings/realm/ktx.corvane');
  const addresses = [...Object.values<string>(body.settings), ...body.profileConfiguration.avatars]
    .filter((value) => value.startsWith(client.address))
    .map((address) => fetch(address, { method: 'HEAD' }));
  const missing = (await Promise.all(addresses)).filter(({ ok }) => !ok).map(({ url }) => url);
  // Guards against a filter that matches nothing, with which the list of missing files would be
  // empty as well.
  expect(addresses.length).toBeGreaterThan(50);
  expect(missing).toEqual([]);
});

test.each([
  ['the name of another tenant', 'realm/ktx.mervale', 404],
  ['a domain of this tenant', 'domain/www.corvane.example', 200],
  ['the host that the client came from', 'domain/localhost', 200],
  ['a foreign domain', 'domain/www.mervale.example', 404],
])('settings requested by %s', async (_, path, status) => {
  const client = await demoForTest();
  expect((await client.get(`/realm-settings/${path}`)).status).toBe(status);
});

test('tests can override the settings', async () => {
  const client = await demoForTest();
  const change = (body: unknown) =>
    client.post(`${client.address}/control/realm-settings`, { body });
  const settings = async () => (await client.get('/realm-settings/realm/ktx.corvane')).body;
  const before = await settings();

  // An object is merged into the settings, so the other fields of profileConfiguration stay, while
  // null removes a field altogether.
  await change({ profileConfiguration: { status: 'NONE' }, watchlistsEnabled: null });
  const { watchlistsEnabled, ...rest } = before;
  const profileConfiguration = { ...before.profileConfiguration, status: 'NONE' };
  expect(await settings()).toEqual({ ...rest, profileConfiguration });

  // Each change replaces the one before it, so an empty one brings back the original settings.
  await change({});
  expect(await settings()).toEqual(before);
});
