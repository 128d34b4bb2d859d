import { expect, test } from 'vitest';
import type { ResumeState } from './contract';
import { getSeekLimits, updateResumeState } from './resumeState';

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
