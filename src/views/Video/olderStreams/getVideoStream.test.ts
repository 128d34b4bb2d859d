/*
 * Checks which stream is selected from the playback details, and in which format.
 */
import { expect, test } from 'vitest';
import type { StreamTypes } from './constants';
import { getVideoStream } from './getVideoStream';

const hls = { url: 'a.m3u8' };
const dash = { url: 'a.mpd' };
type Details = Parameters<typeof getVideoStream>[0];

// Each row has the details, the requested format and the expected result. In a list only the first
// stream counts, so the second entry of `dash` must not be selected.
test.each<[string, Details, StreamTypes, [StreamTypes, string]]>([
  ['the requested format', { hls: [hls], dash: [dash, hls] }, 'DASH', ['DASH', 'a.mpd']],
  ['a single stream that is not in a list', { hls, dash }, 'HLS', ['HLS', 'a.m3u8']],
  [
    'the other format if the requested one is missing',
    { hls: [], dash: [dash] },
    'HLS',
    ['DASH', 'a.mpd'],
  ],
  ['no stream if there is none', {}, 'DASH', ['DASH', '']],
])('the player gets %s', (_, details, requestedType, [streamType, streamUrl]) =>
  expect(getVideoStream(details, requestedType)).toMatchObject({ streamType, streamUrl }),
);
