import { expect, onTestFinished, test, vi } from 'vitest';
import { HlsParser } from './HlsParser';

const master = `#EXTM3U
#EXT-X-STREAM-INF:BANDWIDTH=1
low/main.m3u8`;
const breakAt = (id: number) =>
  `#EXT-X-DATERANGE:ID="${id}",X-TEXT="one, two",DURATION=30.5,SCTE35-OUT=0xFC`;

/**
 * Runs the parser for one minute. `answers` are the server's responses, in order; undefined stands for
 * a network failure.
 */
async function read(answers: (string | undefined)[], contentType = 'application/x-mpegURL') {
  vi.useFakeTimers();
  const headers = new Headers({ 'Content-Type': contentType });
  const readText = vi.fn((text: string) => text);
  const fetchStub = vi.fn(async (url: string) => {
    const text = answers.shift();
    if (text === undefined) throw new Error('No network');
    return { ok: true, headers, url, text: async () => readText(text) };
  });
  vi.stubGlobal('fetch', fetchStub);
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const parsedDateRanges: unknown[] = [];
  const parser = new HlsParser(({ dateRanges }) => parsedDateRanges.push(dateRanges));
  onTestFinished(() => parser.stop());

  parser.start('https://tv.test/main.m3u8');
  await vi.advanceTimersByTimeAsync(60_000);
  return {
    requestedUrls: fetchStub.mock.calls.map(([url]) => url),
    parsedDateRanges,
    readText,
  };
}

test('a live playlist is reloaded until the stream ends, even after a failure', async () => {
  const { requestedUrls, parsedDateRanges } = await read([
    master,
    `#EXTM3U\n#EXT-X-TARGETDURATION:2\n${breakAt(1)}`,
    undefined,
    `#EXTM3U\r\n${breakAt(1)}\r\n${breakAt(2)}\r\n#EXT-X-ENDLIST`,
  ]);
  const tag = { ID: '1', 'X-TEXT': 'one, two', DURATION: '30.5', 'SCTE35-OUT': '0xFC' };
  expect(parsedDateRanges).toEqual([[tag], [tag, { ...tag, ID: '2' }]]);
  expect(requestedUrls).toEqual([
    'https://tv.test/main.m3u8',
    ...Array(3).fill('https://tv.test/low/main.m3u8'),
  ]);
});

test.each([
  ['video/mp4', 0],
  ['application/octet-stream', 1],
])('a media file is not read: %s', async (contentType, times) => {
  const { requestedUrls, parsedDateRanges, readText } = await read(
    ['ftypisom', 'ftypisom'],
    contentType,
  );
  expect(requestedUrls).toHaveLength(1);
  expect(readText).toHaveBeenCalledTimes(times);
  expect(parsedDateRanges).toEqual([]);
});
