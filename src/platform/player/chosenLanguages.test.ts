import { expect, test } from 'vitest';
import { inChosenLanguages, keepSubtitles } from './chosenLanguages';
import type { NativeVideoSource, PlaceKeeper } from './contract';

const source = (shouldSaveSubtitleSelection: boolean) =>
  ({
    preferredAudioTracks: ['en-US'],
    selectedSubtitleTrack: 'en-US',
    shouldSaveSubtitleSelection,
  }) as NativeVideoSource;

test('the next video has the languages that the viewer chose, another visit only where they are kept', () => {
  const chosenFor = (shouldSave: boolean) => {
    const keeper: PlaceKeeper = {};
    expect(inChosenLanguages(source(shouldSave), keeper)).toEqual(source(shouldSave));
    keeper.audio = 'de-DE';
    keepSubtitles('', keeper, source(shouldSave));
    return inChosenLanguages(source(shouldSave), keeper);
  };
  const chosen = { preferredAudioTracks: ['de-DE', 'en-US'], selectedSubtitleTrack: '' };
  expect(chosenFor(false)).toMatchObject(chosen);
  expect(chosenFor(true)).toMatchObject(chosen);
  expect(inChosenLanguages(source(false), {}).selectedSubtitleTrack).toBe('en-US');
  expect(inChosenLanguages(source(true), {}).selectedSubtitleTrack).toBe('');
});
