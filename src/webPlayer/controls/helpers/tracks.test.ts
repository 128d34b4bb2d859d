/*
 * Checks the quality labels, the choice of the active quality and the list of text track kinds.
 */
import { expect, test } from 'vitest';
import type { PlayerTextTrack } from '../../engine/core/types';
import { getLevelLabel, getTextTrackTypes, isActiveLevel } from './tracks';

// Only an "auto" label replaces the height; "HD" is ignored. The bitrate 4,999,500 gives 4999.5,
// which rounds to 5000.
test.each([
  [{ label: 'AUTO' }, true, 'AUTO'],
  [{ label: 'HD' }, true, '720p (5000kbps)'],
  [{}, false, '720p'],
])('the level %o, with its bitrate: %s', (level, showBitrate, text) =>
  expect(getLevelLabel({ height: 720, bitrate: 4_999_500, ...level }, showBitrate)).toBe(text),
);

test('the same quality of another variant is active only if variants are not listed', () => {
  const level = { currentBitrate: 100, levelBitrate: 100, currentVariant: 0, levelVariant: 1 };
  expect(
    [false, true].map((showLevelVariants) => isActiveLevel({ ...level, showLevelVariants })),
  ).toEqual([true, false]);
});

test('text tracks without a label are left out', () => {
  // The two subtitle tracks collapse into one kind, and captions come first although they are
  // listed second, which shows the sorting.
  const tracks = [
    { kind: 'subtitles', label: 'English' },
    { kind: 'captions', label: 'English' },
    { kind: 'subtitles', label: 'Deutsch' },
    { kind: 'metadata', label: '' },
  ] as PlayerTextTrack[];
  expect(getTextTrackTypes(tracks)).toEqual(['captions', 'subtitles']);
});
