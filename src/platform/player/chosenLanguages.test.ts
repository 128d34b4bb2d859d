import { expect, test } from 'vitest';
import { languagesChosen } from './chosenLanguages';
import type { NativeVideoSource } from './contract';

const source = (shouldSaveSubtitleSelection: boolean) =>
  ({
    preferredAudioTracks: ['en-US'],
    selectedSubtitleTrack: 'en-US',
    shouldSaveSubtitleSelection,
  }) as NativeVideoSource;

test('the next video has the languages that the viewer chose, another player only where they are kept', () => {
  const chosenIn = (shouldSave: boolean) => {
    const languages = languagesChosen();
    expect(languages.for(source(shouldSave))).toEqual(source(shouldSave));
    languages.audio = 'de-DE';
    languages.subtitles = '';
    return languages.for(source(shouldSave));
  };
  const chosen = { preferredAudioTracks: ['de-DE', 'en-US'], selectedSubtitleTrack: '' };
  expect(chosenIn(false)).toMatchObject(chosen);
  expect(chosenIn(true)).toMatchObject(chosen);
  expect(languagesChosen().for(source(false)).selectedSubtitleTrack).toBe('en-US');
  expect(languagesChosen().for(source(true)).selectedSubtitleTrack).toBe('');
});
