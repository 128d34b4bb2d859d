import { expect, test, vi } from 'vitest';
import { serviceForTest, storeForTest } from '../testing';
import { TextActions } from './actions';
import { textReducer } from './reducer';
import { TextSelector } from './selectors';
import { textSagas } from './workflows';

const library = () => storeForTest({ reducers: { text: textReducer }, workflows: textSagas });

test('texts that are fetched later join the ones that are held', async () => {
  await serviceForTest();
  const { dispatch, next, state } = library();
  for (const key of ['home', 'search']) {
    dispatch(TextActions.fetchRequest([key]));
    await next(TextActions.fetchSuccess);
  }
  const textOf = (locale: string, key: string) => TextSelector.getTextByKey(state(), locale, key);
  expect(textOf('de_DE', 'home')).not.toBe('');
  expect(textOf('de_DE', 'search')).not.toBe(textOf('en_US', 'search'));
  expect(textOf('xx_XX', 'search')).toBe(textOf('en_US', 'search'));
  expect(textOf('en_US', 'unknown')).toBe('');
});

test.each([
  ['the locale itself', 'fr_FR', { language: 'en' }, 'Bonjour'],
  ['the fallback of the realm', 'ja_JP', { language: 'en', region: 'US' }, 'Hello'],
  ['nothing, where the fallback is not whole', 'ja_JP', { language: 'en' }, ''],
])('a text is taken from %s', (_, locale, defaultLocale, text) => {
  const { dispatch, state } = library();
  const translations = { en_US: { hello: 'Hello' }, fr_FR: { hello: 'Bonjour' } };
  dispatch(TextActions.fetchSuccess({ defaultLocale, translations }));
  expect(TextSelector.getTextByKey(state(), locale, 'hello')).toBe(text);
});

test('a failure keeps the texts', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const { demo } = await serviceForTest();
  const { dispatch, next, state } = library();
  dispatch(TextActions.fetchRequest(['home']));
  await next(TextActions.fetchSuccess);
  const { translations } = state().text;
  demo.world.faults.add({ path: '/api/*', status: 503 });
  dispatch(TextActions.fetchRequest(['search']));
  await next(TextActions.fetchFailure);
  expect(state().text).toMatchObject({ translations, isFetching: false, error: true });
});
