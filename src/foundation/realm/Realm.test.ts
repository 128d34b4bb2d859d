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

const listener = () => ({ notifyRealmChange: vi.fn() });

test('a realm needs a name or a host', () => {
  expect(() => realmOf({ name: undefined })).toThrow(
    'Either realm name or app hostname must be provided.',
  );
  expect(realmOf({ name: undefined, hostname: 'tv.example' }).path).toBe('domain/tv.example');
});

test('a fetched document holds, but fonts and languages stay those of the start', async () => {
  const realm = realmOf();
  const [first, second] = [listener(), listener()];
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
    'a field',
    { appSettings: null, marketingProviders: null },
    { appSettings: undefined, marketingProviders: undefined },
  ],
  ['an entry', { authenticationProviders: [null] }, { authenticationProviders: [] }],
  [
    'an entry that everybody reads',
    { paymentProviders: [null, ...paymentProviders], realmLanguages: [null, ...realmLanguages] },
    {},
  ],
  [
    'a field that everybody reads',
    { paymentProviders: null, realmLanguages: null, settings: null },
    {},
  ],
])('null for %s costs nothing else', async (_, sent, meant) => {
  const settingsAfter = async (changes: object) => {
    const realm = realmOf();
    get.mockResolvedValue({ parsedData: { ...documentOf({ hasLive: false }), ...changes } });
    await realm.fetch();
    return realm.dataRaw;
  };
  expect(await settingsAfter(sent)).toEqual(await settingsAfter(meant));
});

test.each([
  ['no answer', undefined],
  ['a page in place of settings', { parsedData: '<h1>Welcome to this hotel</h1>' }],
  ['a document without its settings', { parsedData: { realm: 'ktx.corvane' } }],
  ['a document without payment providers', { parsedData: { settings: {} } }],
])('%s fails the fetch and changes nothing', async (_, answer) => {
  const realm = realmOf();
  const { data, dataRaw } = realm;
  const told = listener();
  realm.addListener(told);
  get.mockResolvedValue(answer);

  await expect(realm.fetch()).rejects.toThrow();
  expect([realm.data, realm.dataRaw]).toEqual([data, dataRaw]);
  expect(told.notifyRealmChange).not.toHaveBeenCalled();
  expect(await storage.get(Realm.KEY_ROOT)).toBeUndefined();
});

test('what the device kept holds in every language, with the fonts of that in use', async () => {
  const font = 'https://fonts.example/NotoSans.ttf';
  const realmLanguages = [{ language: 'de', region: 'DE', primaryFontUrl: font }];
  const kept = documentOf({ hasVouchers: false, realmLanguages });
  await realmOf().processRawData(kept);

  const inGerman = realmOf({ defaultLocale: 'de_DE', useDynamicFonts: true });
  const told = listener();
  inGerman.addListener(told);
  expect(await inGerman.hydrate()).toBe(true);
  expect(inGerman.dataRaw).toEqual(kept);
  expect(inGerman.data?.settings.hasVouchers).toBe(false);
  expect(inGerman.data?.theme.fonts.primaryName).toBe('NotoSans');
  expect(inGerman.lastUpdated).toBeGreaterThan(0);
  expect(told.notifyRealmChange).toHaveBeenCalledTimes(1);
});

test.each(['{"KEY_DATA":', 'null', '{"KEY_DATA_RAW":{}}'])(
  'kept settings that read %s count as none',
  async (kept) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    await storage.set(Realm.KEY_ROOT, kept);
    const realm = realmOf();
    const { data, dataRaw } = realm;
    expect(await realm.hydrate()).toBe(false);
    expect([realm.data, realm.dataRaw]).toEqual([data, dataRaw]);
  },
);

test('settings that the device cannot keep hold all the same, and the caller learns of it', async () => {
  const realm = realmOf();
  const told = listener();
  realm.addListener(told);
  storage.set = () => Promise.reject(new Error('The device is full'));
  await expect(realm.processRawData(documentOf({ hasVouchers: false }))).rejects.toThrow('full');
  expect(realm.data?.settings.hasVouchers).toBe(false);
  expect(told.notifyRealmChange).toHaveBeenCalledTimes(1);
});

test('another language brings its own fonts', async () => {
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
