import { expect, test } from 'vitest';
import { builtInRealmSettings } from './builtInRealmSettings';

test('every picture and font of the built-in settings is on the image host', () => {
  const { settings } = builtInRealmSettings;
  const store = '/images/prod/original/ktx.corvane';
  expect(settings.LOGO).toMatch(`${store}/settings/LOGO.svg?ts=`);
  expect(settings.PRIMARY_FONT_URL).toBe(`${store}/fonts/LibreFranklin-SemiBold`);
});
