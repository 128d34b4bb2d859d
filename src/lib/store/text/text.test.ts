import { expect, test, vi } from 'vitest';
import { serviceForTest, storeForTest } from '../testing';
import { TextActions } from './actions';
import { textReducer } from './reducer';
import { TextSelector } from './selectors';
import { textSagas } from './workflows';

const createTextStore = () =>
  storeForTest({ reducers: { text: textReducer }, workflows: textSagas });

test('texts of later requests are added to the stored ones', async () => {
  await serviceForTest();
  const { dispatch, next, state } = createTextStore();
  for (const key of ['home', 'search']) {
    dispatch(TextActions.fetchRequest([key]));
    await next(TextActions.fetchSuccess);
  }
  const getText = (locale: string, key: string) => TextSelector.getTextByKey(state(), locale, key);
  expect(getText('de_DE', 'home')).not.toBe('');
  expect(getText('de_DE', 'search')).not.toBe(getText('en_US', 'search'));
  expect(getText('xx_XX', 'search')).toBe(getText('en_US', 'search'));
  expect(getText('en_US', 'unknown')).toBe('');
});

test.each([
  ['the locale itself', 'fr_FR', { language: 'en' }, 'Bonjour'],
  ['the default locale of the tenant', 'ja_JP', { language: 'en', region: 'US' }, 'Hello'],
  ['no locale if the default one has no region', 'ja_JP', { language: 'en' }, ''],
])('a text is taken from %s', (_, locale, defaultLocale, text) => {
  const { dispatch, state } = createTextStore();
  const translations = { en_US: { hello: 'Hello' }, fr_FR: { hello: 'Bonjour' } };
  dispatch(TextActions.fetchSuccess({ defaultLocale, translations }));
  expect(TextSelector.getTextByKey(state(), locale, 'hello')).toBe(text);
});

test('the texts stay in the store after a failed request', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo } = await serviceForTest();
  const { dispatch, next, state } = createTextStore();
  dispatch(TextActions.fetchRequest(['home']));
  await next(TextActions.fetchSuccess);
  const { translations } = state().text;
  demo.world.faults.add({ path: '/api/*', status: 503 });
  dispatch(TextActions.fetchRequest(['search']));
  await next(TextActions.fetchFailure);
  expect(state().text).toMatchObject({ translations, isFetching: false, error: true });
});
