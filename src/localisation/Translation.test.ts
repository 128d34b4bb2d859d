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

function createTranslation(storage = MemoryStorageProvider(), answer?: unknown) {
  const http = { get: async () => answer as undefined };
  const service = new Translation({ http, storageProvider: storage });
  const listener = { notifyTranslationChange: vi.fn() };
  service.addListener(listener);
  service.addListener(listener);
  return { service, storage, notify: listener.notifyTranslationChange, listener };
}

test.each([
  ['a text', 'home', undefined, 'Home'],
  ['a key without a text', 'nothing', {}, '__##nothing##__'],
  ['a key that every object has', 'constructor', undefined, '__##constructor##__'],
  ['an empty text', 'empty', undefined, ''],
  ['an empty text with values', 'empty', { name: 'Ada' }, '__##empty##__'],
  ['a key without a text, with values', '{{name}}?', { name: 'Ada' }, '__##Ada?##__'],
  ['a placeholder', 'videoCount', { vodCount: 3 }, '3 Video'],
  ['a placeholder that occurs twice', 'twice', { name: 'Ada' }, 'Ada and {{name}}'],
  ['a value that the text does not contain', 'home', { name: 'Ada' }, 'Home'],
])('`get` with %s', async (_, key, values, text) => {
  const { service } = createTranslation();
  await service.update(document);
  expect(service.get(key, values)).toBe(text);
});

test('new texts apply at once, and listeners are notified once the texts are stored', async () => {
  const { service, storage, notify, listener } = createTranslation();
  notify.mockImplementation(async () => {
    expect(await storage.get('_LABEL_SERVICE')).toBeTruthy();
  });
  const updated = service.update(document);
  expect(service.get('home')).toBe('Home');
  expect(notify).not.toHaveBeenCalled();
  expect(await updated).toEqual(english);
  expect(notify).toHaveBeenCalledOnce();
  await notify.mock.results[0]?.value;

  service.removeListener({ notifyTranslationChange: () => {} });
  service.removeListener(listener);
  await service.update({ ...document, selected_locale: 'de_DE' });
  expect(notify).toHaveBeenCalledOnce();
  expect(service.get('home')).toBe('Start');
});

test('stored texts can be applied at the next start, and listeners are notified', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(1000);
  const { service: before, storage } = createTranslation();
  expect(await before.hydrate()).toBe(false);
  await before.update({ ...document, selected_locale: 'de_DE' });
  expect(JSON.parse((await storage.get('_LABEL_SERVICE')) ?? '')).toEqual({
    DEFAULT_LOCALE: 'en_US',
    LAST_UPDATED: 1000,
    SELECTED_LOCALE: 'de_DE',
    SERIALISED_TRANSLATIONS: document.translations,
  });

  const { service, notify } = createTranslation(storage);
  expect(await service.hydrate()).toBe(true);
  expect(notify).toHaveBeenCalledOnce();
  expect(service).toMatchObject({
    labels: { home: 'Start' },
    defaultLocale: 'en_US',
    selectedLocale: 'de_DE',
    lastUpdated: 1000,
  });
});

test('without stored texts, nothing is applied and no listener is notified', async () => {
  const { service, notify } = createTranslation();
  expect(await service.hydrate()).toBe(false);
  expect(notify).not.toHaveBeenCalled();
});

test.each([
  ['no response', undefined],
  ['a web page instead of labels', { parsedData: '<html>' }],
  ['a response without texts', { parsedData: { selected_locale: 'en_US' } }],
  ['a response without languages', { parsedData: { ...document, translations: {} } }],
  [
    'a response without a selected language',
    { parsedData: { ...document, selected_locale: null } },
  ],
  ['a language that is null', { parsedData: { ...document, translations: { en_US: null } } }],
  ['a language without texts', { parsedData: { ...document, translations: { en_US: {} } } }],
])('%s does not change the texts, nor the stored ones', async (_, answer) => {
  const { service, storage } = createTranslation(undefined, answer);
  await service.update(document);
  const stored = await storage.get('_LABEL_SERVICE');
  await expect(service.fetch('de-DE')).rejects.toThrow('no labels');
  expect(service.get('home')).toBe('Home');
  expect(await storage.get('_LABEL_SERVICE')).toBe(stored);
});

test.each(['de_DE', 'de-DE'])('the service may name the selected language %s', async (locale) => {
  const { service, storage } = createTranslation();
  await service.update({ ...document, selected_locale: locale });
  const { service: next } = createTranslation(storage);
  await next.hydrate();
  for (const { selectedLocale, labels } of [service, next]) {
    expect([selectedLocale, labels.home]).toEqual(['de_DE', 'Start']);
  }
});
