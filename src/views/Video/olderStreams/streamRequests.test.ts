/*
 * Checks that requests for streams and for the next videos reach the right versioned address of
 * the demo service, and that chapters are joined with their thumbnails by index.
 */
import { expect, test, vi } from 'vitest';
import { serviceForTest } from '../../../lib/store/testing';
import * as requests from './streamRequests';

const params = { eventId: 7 };

test.each([
  ['a live stream', 'v2/stream?eventId=7', () => requests.getLive(params)],
  ['a video on demand', 'v3/stream/vod/7', () => requests.getVod(params)],
  ['the next videos', 'v4/vod/7/adjacent?size=20', () => requests.getAdjacentVideos(7)],
  [
    'the next videos in a playlist',
    'v2/playlist/3/adjacentTo/7?size=20',
    () => requests.getAdjacentVideos(7, 3),
  ],
])('the request for %s is sent to %s', async (_, address, sendRequest) => {
  // The service must be ready before the request is sent, which is why the table holds functions
  // and not promises.
  const { requestLog } = await serviceForTest();
  // Ignore error responses: the demo service may have no videos with these ids.
  await sendRequest().catch(() => undefined);
  expect(requestLog()).toEqual([`GET /api/${address}`]);
});

test('chapters have a position on the seek bar, and a thumbnail if there is one', async () => {
  const files: Record<string, string> = {
    titles: 'WEBVTT\n\n00:00 --> 00:30\nOpening\n\n00:30 --> 01:00\nThe Night',
    thumbnails: 'WEBVTT\n\n00:00 --> 00:30\nopening.jpg',
  };
  vi.stubGlobal('fetch', async (url: string) => new Response(files[url]));
  const tracks = { titles: 'titles', thumbnails: 'thumbnails' };
  // The second chapter starts at 30,000 ms of 120 s, so its position is 30,000 / (1000 * 120) *
  // 100 = 25. The thumbnail track has no second cue, hence the null.
  expect(await requests.getAnnotations(tracks, 120)).toEqual([
    { start: 0, end: 30_000, part: ['Opening'], thumbnailUrl: 'opening.jpg', percentage: 0 },
    { start: 30_000, end: 60_000, part: ['The Night'], thumbnailUrl: null, percentage: 25 },
  ]);
  // Without a duration, the default of 0 would lead to a division by zero, so the position is
  // null.
  const [first] = await requests.getAnnotations(tracks);
  expect(first?.percentage).toBeNull();
});
