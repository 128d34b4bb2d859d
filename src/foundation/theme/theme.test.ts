import { beforeEach, expect, test, vi } from 'vitest';

const realm = vi.hoisted(() => ({ $realm: { data: {}, dataRaw: {} } }));
vi.mock('../realm/service', () => realm);

beforeEach(() => vi.resetModules());

/** Imports the theme of a tenant with these colours and settings. */
async function importTheme(colors: object, settings: object = {}) {
  realm.$realm = { data: { theme: { colors, fonts: {} } }, dataRaw: { settings } };
  return import('./theme');
}

test('the theme uses the colours of the tenant', async () => {
  const { getTheme, NavigationTheme } = await importTheme({
    primary: '#00adef',
    background: '#fff',
  });
  expect(getTheme()).toMatchObject({ PRIMARY_COLOR: '#00adef', IS_DARK: false });
  expect(NavigationTheme).toMatchObject({ dark: false, colors: { card: '#fff' } });
});

test('a missing colour is replaced by black, an empty one is not', async () => {
  const { getTheme } = await importTheme({ primary: '' });
  expect(getTheme()).toMatchObject({ PRIMARY_COLOR: '', BACKGROUND_COLOR: '#000000' });
});

test('the theme uses the current settings', async () => {
  const { getTheme } = await importTheme({});
  expect(getTheme().TEXT_TRANSFORM).toBe('uppercase');
  await importTheme({}, { TEXT_TRANSFORMATION: 'AUTO' });
  expect(getTheme().TEXT_TRANSFORM).toBe('uppercase');
  await importTheme({}, { TEXT_TRANSFORMATION: 'NONE' });
  expect(getTheme().TEXT_TRANSFORM).toBe('none');
});
