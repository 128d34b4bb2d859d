import { expect, test } from 'vitest';
import { $realm } from '../../../foundation/realm/service';
import type { SessionVideo } from '../../../lib/store/video/model';
import { getLimitedSeekableRange } from './seekableRange';

const [start, end] = [Date.UTC(2026, 0, 1, 20), Date.UTC(2026, 0, 1, 21)];
const currentProgramme = { startDate: new Date(start).toISOString(), endDate: end };
const channel: SessionVideo = { type: 'LIVE', live: true, programmingInfo: { currentProgramme } };
const withTimes = (startDate?: string) => ({
  ...channel,
  programmingInfo: { currentProgramme: { startDate, endDate: end } },
});

const setStatus = (currentProgramPlaybackStatus?: string) =>
  Object.assign($realm.data.settings, { currentProgramPlaybackStatus });

test.each([
  ['seeking in a channel is limited to its programme', channel, { start, end }],
  ['a programme without a start time has no limit there', withTimes(), { end }],
  ['an invalid time is ignored', withTimes('soon'), { end }],
])('%s', (_, data, range) => {
  setStatus();
  expect(getLimitedSeekableRange({ data, seek: false })).toEqual({ ...range, seekToStart: false });
  expect(getLimitedSeekableRange({ data, seek: true })).toEqual({ ...range, seekToStart: true });
});

test.each<[string, SessionVideo]>([
  ['a channel that is not on air', { ...channel, live: false }],
  ['an event without a guide', { type: 'LIVE', live: true }],
  ['a film', { ...channel, type: 'VOD' }],
])('%s has no limits', (_, data) => {
  setStatus();
  expect(getLimitedSeekableRange({ data, seek: true })).toEqual({});
});

test('tenants can remove the limits of channels, but not those of past programmes', () => {
  setStatus('DISABLED');
  const pastProgramme = { id: 1, startDate: 1000, endDate: 2000 };
  const range = { start: 1000, end: 2000, seekToStart: true, stopAtEnd: true };
  expect(getLimitedSeekableRange({ data: channel, seek: true })).toEqual({});
  expect(getLimitedSeekableRange({ data: channel, pastProgramme, seek: false })).toEqual(range);
});
