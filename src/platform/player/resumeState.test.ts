import { expect, test } from 'vitest';
import type { ResumeState } from './contract';
import { getRecordingStart, getSeekLimits, updateResumeState } from './resumeState';

test('the viewer can seek in the previous programme until playback reaches the next one', () => {
  const resumeState: ResumeState = {};
  const startAt = (start: number | undefined, seenAt: number) => {
    const source = { id: 'channel', limitedSeekableRange: { start } };
    resumeState.airedAt = new Date(seenAt);
    updateResumeState(source, resumeState);
    return getSeekLimits(source, resumeState).start;
  };
  expect(startAt(1000, 1500)).toBe(1000);
  expect(startAt(2000, 1800)).toBe(1000);
  expect(startAt(2000, 2000)).toBe(2000);
  expect(startAt(undefined, 2000)).toBeUndefined();
});

test.each<[string, ResumeState, Date | undefined, number | Date | undefined]>([
  ['at the date that was seen last', { position: 'live' }, new Date(1000), new Date(5000)],
  ['at the same second without dates', { position: 'live' }, undefined, 300],
  ['at the same second if dates begin in 1970', { position: new Date(4000) }, new Date(0), 300],
  ['at the beginning if it lacks this second', { position: 'live', seconds: 900 }, undefined, 0],
  ['nowhere else after a film', { position: 300 }, undefined, undefined],
])('a recording that replaces a live stream starts %s', (_, state, recordedAt, expected) => {
  const resumeState = { airedAt: new Date(5000), seconds: 300, ...state };
  expect(getRecordingStart(resumeState, { recordedAt, end: 600 })).toEqual(expected);
});
