import { expect, test, vi } from 'vitest';
import { environmentOf } from '../../config/environment';
import { demoForTest } from '../../demo/testing';

/** A client at its start, with the realm's languages known. */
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

test('the client starts in the language that was chosen last', async () => {
  const { $storage, setupTranslations, translate, Platform } = await startClient();
  await $storage.set('SELECTED_LOCALE', 'de_DE');
  await setupTranslations();
  expect(Platform.locale()).toBe('de_DE');
  expect(translate('search')).toBe('Suche');
});

test.each([
  ['refuses', { status: 503 }],
  ['is too slow', { delay: 5000 }],
  ['hangs up', { drop: true }],
  ['sends something else', { status: 200, body: ['no labels'] }],
])('when the label service %s, the client speaks English', async (_, fault) => {
  const { faults, setupTranslations, translate } = await startClient();
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const timeout = AbortSignal.timeout;
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => timeout(200));
  faults.add({ path: '/api/v2/label', ...fault });
  await setupTranslations();
  expect(translate('search')).toBe('Search');
  expect(warn).toHaveBeenCalledOnce();
});

test('texts that the set kept go before the built-in ones, which never take their place', async () => {
  const { faults, $storage, setupTranslations, translate } = await startClient();
  await $storage.set('SELECTED_LOCALE', 'de_DE');
  await setupTranslations();
  const kept = await $storage.get('_LABEL_SERVICE');

  vi.spyOn(console, 'warn').mockReturnValue();
  faults.add({ path: '/api/v2/label', status: 500 });
  await setupTranslations();
  expect(translate('search')).toBe('Suche');
  expect(await $storage.get('_LABEL_SERVICE')).toBe(kept);
});

test.each([
  '{"SELECTED_LOCALE":',
  '{"SELECTED_LOCALE":"de_DE","SERIALISED_TRANSLATIONS":{}}',
  '{"SERIALISED_TRANSLATIONS":{"de_DE":{"search":"Suche"}}}',
])('kept texts that read %s count as none', async (kept) => {
  const { faults, $storage, setupTranslations, translate } = await startClient();
  vi.spyOn(console, 'warn').mockReturnValue();
  await $storage.set('_LABEL_SERVICE', kept);
  faults.add({ path: '/api/v2/label', status: 500 });
  await setupTranslations();
  expect(translate('search')).toBe('Search');
});

test('a device that stores nothing still speaks the language that was chosen', async () => {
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
])('on a set in %s dates are in the language of the texts: %s', async (locale, dates) => {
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

test('labels come after the dates of their language, and a restart after the choice is stored', async () => {
  const client = await startClient();
  const { $storage, $translation, Platform, changeLocale, whenLocaleIsSettled } = client;
  const { dayjs } = await import('./dayjs');
  const found = new Promise((restart) => {
    $translation.addListener({
      async notifyTranslationChange() {
        const atLabels = [dayjs.locale(), Platform.locale()];
        await whenLocaleIsSettled();
        restart([...atLabels, await $storage.get('SELECTED_LOCALE')]);
      },
    });
  });
  await changeLocale('ar_AE');
  expect(await found).toEqual(['ar', 'ar_AE', 'ar_AE']);
});

test('of two choices the newer one stays, however slow the older one is', async () => {
  const { faults, $storage, changeLocale, translate, whenLocaleIsSettled } = await startClient();
  faults.add({ path: '/api/v2/label', delay: 300, times: 1 });
  const older = changeLocale('ar_AE');
  const settled = whenLocaleIsSettled();
  await Promise.all([older, changeLocale('de_DE')]);
  await settled;
  expect(await $storage.get('SELECTED_LOCALE')).toBe('de_DE');
  expect(translate('search')).toBe('Suche');
});

test('a change that fails tells so, leaves everything as it was and does not hold up the next', async () => {
  const client = await startClient();
  const { faults, $storage, changeLocale, translate, whenLocaleIsSettled, Platform } = client;
  const { dayjs } = await import('./dayjs');
  await changeLocale('de_DE');
  faults.add({ path: '/api/v2/label', status: 503, times: 1 });
  await expect(changeLocale('ar_AE')).rejects.toMatchObject({ response: { status: 503 } });
  await whenLocaleIsSettled();
  expect(await $storage.get('SELECTED_LOCALE')).toBe('de_DE');
  expect([Platform.locale(), dayjs.locale(), translate('search')]).toEqual([
    'de_DE',
    'de',
    'Suche',
  ]);
  await changeLocale('en_US');
  expect(await $storage.get('SELECTED_LOCALE')).toBe('en_US');
});

test("a viewer's language goes with the viewer, unless another one is chosen on the set", async () => {
  const { $storage, changeLocale, speakFor, Platform } = await startClient();
  await changeLocale('de_DE');
  const spoken = async (preferred?: string) => {
    await speakFor(preferred);
    return [Platform.locale(), await $storage.get('SELECTED_LOCALE')];
  };
  expect(await spoken('ar_AE')).toEqual(['ar_AE', 'ar_AE']);
  expect(await spoken('en_US')).toEqual(['en_US', 'en_US']);
  expect(await spoken()).toEqual(['de_DE', 'de_DE']);

  expect(await spoken('ar_AE')).toEqual(['ar_AE', 'ar_AE']);
  await changeLocale('en_US');
  expect(await spoken()).toEqual(['en_US', 'en_US']);
});
