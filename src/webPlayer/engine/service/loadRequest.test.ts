/*
 * Checks how `loadRequestFor` converts the start position, the programme limits and the analytics
 * data. `requestFor` lays the fields under test over a basic video and passes a fake player that
 * has at most one plugin.
 */
import { expect, test } from 'vitest';
import { noop } from '../../../foundation/values';
import type { Player } from '../core/Player';
import { loadRequestFor } from './loadRequest';
import type { VideoToPlay } from './types';

/** Interceptors for a stream that begins with ten seconds of advertisements. */
const interceptors = { runInterceptors: (_: string, time: number) => time + 10 };
const playerWith = (plugin?: string) =>
  ({
    getServices: () => ({ interceptors }),
    getPluginByName: (name: string) => (name === plugin ? {} : undefined),
  }) as unknown as Player;

/**
 * `isLive` accepts nothing but `LIVE`, so a `LIVE_EVENT` is reported as `on-demand` below.
 */
const video: VideoToPlay = {
  id: 7,
  title: 'The Ferry',
  type: 'LIVE_EVENT',
  sourcesRequestedAt: 0,
  listenerProps: { setLoading: noop, onVideoEnded: noop, onTimeUpdate: noop, onReady: noop },
};
const requestFor = (more: Partial<VideoToPlay>, plugin?: string) =>
  loadRequestFor({ ...video, ...more }, { url: '' }, playerWith(plugin), 'viewer');

const noon = new Date('2026-01-01T12:00:00Z');

// Zero is a real position and must be converted: 0 + 10 = 10. A date is passed on as the same
// object, without the interceptor, and null becomes undefined.
test.each([
  [0, 10],
  [noon, noon],
  [null, undefined],
])('the start position %s becomes %s in the stream', (startFrom, expected) =>
  expect(requestFor({ startFrom }).startFrom).toBe(expected),
);

test('the limits of a programme are only passed if a plugin applies them', () => {
  const endOfProgramme = noon;
  const limitsWith = (plugin?: string) =>
    requestFor({ endOfProgramme }, plugin).customData?.seekableRangeLimits;
  // `toEqual` ignores properties that are undefined, here `start` and `stopAtEnd`.
  expect(limitsWith('lsr')).toEqual({ end: noon });
  expect(limitsWith()).toBeUndefined();
});

test('the analytics data contains the kind of a video, but no title unless the tenant allows it', () => {
  const data = {
    video_id: '7',
    video_title: '[Not Available]',
    video_stream_type: 'on-demand',
    viewer_user_id: 'viewer',
  };
  expect(requestFor({}).customData).toMatchObject({ mux: { data } });
});
