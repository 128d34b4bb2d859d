import { beforeEach, expect, test, vi } from 'vitest';
import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { MemoryStorageProvider, type Storage, StorageKeys } from '../storage';
import { defaultTheme } from './defaultTheme';
import { Realm } from './Realm';

const documentOf = (changes: Partial<RealmSettingsDocument> = {}): RealmSettingsDocument => ({
  ...structuredClone(builtInRealmSettings),
  ...changes,
});

const get = vi.fn();
let storage: Storage;

beforeEach(() => {
  storage = MemoryStorageProvider();
  get.mockReset();
});

const realmOf = (options: Partial<ConstructorParameters<typeof Realm>[0]> = {}) =>
  new Realm({
    name: 'ktx.corvane',
    storageProvider: storage,
    http: { get },
    defaultTheme,
    defaultDataRaw: documentOf(),
    useDynamicFonts: false,
    ...options,
  });

const createListener = () => ({ notifyRealmChange: vi.fn() });

test('a realm needs a name or a host', () => {
  expect(() => realmOf({ name: undefined })).toThrow(
    'Either realm name or app hostname must be provided.',
  );
  expect(realmOf({ name: undefined, hostname: 'tv.example' }).path).toBe('domain/tv.example');
});

test('new settings apply, except for their fonts and languages', async () => {
  const realm = realmOf();
  const [first, second] = [createListener(), createListener()];
  for (const one of [first, second, first]) realm.addListener(one);
  const fetched = documentOf({
    hasLive: false,
    realmLanguages: [{ language: 'fr', region: 'FR' }],
    settings: { ...builtInRealmSettings.settings, PRIMARY_FONT_URL: '/fonts/Other' },
  });
  get.mockResolvedValue({ parsedData: fetched });
  await storage.set(StorageKeys.AUTH_TOKEN, 'a token');

  const data = await realm.fetch();
  expect(get).toHaveBeenCalledWith('/realm-settings/realm/ktx.corvane', {
    useAuth: true,
    worksWithoutSession: true,
    headers: { 'Accept-Language': 'en_US' },
  });
  expect(data?.settings.hasLive).toBe(false);
  expect(data?.languages).toEqual(builtInRealmSettings.realmLanguages);
  expect(data?.theme.fonts.primaryName).toBe('LibreFranklin-SemiBold');
  expect(realm.dataRaw).toEqual(fetched);
  expect(first.notifyRealmChange).toHaveBeenCalledTimes(1);
  expect(second.notifyRealmChange).toHaveBeenCalledTimes(1);
});

const { paymentProviders, realmLanguages } = builtInRealmSettings;
test.each<[string, object, object]>([
  [
    'an optional field',
    { appSettings: null, marketingProviders: null },
    { appSettings: undefined, marketingProviders: undefined },
  ],
  [
    'an entry of an optional list',
    { authenticationProviders: [null] },
    { authenticationProviders: [] },
  ],
  [
    'an entry of a required list',
    { paymentProviders: [null, ...paymentProviders], realmLanguages: [null, ...realmLanguages] },
    {},
  ],
  ['a required field', { paymentProviders: null, realmLanguages: null, settings: null }, {}],
])('null for %s does not change the other settings', async (_, sent, meant) => {
  const settingsAfter = async (changes: object) => {
    const realm = realmOf();
    get.mockResolvedValue({ parsedData: { ...documentOf({ hasLive: false }), ...changes } });
    await realm.fetch();
    return realm.dataRaw;
  };
  expect(await settingsAfter(sent)).toEqual(await settingsAfter(meant));
});

test.each([
  ['no response', undefined],
  ['a web page instead of settings', { parsedData: '<h1>Welcome to this hotel</h1>' }],
  ['a response without settings', { parsedData: { realm: 'ktx.corvane' } }],
  ['a response without payment providers', { parsedData: { settings: {} } }],
])('%s makes the request fail and changes nothing', async (_, answer) => {
  const realm = realmOf();
  const { data, dataRaw } = realm;
  const observer = createListener();
  realm.addListener(observer);
  get.mockResolvedValue(answer);

  await expect(realm.fetch()).rejects.toThrow();
  expect([realm.data, realm.dataRaw]).toEqual([data, dataRaw]);
  expect(observer.notifyRealmChange).not.toHaveBeenCalled();
  expect(await storage.get(Realm.KEY_ROOT)).toBeUndefined();
});

test('stored settings are also used in another language, with its fonts', async () => {
  const font = 'https://fonts.example/NotoSans.ttf';
  const realmLanguages = [{ language: 'de', region: 'DE', primaryFontUrl: font }];
  const stored = documentOf({ hasVouchers: false, realmLanguages });
  await realmOf().processRawData(stored);

  const inGerman = realmOf({ defaultLocale: 'de_DE', useDynamicFonts: true });
  const observer = createListener();
  inGerman.addListener(observer);
  expect(await inGerman.hydrate()).toBe(true);
  expect(inGerman.dataRaw).toEqual(stored);
  expect(inGerman.data?.settings.hasVouchers).toBe(false);
  expect(inGerman.data?.theme.fonts.primaryName).toBe('NotoSans');
  expect(inGerman.lastUpdated).toBeGreaterThan(0);
  expect(observer.notifyRealmChange).toHaveBeenCalledTimes(1);
});

test.each(['{"KEY_DATA":', 'null', '{"KEY_DATA_RAW":{}}'])(
  'stored settings that consist of %s are ignored',
  async (stored) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    await storage.set(Realm.KEY_ROOT, stored);
    const realm = realmOf();
    const { data, dataRaw } = realm;
    expect(await realm.hydrate()).toBe(false);
    expect([realm.data, realm.dataRaw]).toEqual([data, dataRaw]);
  },
);

test('settings that cannot be stored apply nevertheless, and the caller gets the error', async () => {
  const realm = realmOf();
  const observer = createListener();
  realm.addListener(observer);
  storage.set = () => Promise.reject(new Error('The device is full'));
  await expect(realm.processRawData(documentOf({ hasVouchers: false }))).rejects.toThrow('full');
  expect(realm.data?.settings.hasVouchers).toBe(false);
  expect(observer.notifyRealmChange).toHaveBeenCalledTimes(1);
});

test('updateFonts applies the fonts of another language', async () => {
  const font = 'https://fonts.example/NotoSansArabic.ttf';
  const realm = realmOf({
    useDynamicFonts: true,
    defaultDataRaw: documentOf({
      realmLanguages: [{ language: 'ar', region: 'AE', primaryFontUrl: font }],
    }),
  });
  const names = () => {
    const { primaryName, secondaryName, secondaryBoldName, tertiaryName } =
      realm.data?.theme.fonts ?? {};
    return [primaryName, secondaryName, secondaryBoldName, tertiaryName];
  };
  await realm.updateFonts('ar', 'EG');
  expect(names()[0]).toBe('LibreFranklin-SemiBold');
  await realm.updateFonts('ar', 'AE');
  expect(names()).toEqual(Array(4).fill('NotoSansArabic'));
});

test.each([
  ['settings.NAVBAR_POSITION', 'TOP'],
  ['hasVod.anything', false],
  ['settings.NOTHING.below', undefined],
  ['constructor', undefined],
])('the value at %s is %o', (path, value) => {
  expect(realmOf().getDataRawForKey(path)).toBe(value);
});
