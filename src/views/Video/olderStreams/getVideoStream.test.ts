import { expect, test } from 'vitest';
import type { StreamTypes } from './constants';
import { getVideoStream } from './getVideoStream';

const hls = { url: 'a.m3u8' };
const dash = { url: 'a.mpd' };
type Details = Parameters<typeof getVideoStream>[0];

test.each<[string, Details, StreamTypes, [StreamTypes, string]]>([
  ['the kind that is asked for', { hls: [hls], dash: [dash, hls] }, 'DASH', ['DASH', 'a.mpd']],
  ['a live stream, which comes alone', { hls, dash }, 'HLS', ['HLS', 'a.m3u8']],
  ['the other kind where that is missing', { hls: [], dash: [dash] }, 'HLS', ['DASH', 'a.mpd']],
  ['nothing where there is none', {}, 'DASH', ['DASH', '']],
])('a set plays %s', (_, details, asked, [streamType, streamUrl]) =>
  expect(getVideoStream(details, asked)).toMatchObject({ streamType, streamUrl }),
);
