import { expect, test } from 'vitest';
import { applyChosenLanguages, rememberSubtitles } from './chosenLanguages';
import type { NativeVideoSource, ResumeState } from './contract';

const source = (shouldSaveSubtitleSelection: boolean) =>
  ({
    preferredAudioTracks: ['en-US'],
    selectedSubtitleTrack: 'en-US',
    shouldSaveSubtitleSelection,
  }) as NativeVideoSource;

test('chosen languages apply to the next videos, and after a restart only if they are saved', () => {
  const chosenFor = (shouldSave: boolean) => {
    const resumeState: ResumeState = {};
    expect(applyChosenLanguages(source(shouldSave), resumeState)).toEqual(source(shouldSave));
    resumeState.audio = 'de-DE';
    rememberSubtitles('', resumeState, source(shouldSave));
    return applyChosenLanguages(source(shouldSave), resumeState);
  };
  const chosen = { preferredAudioTracks: ['de-DE', 'en-US'], selectedSubtitleTrack: '' };
  expect(chosenFor(false)).toMatchObject(chosen);
  expect(chosenFor(true)).toMatchObject(chosen);
  expect(applyChosenLanguages(source(false), {}).selectedSubtitleTrack).toBe('en-US');
  expect(applyChosenLanguages(source(true), {}).selectedSubtitleTrack).toBe('');
});
