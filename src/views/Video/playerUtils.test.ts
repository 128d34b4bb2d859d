/*
 * Checks the width of progress bars, including its limits, and the order in which languages are
 * tried when a track is chosen.
 */
import { expect, test } from 'vitest';
import { device } from '../../platform/device';
import { Platform } from '../../platform/Platform';
import { getProgressStyle, getTrackFromActiveLocale } from './playerUtils';

// In the third case, 130 of 120 seconds is 108.3 %, so the remainder of -8.3 % is raised to zero.
// In the last, a total of zero skips the division.
test.each([
  ['shows the watched part', [30, 120], '25.0%'],
  ['shows the remaining part if it is reversed', [30, 120, true], '75.0%'],
  ['is empty after the end if it is reversed', [130, 120, true], '0.0%'],
  ['is empty before the duration is known', [0, 0], '0.0%'],
] as const)('a progress bar %s', (_, [position, total, reverse], width) =>
  expect(getProgressStyle(position, total, reverse)).toBe(width),
);

test("a track in the client's language is preferred to one in the device's language", () => {
  Platform.setLocale('de_AT');
  const inDeviceLanguage = { lang: device.language.slice(0, 2) };
  // The order matters: the German track is last, so position in the list can't explain the first
  // result. The track without a language must be skipped.
  const tracks = [{ lang: 'fr' }, {}, inDeviceLanguage, { lang: 'deu' }];
  expect(getTrackFromActiveLocale(tracks)).toBe(tracks[3]);
  expect(getTrackFromActiveLocale(tracks.slice(0, 3))).toBe(inDeviceLanguage);
  expect(getTrackFromActiveLocale(tracks.slice(0, 2))).toBeUndefined();
});
