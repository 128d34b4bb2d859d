import { expect, test } from 'vitest';
import { getDisplayTimeMs, getExid, isMessageFor, type VcidMessage } from './vcidMessage';

const event = { id: 7, type: 'LIVE_EVENT' };

test.each<[string, VcidMessage, boolean]>([
  ['everything', {}, true],
  ['this video', { video: 7 }, true],
  ['another video', { video: 8 }, false],
  ['all types', { video: 7, vcidType: 'ALL' }, true],
  ['another type', { video: 7, vcidType: 'LIVE' }, false],
])('a message for %s', (_, message, isForEvent) => {
  expect(isMessageFor(message, event)).toBe(isForEvent);
});

test.each<[unknown, number]>([
  [3, 3000],
  [undefined, 10_000],
  [0, 10_000],
  [-5, 10_000],
  ['3', 10_000],
  [1e12, 10_000],
])('with a duration of %s the id is shown for %i ms', (duration, time) => {
  expect(getDisplayTimeMs({ duration } as VcidMessage)).toBe(time);
});

test.each([
  ['anna|7|b', undefined, 'anna'],
  ['anna|7|b', 'LONG', 'anna|7|b'],
  ['anna', 'SHORT', 'anna'],
])('the viewer "%s" in the format %s is displayed as "%s"', (subject, exidFormat, exid) => {
  expect(getExid(subject, { exidFormat })).toBe(exid);
});
