import { expect, test } from 'vitest';
import { device } from '../../platform/device';
import { Platform } from '../../platform/Platform';
import { getProgressStyle, getTrackFromActiveLocale } from './playerUtils';

test.each([
  ['from its beginning', [30, 120], '25.0%'],
  ['from its end', [30, 120, true], '75.0%'],
  ['beyond its end', [130, 120, true], '0.0%'],
  ['before its length is known', [0, 0], '0.0%'],
] as const)('a bar is filled %s', (_, [position, total, reverse], width) =>
  expect(getProgressStyle(position, total, reverse)).toBe(width),
);

test("a track in the client's language is preferred to one in the device's language", () => {
  Platform.setLocale('de_AT');
  const inDeviceLanguage = { lang: device.language.slice(0, 2) };
  const tracks = [{ lang: 'fr' }, {}, inDeviceLanguage, { lang: 'deu' }];
  expect(getTrackFromActiveLocale(tracks)).toBe(tracks[3]);
  expect(getTrackFromActiveLocale(tracks.slice(0, 3))).toBe(inDeviceLanguage);
  expect(getTrackFromActiveLocale(tracks.slice(0, 2))).toBeUndefined();
});
