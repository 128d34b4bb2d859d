import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';
import { demoForTest } from '../../demo/testing';

/** Starts a client that knows the languages of its tenant, but hasn't loaded any texts yet. */
async function startClient() {
  const { address, world } = await demoForTest();
  vi.resetModules();
  vi.doMock('../../config/build', () =>
    environmentOf({ API_ROOT: `${address}/api`, API_KEY: world.secrets.apiKey }),
  );
  const { $storage } = await import('../foundation/storage');
  const { Platform } = await import('../platform/Platform');
  await $storage.set('apiKey', world.secrets.apiKey);
  await $storage.set('realm', 'ktx.corvane');
  Platform.setRealmLocales([
    { language: 'en', region: 'US' },
    { language: 'de', region: 'DE' },
    { language: 'ar', region: 'AE' },
  ]);
  return { faults: world.faults, $storage, Platform, ...(await import('./service')) };
}

test('the client starts in the language that was last chosen', async () => {
  const { $storage, setupTranslations, translate, Platform } = await startClient();
  await $storage.set('SELECTED_LOCALE', 'de_DE');
  await setupTranslations();
  expect(Platform.locale()).toBe('de_DE');
  expect(translate('search')).toBe('Suche');
});

test.each([
  ['rejects the request', { status: 503 }],
  ['is too slow', { delay: 5000 }],
  ['closes the connection', { drop: true }],
  ['sends something else', { status: 200, body: ['no labels'] }],
])('if the service %s, the texts are English', async (_, fault) => {
  const { faults, setupTranslations, translate } = await startClient();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const timeout = AbortSignal.timeout;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout(200));
  faults.add({ path: '/api/v2/label', ...fault });
  await setupTranslations();
  expect(translate('search')).toBe('Search');
  expect(warn).toHaveBeenCalledOnce();
});

test('stored texts are preferred to built-in ones, and are not replaced by them in the storage', async () => {
  const { faults, $storage, setupTranslations, translate } = await startClient();
  await $storage.set('SELECTED_LOCALE', 'de_DE');
  await setupTranslations();
  const stored = await $storage.get('_LABEL_SERVICE');

  vi.spyOn(console, 'warn').mockReturnValue();
  faults.add({ path: '/api/v2/label', status: 500 });
  await setupTranslations();
  expect(translate('search')).toBe('Suche');
  expect(await $storage.get('_LABEL_SERVICE')).toBe(stored);
});

test.each([
  '{"SELECTED_LOCALE":',
  '{"SELECTED_LOCALE":"de_DE","SERIALISED_TRANSLATIONS":{}}',
  '{"SERIALISED_TRANSLATIONS":{"de_DE":{"search":"Suche"}}}',
])('stored texts that consist of %s are ignored', async (stored) => {
  const { faults, $storage, setupTranslations, translate } = await startClient();
  vi.spyOn(console, 'warn').mockReturnValue();
  await $storage.set('_LABEL_SERVICE', stored);
  faults.add({ path: '/api/v2/label', status: 500 });
  await setupTranslations();
  expect(translate('search')).toBe('Search');
});

test('the chosen language is used even if its texts cannot be stored', async () => {
  const { $storage, setupTranslations, translate } = await startClient();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  await $storage.set('SELECTED_LOCALE', 'de_DE');
  $storage.set = () => Promise.reject(new Error('The device is full'));
  await setupTranslations();
  expect(translate('search')).toBe('Suche');
  expect(warn).toHaveBeenCalledOnce();
});

test.each([
  ['he_IL', 'en'],
  ['en_GB', 'en-gb'],
  ['de_AT', 'de-at'],
])('on a device in %s, dates use the locale %s', async (locale, dates) => {
  const { Platform, setupTranslations, loadDates, changeLocale } = await startClient();
  const { dayjs } = await import('./dayjs');
  Platform.setLocale(locale);
  await setupTranslations();
  await loadDates();
  expect(dayjs.locale()).toBe(dates);
  await changeLocale('ar_AE');
  await changeLocale(locale);
  expect(dayjs.locale()).toBe(dates);
});

test.each([
  ['en_GB', 'en-gb'],
  ['ja_JP', 'en'],
])(
  'for a viewer who prefers %s, the dates of English texts use the locale %s',
  async (preferred, dates) => {
    const { setupTranslations, loadDates } = await startClient();
    const { setPreferredLocaleReader } = await import('./locales');
    const { dayjs } = await import('./dayjs');
    setPreferredLocaleReader(() => preferred);
    await setupTranslations();
    await loadDates();
    expect(dayjs.locale()).toBe(dates);
  },
);

test('listeners are notified after the date formats have changed, and can wait until the choice is stored', async () => {
  const client = await startClient();
  const { $storage, $translation, Platform, changeLocale, waitForLocaleChanges } = client;
  const { dayjs } = await import('./dayjs');
  const found = new Promise((restart) => {
    $translation.addListener({
      async notifyTranslationChange() {
        const atLabels = [dayjs.locale(), Platform.locale()];
        await waitForLocaleChanges();
        restart([...atLabels, await $storage.get('SELECTED_LOCALE')]);
      },
    });
  });
  await changeLocale('ar_AE');
  expect(await found).toEqual(['ar', 'ar_AE', 'ar_AE']);
});

test('the later of two choices is applied, even if the texts of the earlier one load slowly', async () => {
  const { faults, $storage, changeLocale, translate, waitForLocaleChanges } = await startClient();
  faults.add({ path: '/api/v2/label', delay: 300, times: 1 });
  const older = changeLocale('ar_AE');
  const settled = waitForLocaleChanges();
  await Promise.all([older, changeLocale('de_DE')]);
  await settled;
  expect(await $storage.get('SELECTED_LOCALE')).toBe('de_DE');
  expect(translate('search')).toBe('Suche');
});

test('a change that fails throws an error, changes nothing and does not prevent the next one', async () => {
  const client = await startClient();
  const { faults, $storage, changeLocale, translate, waitForLocaleChanges, Platform } = client;
  const { dayjs } = await import('./dayjs');
  await changeLocale('de_DE');
  faults.add({ path: '/api/v2/label', status: 503, times: 1 });
  await expect(changeLocale('ar_AE')).rejects.toMatchObject({ response: { status: 503 } });
  await waitForLocaleChanges();
  expect(await $storage.get('SELECTED_LOCALE')).toBe('de_DE');
  expect([Platform.locale(), dayjs.locale(), translate('search')]).toEqual([
    'de_DE',
    'de',
    'Suche',
  ]);
  await changeLocale('en_US');
  expect(await $storage.get('SELECTED_LOCALE')).toBe('en_US');
});

test("without a viewer's language, the device's own one returns, unless another one was chosen", async () => {
  const { $storage, changeLocale, applyPreferredLocale, Platform } = await startClient();
  await changeLocale('de_DE');
  const localesAfter = async (preferred?: string) => {
    await applyPreferredLocale(preferred);
    return [Platform.locale(), await $storage.get('SELECTED_LOCALE')];
  };
  expect(await localesAfter('ar_AE')).toEqual(['ar_AE', 'ar_AE']);
  expect(await localesAfter('en_US')).toEqual(['en_US', 'en_US']);
  expect(await localesAfter()).toEqual(['de_DE', 'de_DE']);

  expect(await localesAfter('ar_AE')).toEqual(['ar_AE', 'ar_AE']);
  await changeLocale('en_US');
  expect(await localesAfter()).toEqual(['en_US', 'en_US']);
});
