/*
 * Checks the parts of transform that do more than copy a field: app settings per device, colours,
 * the cookie banner and the order of payment providers. The last test covers
 * getRealmCustomizations, which reads the original document and not the result of transform.
 */
import { expect, test } from 'vitest';
import { builtInRealmSettings } from '../../../config/builtInRealmSettings';
import type { RealmSettingsDocument } from '../../../config/realmSettings';
import { getRealmCustomizations } from './customizations';
import { defaultTheme } from './defaultTheme';
import { transform } from './transform';

/**
 * Copies the built-in settings deeply, because transform sorts the payment providers in place and
 * would change them for the other tests. Settings are merged key by key, so a test names only
 * those it changes.
 */
const read = (changes: Partial<RealmSettingsDocument>, settings: object = {}) =>
  transform(
    {
      ...structuredClone(builtInRealmSettings),
      ...changes,
      settings: { ...builtInRealmSettings.settings, ...settings },
    },
    defaultTheme,
    'en_US',
  );

test('Android TV uses the settings for phones, but Fire TV has its own', () => {
  const { appSettings } = read({
    appSettings: { ANDROID: { id: 'phone' }, ANDROID_TV: { id: 'tv' } },
  });
  expect(appSettings.android_tv).toEqual({ id: 'phone' });
  // There is no FIRE_TV entry, and nothing falls back to ANDROID.
  expect(appSettings.fire_tv).toEqual({});
});

test('a missing "#" is added to a colour, but not to the name of a colour', () => {
  // The letters i and g aren't hexadecimal digits, so beige is left alone.
  const { colors } = read({}, { PRIMARY_COLOR: '0A0d12', BG_COLOR: 'beige' }).theme;
  expect(colors).toMatchObject({ primary: '#0A0d12', background: 'beige' });
});

test('an empty colour is replaced by the default, and the splash colour has two names', () => {
  const { colors } = read({}, { PRIMARY_COLOR: '', SPLASH_BG_COLOR: '#123456' }).theme;
  expect(colors).toMatchObject({ primary: '#0076C0', splashBackground: '#123456' });
});

test.each([
  ['true', true],
  ['TRUE', false],
  [true, true],
])('WITH_COOKIE_BANNER %o is read as %o', (given, expected) => {
  expect(read({}, { WITH_COOKIE_BANNER: given }).settings.withCookieBanner).toBe(expected);
});

test('payment providers are sorted by id, also in the original settings', () => {
  const paymentProviders = [121, 15, 104].map((providerId) => ({
    providerId,
    name: '',
    providerType: '',
    paymentProviderType: '',
    details: {},
    hasVouchers: false,
  }));
  // The copy is shallow, so it shares the list that transform sorts.
  const document = { ...builtInRealmSettings, paymentProviders };
  transform(document, defaultTheme, 'en_US');
  expect(document.paymentProviders.map(({ providerId }) => providerId)).toEqual([15, 104, 121]);
});

// A scale of 0 and an empty weight count as not configured.
test.each([
  ['no values', undefined, { scale: 1, weight: 'normal' }],
  ['empty values', { scale: 0, weight: '' }, { scale: 1, weight: 'normal' }],
  ['other values', { scale: 1.5, weight: 'bold' }, { scale: 1.5, weight: 'bold' }],
])('card titles of a tenant that has configured %s', (_, cardTitle, expected) => {
  const document = { ...builtInRealmSettings, customizations: { fonts: { cardTitle } } };
  expect(getRealmCustomizations(document).fonts.cardTitle).toEqual(expected);
});
