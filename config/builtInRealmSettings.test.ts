/*
 * Checks the record that the client falls back on and what corvaneSettings makes of other inputs;
 * the expected paths hold only for a build with the realm ktx.corvane and the image root /images.
 */
import { expect, test } from 'vitest';
import { builtInRealmSettings } from './builtInRealmSettings';
import { corvaneSettings } from './realmSettings';

test('every image and font of the built-in settings is on the image host', () => {
  const { settings } = builtInRealmSettings;
  const store = '/images/prod/original/ktx.corvane';
  expect(settings.LOGO).toContain(`${store}/settings/LOGO.svg?ts=`);
  expect(settings.LANDING_BG_WEB).toContain(`${store}/settings/LANDING_BG_WEB.svg?ts=`);
  expect(settings.PRIMARY_FONT_URL).toBe(`${store}/fonts/LibreFranklin-SemiBold`);
});

test.each([
  ['never lock out the version that they came with', 'supportedVersion'],
  ['leave viewer profiles off', 'profileConfiguration'],
  ['ask for no consent banner', 'consentManagementProvider'],
  ['leave the background to the theme', 'BG_COLOR'],
])('the built-in settings %s', (_, absent) => {
  // The search in the JSON text finds a key at any depth, such as supportedVersion within an app's
  // entry. The quotes keep longer keys that merely contain the name from matching.
  expect(JSON.stringify(builtInRealmSettings)).not.toContain(`"${absent}"`);
});

test('keys of other services come from the build settings', () => {
  const keys = { tagManagerId: 'tag', cardPaymentKey: 'card', captchaKey: 'captcha' };
  const settings = corvaneSettings({ realm: 'a.tenant', images: '/images', ...keys });
  expect(settings.marketingProviders?.[0]?.settings?.gtmId).toBe('tag');
  const cards = settings.paymentProviders.find(({ providerType }) => providerType === 'STRIPE');
  expect(cards?.details.publishableKey).toBe('card');
});

test("another tenant's settings contain nothing of the demo tenant", () => {
  const settings = corvaneSettings({ realm: 'a.tenant', images: '/images' });
  expect(settings.paymentProviders[0]?.details.targetName).toBe('a.tenant');
  // The realm goes into picture and font URLs and into the payment details, so an id written out
  // there would show up here.
  expect(JSON.stringify(settings)).not.toContain('ktx.corvane');
});
