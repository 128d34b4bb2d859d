import { beforeEach, expect, test, vi } from 'vitest';

const realm = vi.hoisted(() => ({ $realm: { data: {}, dataRaw: {} } }));
vi.mock('../realm/service', () => realm);

beforeEach(() => vi.resetModules());

/** The theme of a realm with these colours and settings. */
async function themeOf(colors: object, settings: object = {}) {
  realm.$realm = { data: { theme: { colors, fonts: {} } }, dataRaw: { settings } };
  return import('./theme');
}

test('the colours of the realm lead', async () => {
  const { getTheme, NavigationTheme } = await themeOf({ primary: '#00adef', background: '#fff' });
  expect(getTheme()).toMatchObject({ PRIMARY_COLOR: '#00adef', IS_DARK: false });
  expect(NavigationTheme).toMatchObject({ dark: false, colors: { card: '#fff' } });
});

test('a missing colour is black, an empty one stays', async () => {
  const { getTheme } = await themeOf({ primary: '' });
  expect(getTheme()).toMatchObject({ PRIMARY_COLOR: '', BACKGROUND_COLOR: '#000000' });
});

test('the theme follows the settings of the moment', async () => {
  const { getTheme } = await themeOf({});
  expect(getTheme().TEXT_TRANSFORM).toBe('uppercase');
  await themeOf({}, { TEXT_TRANSFORMATION: 'AUTO' });
  expect(getTheme().TEXT_TRANSFORM).toBe('uppercase');
  await themeOf({}, { TEXT_TRANSFORMATION: 'NONE' });
  expect(getTheme().TEXT_TRANSFORM).toBe('none');
});
