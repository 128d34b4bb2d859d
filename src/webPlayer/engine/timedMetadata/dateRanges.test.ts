import { expect, test } from 'vitest';
import { type DateRangeCue, handleNativeDateRange, parseDateRange } from './dateRanges';
import type { TimedMetadataFrame } from './types';

const noon = new Date('2026-05-01T12:00:00Z');
const afterNoon = (seconds: number) => new Date(noon.getTime() + seconds * 1000);
const start = { ID: 'break', 'START-DATE': noon.toISOString() };

test.each([
  ['an end', { 'END-DATE': afterNoon(9).toISOString() }, { duration: 9, endDate: afterNoon(9) }],
  ['a duration', { DURATION: '1.5' }, { duration: 1.5, endDate: afterNoon(1.5) }],
  ['neither', { 'PLANNED-DURATION': '30' }, { plannedDuration: 30, endDate: undefined }],
  [
    'messages for both ends',
    { 'SCTE35-OUT': '0x01', 'SCTE35-IN': '0xFC02' },
    { messageData: new Uint8Array([0xfc, 2]) },
  ],
])('a date range with %s', (_, attributes, expected) => {
  const tag = { ...start, ...attributes };
  const common = { id: 'break', startTime: noon.getTime() / 1000, startDate: noon };
  expect(parseDateRange(tag)).toMatchObject({ ...common, customAttributes: tag, ...expected });
});

test('the cues of one tag become one frame, but a second message starts another frame', () => {
  const cue = (key: string, data: string | ArrayBuffer, endTime = 25) =>
    ({ id: 'break', startTime: 5, endTime, value: { key, data } }) as DateRangeCue;
  const [out, back] = [new Uint8Array([1]).buffer, new Uint8Array([2]).buffer];
  const frames: TimedMetadataFrame[] = [];
  for (const one of [
    cue('X-TEXT', 'Buy'),
    cue('SCTE35-OUT', out),
    cue('PLANNED-DURATION', '30.0'),
    cue('SCTE35-IN', back, Number.POSITIVE_INFINITY),
  ]) {
    handleNativeDateRange(one, frames, noon);
  }
  const startDate = afterNoon(5);
  expect(frames).toEqual([
    {
      frameType: 'IN_PLAYLIST',
      id: 'break',
      startTime: startDate.getTime() / 1000,
      startDate,
      endDate: afterNoon(25),
      duration: 20,
      plannedDuration: 30,
      messageData: new Uint8Array([1]),
      customAttributes: { 'X-TEXT': 'Buy', 'SCTE35-OUT': out, 'PLANNED-DURATION': '30.0' },
    },
    {
      frameType: 'IN_PLAYLIST',
      id: 'break',
      startTime: startDate.getTime() / 1000,
      startDate,
      messageData: new Uint8Array([2]),
      customAttributes: { 'SCTE35-IN': back },
    },
  ]);
});
