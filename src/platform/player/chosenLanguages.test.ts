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
  const languages = languagesChosen();
  expect(languages.for(source(false))).toEqual(source(false));
  languages.audio = 'de-DE';
  languages.subtitles = '';
  expect(languages.for(source(false))).toMatchObject({
    preferredAudioTracks: ['de-DE', 'en-US'],
    selectedSubtitleTrack: '',
  });
  const next = languagesChosen();
  expect(next.for(source(false)).selectedSubtitleTrack).toBe('en-US');
  expect(next.for(source(true)).selectedSubtitleTrack).toBe('');
});
