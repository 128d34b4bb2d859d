import { expect, test, vi } from 'vitest';
import { MemoryStorageProvider } from '../foundation/storage';
import { Translation } from './Translation';

const english = {
  home: 'Home',
  empty: '',
  videoCount: '{{vodCount}} Video',
  twice: '{{name}} and {{name}}',
};
const document = {
  default_locale: 'en_US',
  selected_locale: 'en_US',
  translations: { en_US: english, de_DE: { home: 'Start' } },
};

function serviceOf(storage = MemoryStorageProvider(), answer?: unknown) {
  const http = { get: async () => answer as undefined };
  const service = new Translation({ http, storageProvider: storage });
  const listener = { notifyTranslationChange: vi.fn() };
  service.addListener(listener);
  service.addListener(listener);
  return { service, storage, heard: listener.notifyTranslationChange, listener };
}

test.each([
  ['a text', 'home', undefined, 'Home'],
  ['a key without a text', 'nothing', {}, '__##nothing##__'],
  ['a key that every object has', 'constructor', undefined, '__##constructor##__'],
  ['an empty text', 'empty', undefined, ''],
  ['an empty text with values', 'empty', { name: 'Ada' }, '__##empty##__'],
  ['a key without a text, with values', '{{name}}?', { name: 'Ada' }, '__##Ada?##__'],
  ['a placeholder', 'videoCount', { vodCount: 3 }, '3 Video'],
  ['a placeholder that comes twice', 'twice', { name: 'Ada' }, 'Ada and {{name}}'],
  ['a value that the text does not name', 'home', { name: 'Ada' }, 'Home'],
])('%s', async (_, key, values, text) => {
  const { service } = serviceOf();
  await service.update(document);
  expect(service.get(key, values)).toBe(text);
});

test('new texts hold at once; listeners hear of them once they are stored', async () => {
  const { service, storage, heard, listener } = serviceOf();
  heard.mockImplementation(async () => {
    expect(await storage.get('_LABEL_SERVICE')).toBeTruthy();
  });
  const updated = service.update(document);
  expect(service.get('home')).toBe('Home');
  expect(heard).not.toHaveBeenCalled();
  expect(await updated).toEqual(english);
  expect(heard).toHaveBeenCalledOnce();
  await heard.mock.results[0]?.value;

  service.removeListener({ notifyTranslationChange: () => {} });
  service.removeListener(listener);
  await service.update({ ...document, selected_locale: 'de_DE' });
  expect(heard).toHaveBeenCalledOnce();
  expect(service.get('home')).toBe('Start');
});

test('the texts of the last run can be taken up, and who listens hears of it', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(1000);
  const { service: before, storage } = serviceOf();
  expect(await before.hydrate()).toBe(false);
  await before.update({ ...document, selected_locale: 'de_DE' });
  expect(JSON.parse((await storage.get('_LABEL_SERVICE')) ?? '')).toEqual({
    DEFAULT_LOCALE: 'en_US',
    LAST_UPDATED: 1000,
    SELECTED_LOCALE: 'de_DE',
    SERIALISED_TRANSLATIONS: document.translations,
  });

  const { service, heard } = serviceOf(storage);
  expect(await service.hydrate()).toBe(true);
  expect(heard).toHaveBeenCalledOnce();
  expect(service).toMatchObject({
    labels: { home: 'Start' },
    defaultLocale: 'en_US',
    selectedLocale: 'de_DE',
    lastUpdated: 1000,
  });
});

test('without a record there is nothing to take up, and nobody hears of it', async () => {
  const { service, heard } = serviceOf();
  expect(await service.hydrate()).toBe(false);
  expect(heard).not.toHaveBeenCalled();
});

test.each([
  ['no answer', undefined],
  ['a page in place of labels', { parsedData: '<html>' }],
  ['an answer without texts', { parsedData: { selected_locale: 'en_US' } }],
  ['an answer without languages', { parsedData: { ...document, translations: {} } }],
  ['an answer without its language', { parsedData: { ...document, selected_locale: null } }],
  ['a language that is null', { parsedData: { ...document, translations: { en_US: null } } }],
  ['a language without texts', { parsedData: { ...document, translations: { en_US: {} } } }],
])('%s leaves the texts as they are, also on the device', async (_, answer) => {
  const { service, storage } = serviceOf(undefined, answer);
  await service.update(document);
  const kept = await storage.get('_LABEL_SERVICE');
  await expect(service.fetch('de-DE')).rejects.toThrow('gave no labels');
  expect(service.get('home')).toBe('Home');
  expect(await storage.get('_LABEL_SERVICE')).toBe(kept);
});

test.each(['de_DE', 'de-DE'])('a language may be selected as %s', async (locale) => {
  const { service, storage } = serviceOf();
  await service.update({ ...document, selected_locale: locale });
  const { service: next } = serviceOf(storage);
  await next.hydrate();
  for (const { selectedLocale, labels } of [service, next]) {
    expect([selectedLocale, labels.home]).toEqual(['de_DE', 'Start']);
  }
});
